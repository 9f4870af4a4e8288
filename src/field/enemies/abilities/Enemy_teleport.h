#pragma once

#include <map>

#include "app/state/PerBattle.h"

namespace orvanthal {

class Enemy;

// Enemies that jump aside after a number of hits.
class Enemy_teleport {
public:
    static bool Teleport(Enemy& enemy);  // counts a hit; true when it jumped

    static constexpr float range = 20;                   // on each axis
    static PerBattle<std::map<int, int>> damaged_count;  // by unique id
};

}  // namespace orvanthal
