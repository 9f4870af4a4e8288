#include "Opponents.h"

#include <algorithm>

#include "data/battle/json_enemy.h"
#include "data/battle/json_unit.h"
#include "data/battle/json_wave.h"

using namespace orvanthal;

namespace {

Opponents::Group groupOf(int enemyId) {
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

Opponents::Opponents(const std::string& mapType, int stageId) {
    constexpr float crowd = 100;
    constexpr float opening = 20;  // the first waves
    constexpr float boss = 20;     // is as tough as so many
    Meet(json_wave::default_enemies(mapType, stageId), crowd);
    if (json_wave::isDefatultEnemyFirst(mapType, stageId))
        Meet(json_wave::default_enemies_first(mapType, stageId), opening);
    const auto& guests = json_wave::fixed_enemies(mapType, stageId);
    for (size_t i = 0; i < guests.size(); ++i) {
        const auto count = static_cast<float>(json_wave::fixed_enemy_amounts(mapType, stageId)[i]);
        Meet({guests[i]}, count * (json_enemy::Is_boss(guests[i]) ? boss : 1));
    }

    constexpr float least = 0.1f;
    float sum = 0;
    for (const Kind& kind : kinds) sum += kind.hitPoints;
    for (const Kind& kind : kinds) weights[kind.group] += kind.hitPoints / sum;
    for (float& weight : weights) weight = weight > 0 ? std::max(weight, least) : 0;
}

void Opponents::Meet(const std::vector<int>& ids, float count) {
    for (const int id : ids) {
        const float together = static_cast<float>(std::max(1, json_enemy::Get_groupCount(id)));
        kinds.push_back(
            {id, groupOf(id), count / static_cast<float>(ids.size()) * together * json_enemy::hp_weight(id)});
    }
}

Opponents::Shares Opponents::EffectOf(int towerId) const {
    Shares effect{}, sums{};
    for (const Kind& kind : kinds) {
        effect[kind.group] += kind.hitPoints * effectOn(kind.id, towerId);
        sums[kind.group] += kind.hitPoints;
    }
    for (size_t group = 0; group < groupCount; ++group) {
        if (sums[group] > 0) effect[group] /= sums[group];
    }
    return effect;
}
