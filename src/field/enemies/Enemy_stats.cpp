#include "enemies/Enemy_stats.h"

#include <algorithm>
#include <cmath>

#include "battle/Battle.h"
#include "data/battle/json_config.h"
#include "data/battle/json_unit.h"
#include "data/battle/json_wave.h"
#include "enemies/Enemies.h"
#include "enemies/Enemy.h"
#include "enemies/skills/Skill_buff.h"
#include "lobby/lifestone/Lobby_lifestone_enhance.h"
#include "platform/random/Random.h"

namespace orvanthal {
namespace {

float hitPointsOf(const EnemyRow& row, int wave_id) {
    const std::string type = Enemies::map_type_current();
    const int stageId = Battle::stage_id;
    const auto stage = static_cast<float>(stageId);
    const auto wave = static_cast<float>(wave_id);
    const float own = json_wave::start_hp(type, stageId) * row.hp_weight;
    if (type == "test") return own * 10;

    float hp = own * std::pow(json_config::Get_waveHpWeight(type), wave);
    if (type != "infinite") {
        hp = hp * json_config::Get_startHpWeight(type) + json_config::Get_stageHpWeight(type) * stage;
    }
    return row.boss ? hp * json_config::Get_bossHpWeight(type) : hp;
}

std::optional<float> shareFor(const TowerValues& values, std::string_view tower_key) {
    if (values.empty() || !json_unit::IsValid_towerKey(tower_key)) return {};
    const float* share = values.Find(json_unit::Get_id(tower_key));
    return share ? std::optional(*share) : std::nullopt;
}

}  // namespace

void Enemy_stats::Init(Enemy& owner, float hp_rate) {
    enemy = owner;
    row = &json_enemy::data.At(owner.enemy_id);
    Init_stats(hp_rate);
    Set_debuff();
}

void Enemy_stats::Init_stats(float hp_rate) {
    const int id = enemy->enemy_id;
    range = json_enemy::range(id);
    cool_attack = json_enemy::cool_attack(id);
    moveType_current = json_enemy::Get_moveType(id);
    spawn_enemy = json_enemy::Has_spawn(id) ? json_enemy::Get_spawn_enemy(id) : SpawnRule{};
    is_cloaking = false;
    is_egg = has_egg();
    is_heal = has_heal();
    is_teleport = has_teleport();
    is_refraction = has_refraction();
    is_shoot = has_shoot();
    Set_hp(hp_rate);
    Set_atk();
    Set_move_speed();
}

void Enemy_stats::Set_hp(float hp_rate) {
    hp_max = hitPointsOf(*row, enemy->enemies->wave_id) * hp_rate;
    hp_max *= 1 - 0.01f * std::max(0.0f, Lobby_lifestone_enhance::reduce_enemy_hp());
    hp_max *= 1 - Skill_buff::IsEnemy_hpDown(enemy->enemy_key, moveType_current, has_boss()).rate;
    hp = hp_max;
}

void Enemy_stats::Set_atk() {
    const std::string type = Enemies::map_type_current();
    atk = row->atk_weight;
    if (type == "test") return;
    atk *= json_config::Get_waveEnemyAtkWeight(type);
    atk *= json_wave::start_atk(type, Battle::stage_id);
}

void Enemy_stats::Set_move_speed() {
    move_speed_default = json_enemy::move_speed(enemy->enemy_id);
    if (has_boss() && Enemies::map_type_current() == "boss") {
        move_speed_default *= json_config::Get_bossMovespeedWeight_inBossStage();
    }
    move_speed_default *= 1 - Skill_buff::IsEnemy_enemySlow(enemy->enemy_key, moveType_current).rate;
    storedSpeed = move_speed_default;
    amount_slowdown = has_slowdown() ? json_enemy::Get_amountSlowdown(enemy->enemy_id) : 1;
}

// Some kinds tire: from the second hit to the eightieth they get ever slower.
float Enemy_stats::move_speed_current() const {
    constexpr float hitsToTire = 79;
    if (!has_slowdown()) return storedSpeed;
    const float tired = std::clamp(static_cast<float>(enemy->count_damage - 1) / hitsToTire, 0.0f, 1.0f);
    return move_speed_default * (1 + (std::clamp(amount_slowdown, 0.0f, 1.0f) - 1) * tired);
}

void Enemy_stats::Set_debuff() {
    engine::OrderedMap<engine::OrderedMap<float>> totals;  // by increase type and stat
    for (const auto& [skill_type, entries] : Skill_buff::Get_stats_forEnemy(enemy->enemy_key)) {
        for (const auto& [stat_key, entry] : entries) totals[entry.increase_type][stat_key] += entry.amount;
    }
    for (const auto& [increase_type, amounts] : totals) {
        for (const auto& [stat_key, amount] : amounts) Weaken(stat_key, increase_type == "rate", amount);
    }
}

void Enemy_stats::Weaken(std::string_view stat_key, bool isRate, float amount) {
    const auto lessened = [&](float value) { return isRate ? value * (1 - amount) : value - amount; };
    if (stat_key == "range") range = lessened(range);
    if (stat_key == "atk") atk = lessened(atk);
    if (stat_key == "hp") hp = lessened(hp);
    if (stat_key == "enemy_slow") storedSpeed = lessened(move_speed_current());
}

bool Enemy_stats::Is_immunity(std::string_view skill_name) const {
    const float* chance = row->immunity.Find(skill_name);
    return chance && engine::Random::Share() <= *chance;
}

bool Enemy_stats::Is_dodge(std::string_view tower_key) const {
    const auto chance = shareFor(row->dodge, tower_key);
    return chance && engine::Random::BelowOne() < *chance;
}

std::optional<float> Enemy_stats::Is_resist(std::string_view tower_key) const {
    return shareFor(row->resist, tower_key);
}

std::optional<float> Enemy_stats::Is_weak(std::string_view tower_key) const {
    return shareFor(row->weak, tower_key);
}

}  // namespace orvanthal
