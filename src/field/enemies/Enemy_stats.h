#pragma once

#include <optional>
#include <string>
#include <string_view>

#include "data/battle/json_enemy.h"
#include "platform/scene/Component.h"

namespace orvanthal {

class Enemy;

// The numbers of one enemy: its row of the table, made stronger by stage and wave and weaker by the player's
// research and skills.
class Enemy_stats final : public engine::Component {
public:
    void Init(Enemy& owner, float hp_rate);

    float move_speed_current() const;  // before slows and dashes

    // To "punch", "knockback", "portal", "ice" or "stun". Each call is a roll of its own, as is each dodge.
    bool Is_immunity(std::string_view skill_name) const;
    bool Is_dodge(std::string_view tower_key) const;
    // The share; nothing when that tower is like any other to it.
    std::optional<float> Is_resist(std::string_view tower_key) const;
    std::optional<float> Is_weak(std::string_view tower_key) const;

    bool is_air() const { return row->air; }
    bool is_ground() const { return !row->air && !row->underground; }

    bool has_penetration() const { return row->penetration; }
    bool has_passive_cloaking() const { return row->passive_cloaking; }
    bool has_cloaking() const { return row->cloaking; }
    bool has_boss() const { return row->boss; }
    bool has_egg() const { return row->egg; }
    bool has_shoot() const { return !row->shoot.empty(); }
    bool has_slowdown() const { return row->slowdown; }
    bool has_shift() const { return row->shift; }
    bool has_teleport() const { return !row->teleport.empty(); }
    bool has_heal() const { return !row->heal.empty(); }
    bool has_refraction() const { return !row->refraction.empty(); }

    const EnemyRow* row = nullptr;  // with its resistances, weaknesses, dodges and immunities
    std::string moveType_current;   // "air", "ground" or "underground"
    bool is_egg = false;
    bool is_heal = false;  // until it is used up
    bool is_teleport = false;
    bool is_refraction = false;
    bool is_shoot = false;
    bool is_cloaking = false;  // at this moment
    SpawnRule spawn_enemy;
    float hp = 0;
    float hp_max = 0;
    float atk = 0;
    float range = 0;
    float move_speed_default = 0;
    float cool_attack = 0;
    float amount_slowdown = 1;  // the share of its speed that many hits leave it
    engine::Ref<Enemy> enemy;

private:
    void Init_stats(float hp_rate);
    void Set_hp(float hp_rate);
    void Set_atk();
    void Set_move_speed();
    void Set_debuff();
    void Weaken(std::string_view stat_key, bool isRate, float amount);

    float storedSpeed = 0;

public:
    // --- Nothing in the game calls these. ---
    bool is_underground() const { return !row->air && row->underground; }
    bool has_spawn() const { return !spawn_enemy.timing.empty(); }
};

}  // namespace orvanthal
