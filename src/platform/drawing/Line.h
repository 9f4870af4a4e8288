#pragma once

#include <vector>

#include "platform/base/Color.h"
#include "platform/base/Vec2.h"
#include "platform/drawing/Drawable.h"

namespace engine {

// A line through points of the world or of its own node, of even width. In templates:
// <Line width="0.5" color="#FFFFFF" order="2000" closed="true" world="false"/>
class Line final : public Drawable {
public:
    void SetPoints(std::vector<Vec2> newPoints) { points = std::move(newPoints); }
    void SetWidth(float newWidth) { width = newWidth; }
    void SetColor(Color newColor) { color = newColor; }
    void SetClosed(bool closed) { isClosed = closed; }
    // Whether the points and the width are those of the world and not of the node.
    void SetInWorld(bool inWorld) { isInWorld = inWorld; }

    void Draw(Painter& painter) override;
    void Read(const Attributes& attributes) override;

private:
    std::vector<Vec2> points;
    float width = 1;
    Color color;
    bool isClosed = false;
    bool isInWorld = false;
};

}  // namespace engine
