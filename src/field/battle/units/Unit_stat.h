#pragma once

#include <array>
#include <string_view>

#include "app/config/config_limit.h"
#include "battle/units/TowerStats.h"
#include "enemies/skills/Skill_buff.h"

namespace orvanthal {

class Unit;

// The stats of a placed tower: those of the owned tower, the upgrades bought in this battle, and what buff
// towers nearby add. Towers ask at every step, so the sums are kept until one of the three changes. A stat
// that the tower doesn't have is 0.
class Unit_stat final : public TowerStats {
public:
    struct Buff {
        float rate = 0;  // of the base value
        float amount = 0;

        bool operator==(const Buff&) const = default;
    };
    using Buffs = engine::OrderedMap<Buff>;  // by stat

    static constexpr float chance_max = config_limit::SKILL_CHANCE_MAX;

    void Init(Unit& owner);
    void Add_upgrade(std::string_view kind, int upgradeId);
    void Make_stats_final();
    void Make_stats_buff();  // hands this tower's buffs to those that it covers

    // Buffs received, by the battle id of the tower that gives them.
    void Set_buff(int sourceId, const Buffs& buffs);
    void Remove_buff(int sourceId);
    void Clear_buffs();
    Buff getBuffStat(std::string_view stat_key) const;

    bool isBuffTower() const;
    bool hasMove() const;
    int uniqueId() const;

    float hp_max() { return Now().hp_max; }
    float range() { return Now().range; }
    float atk() { return Now().atk; }
    float cool_atk() { return Now().cool_atk; }
    float cool_spawn() { return Now().cool_spawn; }
    float cool_produce() { return Now().cool_produce; }
    float cool_install() { return Now().cool_install; }
    float atk_double_chance() { return Now().atk_double_chance; }
    float move_speed() { return Now().move_speed; }
    float critical_rate() { return Now().critical_rate; }
    float bounce_chance() { return Now().bounce_chance; }
    float splash_radius() { return Now().splash_radius; }
    float bullet_speed() { return Now().bullet_speed; }
    float hit_radius() { return Now().hit_radius; }
    float enemy_slow_amount() { return Now().enemy_slow_amount; }
    float stun() { return Now().stun; }
    float ice() { return Now().ice; }
    float produce_life() { return Now().produce_life; }
    int enemy_count() { return Now().enemy_count; }
    int bullet_count() { return Now().bullet_count; }

    engine::Ref<Unit> unit;

private:
    struct Totals {
        float hp_max, range, atk, cool_atk, cool_spawn, cool_produce, cool_install, atk_double_chance;
        float move_speed, critical_rate, bounce_chance, splash_radius, bullet_speed, hit_radius;
        float enemy_slow_amount, stun, ice, produce_life;
        int enemy_count, bullet_count, produce_gem;
    };

    const Totals& Now() {
        if (skillChanges != Skill_buff::changes) Make_stats_final();  // a power card was played
        return totals;
    }
    void Apply(const Purchase& purchase);
    std::string_view TargetOf(const Purchase& purchase) const;
    void Make_totals();
    float Buffed(std::string_view stat_key) const;
    float Shortened(std::string_view stat_key) const;
    float CoolOfRow(std::string_view stat_key, float seconds) const;

    int tower_id = -1;
    engine::IdMap<Buffs> stats_buff;
    Totals totals{};
    int skillChanges = 0;  // Skill_buff::changes when the totals were made

public:
    // --- Nothing in the game calls these. ---
    static constexpr std::array<std::string_view, 15> stat_names{
        "hp",           "range",         "atk",           "cool_atk",
        "move_speed",   "critical_rate", "splash_radius", "stun",
        "bullet_speed", "bullet_count",  "cool_spawn",    "enemy_slow_amount",
        "produce_life", "bounce_chance", "enemy_count"};
    int towerId() const;
    int level_id() const;
    int grade_id() const;
    int produce_gem() { return Now().produce_gem; }
};

}  // namespace orvanthal
