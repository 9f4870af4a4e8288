/*
 * Draws a square tinted magenta, 60 pixels wide at whatever zoom, around the node's origin.
 */
#include "platform/scene/MissingMark.h"

#include "platform/drawing/Painter.h"

namespace engine {

void MissingMark::Draw(Painter& painter) {
    const float half = 30 / painter.PixelsPerUnit();
    painter.DrawPicture(*Pictures::Get("kit/white"), {{-half, -half}, {half, half}}, {1, 0, 1, 1}, false);
}

}  // namespace engine
