#pragma once

#include <map>
#include <string_view>

#include "app/state/PerBattle.h"

namespace orvanthal {

class Enemy;

// Enemies that heal themselves: once when they are badly hurt, or many times from the hits of a tower.
class Enemy_heal {
public:
    static bool Heal(Enemy& enemy, std::string_view attacked_tower_key);  // whether it can heal again

    static PerBattle<std::map<int, int>> damaged_count;  // by unique id
};

}  // namespace orvanthal
