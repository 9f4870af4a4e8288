#pragma once

#include <string_view>
#include <utility>

#include "enemies/Enemy.h"

namespace orvanthal {

// Enemies that take more from some towers.
class Enemy_weak {
public:
    // Whether it is weak, and the damage that it takes.
    static std::pair<bool, float> Apply_weak_from(float dmg, std::string_view from, const Enemy& enemy) {
        const float share = enemy.stats->Is_weak(from).value_or(-1);
        return share < 0 ? std::pair(false, dmg) : std::pair(true, dmg * (1 + share));
    }
};

}  // namespace orvanthal
