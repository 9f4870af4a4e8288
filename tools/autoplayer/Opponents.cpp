/*
 * Sums up a stage's enemies by group, so that towers can be compared by what they do against each.
 * The constructor gathers the kinds and turns them into a load for each group. EffectOf tells how
 * much of a tower's damage reaches each group, and Lack sets damage against the load; the lower it
 * is, the better the defence.
 */
#include "Opponents.h"

#include <algorithm>
#include <cmath>

#include "data/battle/json_config.h"
#include "data/battle/json_enemy.h"
#include "data/battle/json_unit.h"
#include "data/battle/json_wave.h"

using namespace orvanthal;

namespace {

Opponents::Group groupOf(int enemyId) {
    // Asked before the way it moves, so a cloaked flyer counts as hidden and not as in the air.
    if (json_enemy::Has_passive_cloaking(enemyId)) return Opponents::hidden;
    const std::string& moves = json_enemy::Get_moveType(enemyId);
    return moves == "air"           ? Opponents::inAir
           : moves == "underground" ? Opponents::underGround
                                    : Opponents::onGround;
}

bool isTargetOf(int enemyId, int towerId) {
    const std::string& moves = json_enemy::Get_moveType(enemyId);
    return moves == "air"           ? json_unit::IsTarget_air(towerId)
           : moves == "underground" ? json_unit::IsTarget_underground(towerId)
                                    : json_unit::IsTarget_ground(towerId);
}

// Weakness and resistance add up before dodging takes its part: a weakness of 0.5 and a dodge of
// 0.2 make 1.5 × 0.8 = 1.2. Resistance above 1 ends at 0 rather than healing.
float effectOn(int enemyId, int towerId) {
    if (!isTargetOf(enemyId, towerId)) return 0;
    const std::string& key = json_unit::tower_key(towerId);
    float effect = 1;
    if (json_enemy::Is_weak_to(key, enemyId)) effect += json_enemy::Get_weak_byEnemyId(key, enemyId);
    if (json_enemy::Is_resist_to(key, enemyId)) effect -= json_enemy::Get_resist_byEnemyId(key, enemyId);
    if (json_enemy::Is_dodge_to(key, enemyId)) effect *= 1 - json_enemy::Get_dodge_byEnemyId(key, enemyId);
    return std::max(0.0f, effect);
}

}  // namespace

Opponents::Opponents(const std::string& mapType, int stageId, int wave) {
    constexpr int lastOpening = 3;
    constexpr float crowd = 10;
    constexpr float later = 3;
    constexpr int soon = 3;
    // Looks three waves ahead: with 100 hit points at the start, a weight of 1.1 and wave 2, it is
    // 100 × 1.1^5, about 161.
    hitPoints = json_wave::start_hp(mapType, stageId) *
                std::pow(json_config::Get_waveHpWeight(mapType), static_cast<float>(wave + soon));
    // In the first three waves, stages with enemies of their own for the opening count those in
    // full at 10 and the usual ones at 3.
    const bool isOpening = wave < lastOpening && json_wave::isDefatultEnemyFirst(mapType, stageId);
    if (isOpening) Meet(json_wave::default_enemies_first(mapType, stageId), crowd);
    Meet(json_wave::default_enemies(mapType, stageId), isOpening ? later : crowd);
    const auto& guests = json_wave::fixed_enemies(mapType, stageId);
    for (size_t i = 0; i < guests.size(); ++i) {
        // Guests whose wave has come or gone no longer count.
        if (json_wave::fixed_enemy_waves(mapType, stageId)[i] > wave)
            Meet({guests[i]}, static_cast<float>(json_wave::fixed_enemy_amounts(mapType, stageId)[i]));
    }
    Shares toughest{};
    for (const Kind& kind : kinds) {
        load[kind.group] += kind.count * kind.toughness;
        toughest[kind.group] = std::max(toughest[kind.group], kind.toughness);
    }
    // The toughest counts twice, so that a single strong enemy isn't lost among many weak ones:
    // ten of toughness 1 load 10 + 1 = 11, one of 16 loads 16 + 16 = 32.
    for (size_t group = 0; group < groupCount; ++group) load[group] += toughest[group];
}

void Opponents::Meet(const std::vector<int>& ids, float count) {
    constexpr float boss = 8;
    for (const int id : ids) {
        const float together = static_cast<float>(std::max(1, json_enemy::Get_groupCount(id)));
        // The count is shared among the kinds: 10 over four kinds, for one that comes in pairs,
        // makes 10 × 2 / 4 = 5.
        kinds.push_back({id, groupOf(id), count * together / static_cast<float>(ids.size()),
                         json_enemy::hp_weight(id) * (json_enemy::Is_boss(id) ? boss : 1)});
    }
}

float Opponents::Lack(const Shares& damage) const {
    constexpr float nothing = 0.01f;
    float lack = 0;
    // The small constant avoids a division by zero and makes an undefended group weigh heavily: a
    // load of 11 gives 1100 against no damage, but about 1.1 against 10. A group without enemies
    // adds nothing.
    for (size_t group = 0; group < groupCount; ++group) lack += load[group] / (damage[group] + nothing);
    return lack;
}

// An average weighted by number and toughness: if kinds of weight 10 and 30 share a group and only
// the first feels the tower, the group's share is 0.25.
Opponents::Shares Opponents::EffectOf(int towerId) const {
    Shares effect{}, sums{};
    for (const Kind& kind : kinds) {
        const float weight = kind.count * kind.toughness;
        effect[kind.group] += weight * effectOn(kind.id, towerId);
        sums[kind.group] += weight;
    }
    // A portal is reckoned by strong enemies, and saves no more than the hit points that these have.
    constexpr float strong = 500;
    // With 250 hit points a portal counts half; from 500 on it counts in full.
    const float part = json_unit::tower_key(towerId) == "portal" ? std::min(1.0f, hitPoints / strong) : 1;
    for (size_t group = 0; group < groupCount; ++group) {
        // A group that nobody belongs to stays at 0.
        if (sums[group] > 0) effect[group] *= part / sums[group];
    }
    return effect;
}
