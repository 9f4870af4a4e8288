#pragma once

#include <string_view>
#include <utility>

#include "enemies/Enemy.h"

namespace orvanthal {

// Enemies that take less from some towers.
class Enemy_resistance {
public:
    // Whether it resists, and the damage that is left.
    static std::pair<bool, float> Apply_resist_to(float dmg, std::string_view from, const Enemy& enemy) {
        const float share = enemy.stats->Is_resist(from).value_or(-1);
        return share < 0 ? std::pair(false, dmg) : std::pair(true, dmg * (1 - share));
    }
};

}  // namespace orvanthal
