#include "platform/scene/Scene.h"

#include <algorithm>
#include <utility>

#include "platform/base/Errors.h"
#include "platform/base/Log.h"

namespace engine {
namespace {

// Components in the order in which they joined. Those that leave while the list is walked leave a gap,
// closed after the walk.
struct TurnList {
    std::vector<Component*> members;
    bool hasGaps = false;

    void Remove(const Component* component) {
        const auto found = std::find(members.begin(), members.end(), component);
        if (found == members.end()) return;
        *found = nullptr;
        hasGaps = true;
    }
    void CloseGaps() {
        if (!hasGaps) return;
        std::erase(members, nullptr);
        hasGaps = false;
    }
};

struct State {
    std::unique_ptr<Node> root;
    TurnList updates;
    TurnList fixedUpdates;
    std::vector<Component*> starts;
    std::vector<std::unique_ptr<Node>> freedNodes;
    std::vector<Node*> sweptNodes;
};

State& state() {
    static State& instance = *new State;
    return instance;
}

template <class Callback>
void runAll(TurnList& list, Callback callback) {
    // Components that join during the walk have their first turn in the next frame.
    const size_t count = list.members.size();
    for (size_t i = 0; i < count; ++i) {
        Component* component = list.members[i];
        if (!component || !component->IsRunning() || !component->IsStarted()) continue;
        Errors::Guard([component] { return component->Path(); },
                      [component, callback] { callback(*component); });
    }
    list.CloseGaps();
}

Node* findByName(const Node& above, std::string_view name) {
    for (Node* child : above.Children()) {
        if (child->Name() == name && !child->IsStandIn()) return child;
    }
    for (Node* child : above.Children()) {
        if (Node* found = findByName(*child, name)) return found;
    }
    return nullptr;
}

Node* findByTag(Node& node, std::string_view tag) {
    if (node.HasTag(tag)) return &node;
    for (Node* child : node.Children()) {
        if (Node* found = findByTag(*child, tag)) return found;
    }
    return nullptr;
}

}  // namespace

Node& Scene::Root() {
    if (!state().root) {
        state().root = std::make_unique<Node>("scene");
        state().root->isInScene = true;
        state().root->isActiveInScene = true;
    }
    return *state().root;
}

Node* Scene::Find(std::string_view path) {
    Node* atTop = Root().Find(path);
    if (atTop && !atTop->IsStandIn()) return atTop;
    const size_t slash = path.find('/');
    Node* elsewhere = findByName(Root(), path.substr(0, slash));
    if (elsewhere && slash != std::string_view::npos) elsewhere = elsewhere->Find(path.substr(slash + 1));
    return elsewhere ? elsewhere : atTop;
}

Node& Scene::Get(std::string_view path) {
    if (Node* found = Find(path)) return *found;
    const size_t slash = path.find('/');
    Node* top = slash == std::string_view::npos ? nullptr : findByName(Root(), path.substr(0, slash));
    return top ? top->Get(path.substr(slash + 1)) : Root().Get(path);
}

Node* Scene::FindByTag(std::string_view tag) { return findByTag(Root(), tag); }

void Scene::RunStarts() {
    auto& starts = state().starts;
    // Starts may make objects whose own starts belong to this frame too.
    for (size_t i = 0; i < starts.size(); ++i) {
        Component* component = starts[i];
        if (!component || component->isStarted || !component->IsRunning()) continue;
        component->isStarted = true;
        Errors::Guard([component] { return component->Path(); }, [component] { component->start(); });
    }
    starts.clear();
}

void Scene::RunUpdates() {
    runAll(state().updates, [](Component& component) { component.update(); });
}

void Scene::RunFixedUpdates() {
    runAll(state().fixedUpdates, [](Component& component) { component.fixedUpdate(); });
}

void Scene::FreeDestroyed() {
    // Destructors may destroy more: go on until nothing is left.
    while (!state().freedNodes.empty() || !state().sweptNodes.empty()) {
        std::vector<std::unique_ptr<Component>> components;
        for (Node* node : std::exchange(state().sweptNodes, {})) {
            for (auto& component : node->components) {
                if (component->isDestroyed) components.push_back(std::move(component));
            }
            std::erase(node->components, nullptr);
        }
        components.clear();
        std::exchange(state().freedNodes, {}).clear();
    }
}

void Scene::Clear() {
    if (state().root) state().root->DestroyChildren();
    FreeDestroyed();
    state().root.reset();
}

void Scene::Register(Component& component) {
    if (component.kind->hasUpdate) state().updates.members.push_back(&component);
    if (component.kind->hasFixedUpdate) state().fixedUpdates.members.push_back(&component);
}

void Scene::Unregister(const Component& component) {
    if (component.kind->hasUpdate) state().updates.Remove(&component);
    if (component.kind->hasFixedUpdate) state().fixedUpdates.Remove(&component);
    std::replace(state().starts.begin(), state().starts.end(), const_cast<Component*>(&component),
                 static_cast<Component*>(nullptr));
}

void Scene::QueueStart(Component& component) { state().starts.push_back(&component); }

void Scene::QueueFree(std::unique_ptr<Node> node) { state().freedNodes.push_back(std::move(node)); }

void Scene::QueueSweep(Node& node) { state().sweptNodes.push_back(&node); }

}  // namespace engine
