#include "enemies/abilities/Enemy_change.h"

#include "battle/pools/poolManager.h"
#include "enemies/Enemies.h"
#include "enemies/Enemy.h"
#include "platform/base/Log.h"
#include "player/store/userData.h"
#include "progress/quests/Quest.h"

namespace orvanthal {

void Enemy_change::Change(std::string_view target_enemy_key, Enemy& enemy) {
    constexpr float spread = 2;
    if (enemy.isDead) return;
    const int id = json_enemy::Get_id(target_enemy_key);
    if (id < 0) return engine::Log::ErrorOnce("no enemy to change into: " + std::string(target_enemy_key));

    enemy.Leave_battle();
    const auto changed = enemy.enemies->Summon(id, Enemies::Scattered(enemy.Position(), spread));
    if (changed) changed->count_portal = enemy.count_portal;
    userData::Set_totalKillCount(userData::totalKillCount() + 1);
    Quest::Check_kill();
    poolManager::KeepEnemyObj(&enemy.GetNode(), enemy.enemy_id);
}

}  // namespace orvanthal
