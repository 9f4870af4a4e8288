#include "enemies/skills/Skill_buff.h"

#include "data/battle/json_enemy.h"
#include "data/battle/json_skill.h"
#include "data/battle/json_unit.h"
#include "items/stats/ItemManager.h"
#include "player/store/userData.h"

namespace orvanthal {
namespace {

using BuffTable = engine::OrderedMap<Skill_buff::Stats>;

void addSkill(BuffTable& table, const std::string& skill_key, const std::vector<std::string>* targets) {
    if (!targets) return;
    const SkillRow& row = json_skill::data.At(json_skill::Get_id(skill_key));
    const bool isResearch = skill_key.find("enhance") != std::string::npos;
    const float level = isResearch ? static_cast<float>(userData::Get_enhance_level(skill_key)) : 1;
    for (const std::string& target : *targets) {
        Skill_buff::Stats& stats = table[target];
        if (row.skill_type.empty() || row.target_stat_key.empty() || row.amount.value < 0) continue;
        Skill_buff::Entry& entry = stats[row.skill_type][row.target_stat_key];
        entry.amount += row.amount.value * level;
        if (entry.increase_type.empty()) entry.increase_type = json_skill::Get_increase_type(skill_key);
    }
}

bool isTowerOf(std::string_view target, int towerId) {
    if (target == "group_air") return json_unit::IsTarget_air(towerId);
    if (target == "group_ground") return json_unit::IsTarget_ground(towerId);
    return target == "all" || target == json_unit::tower_key(towerId);
}

// A tower that lacks the stat can't have it raised.
void raise(Record& tower, const Skill_buff::Stats& skills) {
    for (const auto& [type, stats] : skills) {
        for (const auto& [stat, entry] : stats) {
            if (!tower.Has(stat)) continue;
            const float value = tower.Float(stat);
            tower.Set(stat,
                      entry.increase_type == "rate" ? (1 + entry.amount) * value : value + entry.amount);
        }
    }
}

// Adds up one stat of all skill types whose name has a word in it.
Skill_buff::Sums sumOf(const BuffTable& table, std::initializer_list<std::string_view> targets,
                       std::string_view word, std::string_view stat) {
    Skill_buff::Sums sums;
    for (const std::string_view target : targets) {
        const Skill_buff::Stats* skills = target.empty() ? nullptr : table.Find(target);
        if (!skills) continue;
        for (const auto& [type, stats] : *skills) {
            const Skill_buff::Entry* entry = stats.Find(stat);
            if (!entry || type.find(word) == std::string::npos) continue;
            (entry->increase_type == "rate" ? sums.rate : sums.amount) += entry->amount;
        }
    }
    return sums;
}

// Diggers belong to no group.
std::string_view groupOf(std::string_view move_type) { return move_type == "underground" ? "" : move_type; }

}  // namespace

void Skill_buff::Init(const std::vector<std::string>& skill_keys) {
    End();
    for (const std::string& key : skill_keys) {
        addSkill(stats_forEnemy, key, json_skill::Get_targetEnemyKeys(key));
        addSkill(stats_forTower, key, json_skill::Get_targetTowerKeys(key));
    }
    Apply_stats_forTower();
}

void Skill_buff::End() {
    Reset_statsForTower();
    Reset_statsForEnemy();
    ++changes;
}

void Skill_buff::Apply_stats_forTower() {
    for (const int uniqueId : userData::towerUniqueIds_currentDeck()) {
        Record* tower = ItemManager::unit_base_stats.Find(uniqueId);
        if (!tower) continue;
        ItemManager::Restore_stats(uniqueId);
        for (const auto& [target, skills] : stats_forTower) {
            if (isTowerOf(target, tower->Int("id"))) raise(*tower, skills);
        }
    }
}

Skill_buff::Stats Skill_buff::Get_stats_forTower(std::string_view target_key) {
    const Stats* stats = stats_forTower.Find(target_key);
    return stats ? *stats : Stats{};
}

Skill_buff::Stats Skill_buff::Get_stats_forEnemy(std::string_view enemy_key) {
    const int id = json_enemy::Get_id(enemy_key);
    const auto concerns = [&](const std::string& target) {
        if (target == "group_boss") return json_enemy::Is_boss(id);
        if (target == "group_air" || target == "group_ground")
            return target == "group_" + json_enemy::Get_moveType(id);
        return target == "all" || target == enemy_key;
    };
    Stats merged;
    for (const auto& [target, skills] : stats_forEnemy) {
        if (!concerns(target)) continue;
        for (const auto& [type, stats] : skills) {
            for (const auto& [stat, entry] : stats) merged[type].Add(stat, entry);
        }
    }
    return merged;
}

Skill_buff::Sums Skill_buff::GetStatsTowerAtkAll() {
    return sumOf(stats_forTower, {"all"}, "toweratk", "atk");
}

Skill_buff::Sums Skill_buff::IsEnemy_hpDown(std::string_view enemy_key, std::string_view move_type,
                                            bool is_boss) {
    return sumOf(stats_forEnemy, {"all", groupOf(move_type), enemy_key, is_boss ? "boss" : ""}, "hpdown",
                 "hp");
}

Skill_buff::Sums Skill_buff::IsEnemy_enemySlow(std::string_view enemy_key, std::string_view move_type) {
    return sumOf(stats_forEnemy, {"all", groupOf(move_type), enemy_key}, "enemyslow_enhance", "enemyslow");
}

}  // namespace orvanthal
