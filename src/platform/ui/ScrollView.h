#pragma once

#include "platform/base/Vec2.h"
#include "platform/drawing/Drawable.h"

namespace engine {

// A window onto a larger content, the node "viewport/content" below it. Dragging moves it, with a soft
// end; only cells that can be seen are drawn. In templates: <ScrollView direction="vertical"/>
class ScrollView final : public Drawable {
public:
    Node& Content() const;
    // How far the content was moved from its beginning.
    Vec2 Offset() const;
    void SetOffset(Vec2 offset);
    void ScrollToStart();
    // Moves as little as needed to show a node of the content.
    void Show(const Node& node);

    void Draw(Painter& painter) override;
    void DrawAfterChildren(Painter& painter) override;
    void update() override;
    void Read(const Attributes& attributes) override;
};

}  // namespace engine
