#pragma once

#include "platform/base/Vec2.h"

namespace orvanthal {

// Where an arrow belongs that points to something outside the free part of the screen. All in world units.
class Screen_offscreenIndicator {
public:
    struct Place {
        bool isOffscreen = false;
        engine::Vec2 position;
        engine::Vec2 direction;
    };
    static Place GetPos(float x, float y);

    // Where a ray first crosses the edge of a rectangle, pulled back by `inset`; `start` when it never does.
    static engine::Vec2 FindIntersection(engine::Vec2 start, engine::Vec2 direction, engine::Vec2 min,
                                         engine::Vec2 max, float inset);
};

}  // namespace orvanthal
