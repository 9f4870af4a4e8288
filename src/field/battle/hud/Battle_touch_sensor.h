#pragma once

#include "platform/base/Vec2.h"
#include "platform/scene/Component.h"

namespace orvanthal {

// Turns taps on the field into deeds: selects a tower or the life tower, and sends a soldier on his way.
// Keeps the camera still under a finger that came down on the HUD.
class Battle_touch_sensor final : public engine::Component {
public:
    void update() override;

private:
    void Press(engine::Vec2 position);
    bool IsTap(engine::Vec2 releasedAt) const;
    static void Check_touch(engine::Vec2 point);
    static void Send_selected(engine::Vec2 point);

    engine::Vec2 pos_touched;
    bool isPressed = false;
    bool mayBeTap = false;
};

}  // namespace orvanthal
