#pragma once

#include "towers/Shot.h"
#include "towers/Targets.h"

namespace orvanthal {

class Unit_soldier_bumerang;

// A boomerang flies an ellipse to a spot and back. It hits whom it begins to touch, so twice who stands
// between the two, and once who stands where it turns.
class Unit_soldier_bumerang_bullet final : public Shot {
public:
    Unit_soldier_bumerang_bullet(Unit_soldier_bumerang& thrower, engine::Vec2 hand, engine::Vec2 spot);

private:
    void Move() override;
    engine::Vec2 Place() const;
    void Hit_touched();

    engine::Ref<Unit_soldier_bumerang> soldier;
    engine::Vec2 pos_start;
    engine::Vec2 pos_target;
    bool goingToTarget = true;
    float journeyProgress = 0;  // of the leg
    Targets::List touched;
};

}  // namespace orvanthal
