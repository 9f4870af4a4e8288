#pragma once

#include "towers/Shot.h"
#include "towers/shooting/Unit_tower_arrow.h"

namespace orvanthal {

// An arrow. It never misses: it follows whatever its tower aims at.
class Unit_tower_arrow_bullet final : public Shot {
public:
    explicit Unit_tower_arrow_bullet(Unit_tower_arrow& bow) : Shot(bow), tower(bow) {}

private:
    static constexpr float reach = 10;

    void Move() override {
        const std::optional<engine::Vec2> aim = tower->Aim();
        if (aim && !HomeIn(*aim, tower->stats().bullet_speed(), reach)) return;
        tower->Hit();
        SelfDestroy();
    }

    engine::Ref<Unit_tower_arrow> tower;
};

}  // namespace orvanthal
