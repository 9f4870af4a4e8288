/*
 * Opens once, waits until somebody who may still travel is in its area, then sends up to
 * bullet_count of them to random spawn points and has to open anew for the next round.
 */
#include "towers/area/Unit_tower_portal.h"

#include <ranges>

#include "app/sound/Sound.h"
#include "battle/fx/Effects.h"
#include "battle/map/Map.h"
#include "enemies/Enemy.h"
#include "platform/animation/Animator.h"
#include "platform/physics/CircleCollider.h"

namespace orvanthal {
namespace {

constexpr int mostTrips = 5;  // of one enemy, or a battle could go on for ever

}  // namespace

void Unit_tower_portal::Set_up() { area = GetNode().Get<engine::CircleCollider>("col_hit"); }

bool Unit_tower_portal::Attack() {
    if (!isOpen) anim->Play("open");
    isOpen = true;
    Targets::List enemies = Attackable(area->Overlapping(Targets::Bodies()));
    // Filtering comes before the cap of bullet_count, so enemies who can't travel take up no
    // places. One with four trips may go once more.
    std::erase_if(enemies, [this](const auto& enemy) {
        return enemy->count_portal >= mostTrips || !unit->IsAbleToTeleport(enemy.Get());
    });
    if (enemies.empty()) return false;
    isOpen = false;
    Play_shoot();
    Sound::Playsfx("shoot_portal");
    for (const auto& enemy : enemies | std::views::take(stats().bullet_count())) Teleport(*enemy);
    return true;
}

void Unit_tower_portal::Teleport(Enemy& enemy) {
    constexpr float effectSeconds = 2;
    constexpr float toughening = 1.1f;
    ++enemy.count_portal;
    Effects::Show("new/fx/fx_enemy_portal_in", enemy.Position(), effectSeconds);
    // The agent is paused before the jump, and synced and given a new path after it.
    enemy.Pause_agent();
    enemy.GetNode().SetWorldPosition(Map::spawnPoint_random());
    Effects::Show("new/fx/fx_enemy_portal_out", enemy.Position(), effectSeconds);

    // The maximum rises first so that the healing fills it: 100 becomes 110, then 121 on the
    // second trip.
    enemy.stats->hp_max *= toughening;
    enemy.stats->hp = enemy.stats->hp_max;
    enemy.SetUI_hp();
    enemy.Set_syncAgent();
    enemy.NewPath();
}

}  // namespace orvanthal
