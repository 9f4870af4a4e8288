#include "platform/scene/Scene.h"

#include <algorithm>
#include <utility>

#include "platform/base/Errors.h"
#include "platform/base/Log.h"
#include "platform/base/Memory.h"

namespace engine {
namespace {

struct State {
    std::unique_ptr<Node> root;
    // Components in the order in which they joined. Destroyed ones stand still and are struck off before
    // they are freed.
    std::vector<Component*> updates;
    std::vector<Component*> fixedUpdates;
    std::vector<Component*> starts;
    std::vector<std::unique_ptr<Node>> freedNodes;
    std::vector<Node*> sweptNodes;
};

State& state() {
    static State& instance = *new State;
    return instance;
}

template <class Callback>
void runAll(const std::vector<Component*>& list, Callback callback) {
    // Components that join during the walk have their first turn in the next frame.
    const size_t count = list.size();
    for (size_t i = 0; i < count; ++i) {
        if (i + 4 < count) Memory::SendFor(list[i + 4]);
        Component* component = list[i];
        if (!component->IsRunning() || !component->IsStarted()) continue;
        Errors::Guard([component] { return component->Path(); },
                      [component, callback] { callback(*component); });
    }
}

// By place, for nothing changes meanwhile: a copy of each list of children took far longer than to look at
// them.
Node* findByName(const Node& above, std::string_view name) {
    for (int i = 0; i < above.ChildCount(); ++i) {
        Node& child = above.Child(i);
        if (child.Name() == name && !child.IsStandIn()) return &child;
    }
    for (int i = 0; i < above.ChildCount(); ++i) {
        if (Node* found = findByName(above.Child(i), name)) return found;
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
        if (component->isStarted || !component->IsRunning()) continue;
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
        StrikeDestroyed();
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
    if (!state().root) return;
    state().root->BeginDestroy();
    QueueFree(std::move(state().root));
    FreeDestroyed();
}

void Scene::Register(Component& component) {
    if (component.kind->hasUpdate) state().updates.push_back(&component);
    if (component.kind->hasFixedUpdate) state().fixedUpdates.push_back(&component);
}

void Scene::StrikeDestroyed() {
    for (auto* list : {&state().updates, &state().fixedUpdates, &state().starts}) {
        std::erase_if(*list, [](const Component* component) { return component->isDestroyed; });
    }
}

void Scene::QueueStart(Component& component) { state().starts.push_back(&component); }

void Scene::QueueFree(std::unique_ptr<Node> node) { state().freedNodes.push_back(std::move(node)); }

void Scene::QueueSweep(Node& node) { state().sweptNodes.push_back(&node); }

}  // namespace engine
