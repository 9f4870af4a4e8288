#pragma once

#include <array>
#include <string_view>

#include "battle/units/TowerStats.h"

namespace orvanthal {

class Lifetower;

// The stats of the life tower: those of the owned one, filled up from its row, and the upgrades bought in
// this battle. One that it lacks is logged once and reads as 0; a missing cool-down as a very long one.
class Lifetower_stat final : public TowerStats {
public:
    void Init(Lifetower& owner);
    void Make_stats_final();

    float hp_max() const { return Stat("hp"); }
    float atk() const;
    float cool_atk() const { return Stat("cool_atk", 1000); }
    float range() const { return stats_final.Float("range"); }  // 0 for one that doesn't shoot
    float critical_rate() const { return Stat("critical_rate"); }
    float splash_radius() const { return Stat("splash_radius"); }
    float bullet_speed() const { return Stat("bullet_speed"); }
    int unit_id() const;

    engine::Ref<Lifetower> unit;

private:
    float Stat(std::string_view key, float fallback = 0) const;
    void Apply(const Purchase& purchase);

public:
    // --- Nothing in the game calls these. ---
    static constexpr std::array<std::string_view, 13> stat_names{"hp",
                                                                 "range",
                                                                 "atk",
                                                                 "cool_atk",
                                                                 "move_speed",
                                                                 "critical_rate",
                                                                 "splash_radius",
                                                                 "stun",
                                                                 "bullet_speed",
                                                                 "bullet_count",
                                                                 "enemy_slow_amount",
                                                                 "produce_life",
                                                                 "bounce_chance"};
    void Add_upgrade(std::string_view type, int upgradeId);
    void Remove_upgrade(std::string_view type, int upgradeId);  // the first purchase stays
    float move_speed() const { return Stat("move_speed"); }
    float bounce_chance() const { return Stat("bounce_chance"); }
    float enemy_slow_amount() const { return Stat("enemy_slow_amount"); }
    float stun() const { return Stat("stun"); }
    float produce_life() const { return Stat("produce_life"); }
    int produce_gem() const { return static_cast<int>(Stat("produce_gem")); }
    int bullet_count() const { return static_cast<int>(Stat("bullet_count")); }
};

}  // namespace orvanthal
