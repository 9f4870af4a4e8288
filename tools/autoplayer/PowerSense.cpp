#include "PowerSense.h"

#include <algorithm>

#include "battle/Battle.h"
#include "data/battle/json_buffcard.h"
#include "enemies/Enemies.h"
#include "enemies/Enemy.h"

using namespace orvanthal;

bool PowerSense::IsOfUse(int buffId) {
    if (json_buffcard::Get_skillKey(buffId).starts_with("towerpoint")) {
        const int left = Battle::tower_point - json_buffcard::Get_price(buffId);
        return left + static_cast<int>(json_buffcard::Get_amount(buffId).second) <= Battle::tower_point_max;
    }
    return !IsForEnemies(buffId) || std::ranges::any_of(Enemies::Get_enemiesAll(), [&](const auto& enemy) {
        return Reaches(buffId, *enemy);
    });
}

bool PowerSense::IsForEnemies(int buffId) {
    const std::string& key = json_buffcard::Get_skillKey(buffId);
    return key.starts_with("hpdown") || key.starts_with("stun") || key.starts_with("enemyslow");
}

bool PowerSense::Reaches(int buffId, const Enemy& enemy) {
    const std::string& wanted = json_buffcard::Get_targetEnemykey(buffId);
    const Enemy_stats& stats = *enemy.stats;
    if (stats.has_boss() || (wanted == "ground" && !stats.is_ground()) ||
        (wanted == "air" && !stats.is_air()))
        return false;
    const bool hurts = json_buffcard::Get_skillKey(buffId).starts_with("hpdown");
    return hurts ? !stats.is_cloaking : !stats.has_penetration();  // phantoms float on at their own pace
}
