#include "enemies/abilities/Enemy_teleport.h"

#include "app/tool/tool.h"
#include "data/reading/pieces.h"
#include "enemies/Enemies.h"
#include "enemies/Enemy.h"

namespace orvanthal {

PerBattle<std::map<int, int>> Enemy_teleport::damaged_count;

bool Enemy_teleport::Teleport(Enemy& enemy) {
    if (!enemy.stats->is_teleport) return false;
    const auto rule = pieces(enemy.stats->row->teleport, '_');  // "hit_15"
    if (rule.size() < 2 || rule[0] != "hit") return false;
    if (++damaged_count[enemy.unique_id] < tool::ToInt(rule[1])) return false;
    damaged_count.erase(enemy.unique_id);
    enemy.GetNode().SetWorldPosition(Enemies::Scattered(enemy.Position(), range));
    return true;
}

}  // namespace orvanthal
