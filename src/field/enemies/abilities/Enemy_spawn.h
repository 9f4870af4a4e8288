#pragma once

#include <map>
#include <string_view>

#include "app/state/PerBattle.h"

namespace orvanthal {

class Enemy;

// Enemies that bring others with them, or leave a tomb.
class Enemy_spawn {
public:
    // `timing` is "born", "hit" or "die". A failure is logged and goes no further.
    static void Spawn(Enemy& enemy, std::string_view timing);
    static void Spawn_tomb(const Enemy& enemy);

    static PerBattle<std::map<int, int>> damaged_count;  // by unique id

private:
    static void Set_free(Enemy& enemy);
};

}  // namespace orvanthal
