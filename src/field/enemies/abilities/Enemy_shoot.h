#pragma once

#include <string_view>

#include "platform/scene/Node.h"

namespace orvanthal {

class Enemy;
class Unit;

// The shots of enemies that aren't blocked: at balloon bombs, and at the nearest tower as they die.
class Enemy_shoot {
public:
    // Asked in every step in which the enemy is ready; it looks for balloons about once a second.
    static bool Shoot(Enemy& enemy);
    static bool Shoot_whenDie(const Enemy& enemy);
    static void Shoot16(const Enemy& enemy, const Unit& targetUnit);

    static engine::Node& Make_shot(std::string_view template_, const Enemy& enemy);  // at its muzzle
    static void Aim(engine::Node& shot, engine::Vec2 goal);                          // with its right side
};

}  // namespace orvanthal
