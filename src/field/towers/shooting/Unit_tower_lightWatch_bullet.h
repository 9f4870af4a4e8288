#pragma once

#include "towers/Blow.h"
#include "towers/Shot.h"
#include "towers/Targets.h"

namespace orvanthal {

class Unit_tower_lightWatch;

// A beam notes all who are in it during its first moment, hurts each of them once, and fades.
class Unit_tower_lightWatch_bullet final : public Shot {
public:
    Unit_tower_lightWatch_bullet(Unit_tower_lightWatch& lighthouse, Blow eachHit);

private:
    void Move() override;
    void Collect();
    void Hit();

    engine::Ref<Unit_tower_lightWatch> tower;
    Blow blow;  // kept here, for light that is thrown back may break the tower between two hits
    Targets::List enemies_targeted;
    float timeElapsed = 0;
    bool isActive = true;
};

}  // namespace orvanthal
