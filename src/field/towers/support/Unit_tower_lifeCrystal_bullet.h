#pragma once

#include "towers/Shot.h"

namespace orvanthal {

class Unit_tower_lifeCrystal;

// An orb on its way to the bar of the tower points, ever faster. It follows the bar when the view moves.
// Near or far, it takes the same time: where the player looks must not decide when the point comes.
class Unit_tower_lifeCrystal_bullet final : public Shot {
public:
    explicit Unit_tower_lifeCrystal_bullet(Unit_tower_lifeCrystal& crystal);

private:
    void Move() override;
    void Deliver();

    engine::Ref<Unit_tower_lifeCrystal> tower;
    engine::Ref<engine::Node> trExp;
    float exp_speed = 10;
    float wayLeft = 120;  // of a way of this length, which is stretched to the real one
};

}  // namespace orvanthal
