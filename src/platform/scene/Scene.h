#pragma once

#include <string_view>
#include <vector>

#include "platform/scene/Node.h"

namespace engine {

// The tree of everything that exists in the game, and the turn-taking of its components.
class Scene {
public:
    // The invisible node above all others.
    static Node& Root();

    // A node by path from the top ("canvas/ui_new/window") or by bare name anywhere, inactive ones
    // included; nullptr when there is none.
    static Node* Find(std::string_view path);
    // The same for a node that must be there (see Node::Get).
    static Node& Get(std::string_view path);
    static Node* FindByTag(std::string_view tag);

    // One turn of the components, called by the loop.
    static void RunStarts();
    static void RunUpdates();
    static void RunFixedUpdates();
    // Frees what was destroyed during the frame.
    static void FreeDestroyed();

    // Destroys everything. The next call starts with an empty scene.
    static void Clear();

private:
    friend class Component;
    friend class Node;

    static void Register(Component& component);
    static void StrikeDestroyed();
    static void QueueStart(Component& component);
    static void QueueFree(std::unique_ptr<Node> node);
    static void QueueSweep(Node& node);  // has components that were destroyed alone
};

}  // namespace engine
