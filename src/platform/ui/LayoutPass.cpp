#include "platform/ui/LayoutPass.h"

#include "platform/scene/Scene.h"
#include "platform/ui/LayoutGroup.h"

namespace engine {

void LayoutPass::Run() { Run(Scene::Root()); }

// Sizes grow from the inside out (a row follows its text) and from the outside in (the text wraps at the
// row's width): both have settled after a few rounds.
void LayoutPass::Run(Node& branch) {
    if (!branch.needsLayout || !branch.isActive) return;
    constexpr int mostRounds = 3;
    RunBelow(branch);
    auto* group = branch.Find<LayoutGroup>();
    if (group && group->IsRunning()) {
        group->Place();
        for (int round = 1; RunBelow(branch) && round < mostRounds; ++round) group->Place();
    }
    branch.needsLayout = false;
}

bool LayoutPass::RunBelow(Node& branch) {
    bool hasChanged = false;
    for (Node* child : branch.children) {
        if (!child->isActive) continue;
        if (child->hasFrame) child->UpdatePlace();  // marks it when its size follows the parent's
        if (!child->needsLayout) continue;
        hasChanged = true;
        Run(*child);
    }
    return hasChanged;
}

}  // namespace engine
