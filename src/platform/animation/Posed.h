#pragma once

#include <optional>

#include "platform/base/Color.h"
#include "platform/base/Vec2.h"
#include "platform/scene/Node.h"

namespace engine {

class Fade;

// What an animation asks of a node, relative to how the node stands by itself.
struct Pose {
    Vec2 shift;
    float turn = 0;
    Vec2 scale{1, 1};
    Color color;
    std::optional<bool> isActive;
    std::optional<float> fill;
};

// A node that an animation moves. Who else moves, turns or flips it meanwhile is not overruled: what they
// set is the place that the animation then departs from.
class Posed {
public:
    explicit Posed(Node* node) : node(node) {}
    void Show();

    Pose wanted;

private:
    Vec2 Place() const;
    void ShowPlace(Vec2 shift);
    void ShowTurn(float turn);
    void ShowScale(Vec2 scale);
    void ShowColor(Color color);

    Ref<Node> node;
    Ref<Fade> fade;
    Pose shown;
    // How the node stood without the animation, and how the animation left it last.
    Vec2 ownPlace, leftPlace;
    float ownTurn = 0, leftTurn = 0;
    Vec2 ownScale, leftScale;
};

}  // namespace engine
