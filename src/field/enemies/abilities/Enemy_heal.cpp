#include "enemies/abilities/Enemy_heal.h"

#include <algorithm>

#include "app/tool/tool.h"
#include "battle/fx/Effects.h"
#include "data/battle/json_unit.h"
#include "data/reading/pieces.h"
#include "enemies/Enemy.h"

namespace orvanthal {
namespace {

// "hp_30%_50%": below 30 % it gets 50 % back, once.
bool isBadlyHurt(const std::vector<std::string>& rule, const Enemy_stats& stats) {
    return rule.size() == 3 && rule[0] == "hp" &&
           stats.hp < tool::ConvertStrValueToFloat(rule[1]) * stats.hp_max;
}

// "hit_8_5_10%": every fifth hit of tower 8 gives it 10 % back.
bool countHealingHit(const std::vector<std::string>& rule, int unique_id, std::string_view tower_key) {
    if (rule.size() != 4 || rule[0] != "hit" || json_unit::tower_key(tool::ToInt(rule[1])) != tower_key)
        return false;
    if (++Enemy_heal::damaged_count[unique_id] < tool::ToInt(rule[2])) return false;
    Enemy_heal::damaged_count.erase(unique_id);
    return true;
}

}  // namespace

PerBattle<std::map<int, int>> Enemy_heal::damaged_count;

bool Enemy_heal::Heal(Enemy& enemy, std::string_view attacked_tower_key) {
    constexpr float effectSeconds = 3;
    constexpr int mostHealingHits = 100;  // held among icicle towers, a snow imp would never die or arrive
    Enemy_stats& stats = *enemy.stats;
    if (!stats.is_heal || enemy.isDead) return false;
    bool isHealed = false;
    for (const std::string& entry : pieces(stats.row->heal, ',')) {
        const auto rule = pieces(entry, '_');
        if (isBadlyHurt(rule, stats)) {
            stats.is_heal = false;
        } else if (enemy.count_heal < mostHealingHits &&
                   countHealingHit(rule, enemy.unique_id, attacked_tower_key)) {
            ++enemy.count_heal;
        } else {
            continue;
        }
        stats.hp =
            std::min(stats.hp + tool::ConvertStrValueToFloat(rule.back()) * stats.hp_max, stats.hp_max);
        isHealed = true;
    }
    if (isHealed) {
        enemy.SetUI_hp();
        Effects::Show(attacked_tower_key == "fireball" ? "new/fx/fx_heal_small" : "new/fx/fx_heal",
                      enemy.Position(), effectSeconds);
    }
    return stats.is_heal;
}

}  // namespace orvanthal
