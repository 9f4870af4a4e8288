#pragma once

#include <string>

#include "platform/base/Vec2.h"
#include "platform/scene/Component.h"

namespace engine {

class Node;

// A window onto a larger content, the node "viewport/content" below it; the viewport cuts off the rest.
// Dragging moves it, with a soft end. In templates: <ScrollView direction="vertical|horizontal|both"/>
class ScrollView final : public Component {
public:
    Node& Content() const;
    // How far the content was moved from its beginning: up (y above 0), to the left (x below 0).
    Vec2 Offset() const;
    void SetOffset(Vec2 offset);
    void ScrollToStart();
    // Moves as little as needed to show a node of the content.
    void Show(const Node& node);

    // A finger stops the content, moves it (in the viewport's units), and lets it go.
    bool CanMove(Vec2 way) const;
    void Hold();
    void Drag(Vec2 way);
    void Release();
    void Wheel(float turn);

    void start() override;
    void update() override;
    void Read(const Attributes& attributes) override;

private:
    enum class Direction { Vertical, Horizontal, Both };

    bool MovesAcross() const { return direction != Direction::Vertical; }
    bool MovesUpright() const { return direction != Direction::Horizontal; }
    Node& Viewport() const;
    Vec2 Limited(Vec2 offset) const;  // the closest one that leaves no gap
    Vec2 Along(Vec2 way) const;       // without the direction that doesn't move

    Direction direction = Direction::Vertical;
    std::string contentName = "content";  // below "viewport"
    bool isHeld = false;
    Vec2 speed;    // units a second
    Vec2 dragged;  // since the last frame
};

}  // namespace engine
