#pragma once

#include "platform/scene/Component.h"

namespace engine {

// Runs while a window comes up. Until it stands, and the finger has been up for a moment, nothing on it can
// be pressed: the second tap of a double tap was meant for what lay there before. The touch doesn't go
// through it either, and its lists can be moved at once.
class Arrival final : public Component {
public:
    // Puts one on a window that has just opened, or that asks something else now.
    static void Begin(Node& window);
    // Whether a window that the node belongs to is still coming up.
    static bool IsUnderWay(const Node* node);
    // The window that a node belongs to; nullptr for none.
    static Node* WindowOf(Node& node);

    void onEnable() override;
    void update() override;

private:
    int frames = 0;
    float shown = 0;      // seconds
    float untouched = 0;  // since a finger last went up or down
};

}  // namespace engine
