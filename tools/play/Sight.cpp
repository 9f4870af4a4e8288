#include "Sight.h"

#include <functional>

#include "Finger.h"
#include "app/state/states.h"
#include "platform/scene/Scene.h"
#include "platform/ui/Button.h"
#include "platform/ui/InputField.h"
#include "platform/ui/PointerArea.h"
#include "platform/ui/ScreenRoot.h"
#include "platform/ui/TouchRouter.h"

using namespace engine;

namespace {

template <class Widget>
void addShown(std::vector<Node*>& things) {
    for (const Widget* widget : Scene::Root().FindAllBelow<Widget>()) {
        if (widget->IsRunning() && ScreenRoot::Above(widget->GetNode())) things.push_back(&widget->GetNode());
    }
}

}  // namespace

std::vector<Node*> Sight::Things() {
    std::vector<Node*> things;
    addShown<Button>(things);
    addShown<PointerArea>(things);
    addShown<InputField>(things);
    return things;
}

bool Sight::IsWithinReach(const Node& node) {
    const Node* touched = TouchRouter::TopmostAt(Finger::CenterOf(node));
    while (touched && touched != &node) touched = touched->Parent();
    return touched != nullptr;
}

size_t Sight::Fingerprint() {
    size_t print = static_cast<size_t>(orvanthal::states::openedWindows.Count());
    for (const Node* thing : Things()) print = print * 31 + std::hash<std::string>()(thing->Name());
    return print;
}
