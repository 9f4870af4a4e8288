#pragma once

#include <string_view>

namespace orvanthal {

class Enemy;

// Turns an enemy into one of another kind. It counts as a kill, but pays nothing.
class Enemy_change {
public:
    static void Change(std::string_view target_enemy_key, Enemy& enemy);
};

}  // namespace orvanthal
