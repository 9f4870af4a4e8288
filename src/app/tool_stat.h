#pragma once

#include <array>
#include <string>
#include <string_view>

namespace orvanthal {

// The stats of towers, parts, artifacts and magic stones in words.
class tool_stat {
public:
    // The stats of a tower, in the order in which screens list them.
    static constexpr std::array<std::string_view, 21> keys_all = {"hp",
                                                                  "atk",
                                                                  "range",
                                                                  "move_speed",
                                                                  "critical_rate",
                                                                  "enemy_slow_amount",
                                                                  "stun",
                                                                  "ice",
                                                                  "produce_life",
                                                                  "bounce_chance",
                                                                  "atk_double_chance",
                                                                  "cool_atk",
                                                                  "cool_produce",
                                                                  "cool_install",
                                                                  "cool_spawn",
                                                                  "enemy_hp_reduce",
                                                                  "enemy_count",
                                                                  "splash_radius",
                                                                  "hit_radius",
                                                                  "bullet_count",
                                                                  "bullet_speed"};

    // The name of a stat, a grade ("rare") or an element ("fire") in the player's language; empty for
    // a key without one.
    static std::string name_byKey(std::string_view stat_key);
    // What a stat does. Where it speaks of an amount, "##" stands for it.
    static std::string desc_byKey(std::string_view stat_key);
};

}  // namespace orvanthal
