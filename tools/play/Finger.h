#pragma once

#include "platform/base/Vec2.h"
#include "platform/scene/Node.h"

// The player's finger on the screen. Places are pixels from the lower-left corner.
class Finger {
public:
    static void Down(engine::Vec2 to);
    static void Move(engine::Vec2 to, float seconds);
    static void Up();
    static void Touch(engine::Vec2 from, engine::Vec2 to, float seconds);

    static engine::Vec2 CenterOf(const engine::Node& node);
    // Windows move in: a player aims when the node stands still and can be reached.
    static engine::Vec2 AimAt(const std::string& path);

private:
    static inline engine::Vec2 place;
};
