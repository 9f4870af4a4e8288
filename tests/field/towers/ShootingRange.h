#pragma once

#include "battle/BattleTest.h"
#include "battle/map/Map.h"
#include "data/battle/json_unit_upgrade.h"
#include "enemies/Enemies.h"
#include "enemies/Enemy.h"
#include "items/generators/ItemManager_generator.h"
#include "items/stats/ItemManager.h"
#include "platform/drawing/Sprite.h"

namespace orvanthal {

// A battle without waves, in which towers shoot at enemies that stand still.
class ShootingRange : public BattleTest {
protected:
    static constexpr int walker = 0, flier = 3, digger = 5;
    static constexpr int wall = 10;  // a tower that does nothing
    static constexpr float plenty = 10000;
    static constexpr engine::Vec2 yard{1000, 0};  // out of the life tower's reach

    // Hits are never critical here, unless a test says so.
    static void Open() {
        BeginWithoutCards();
        Battle::isStartedWave = true;
        for (auto& [uniqueId, stats] : ItemManager::unit_base_stats) stats.Set("critical_rate", 0.f);
    }

    // With a plain tower of this kind in the deck, and a field that takes in the yard: bolts end at its edge.
    static void OpenFor(int towerId) {
        PutInDeck(towerId);
        Open();
        Map::objMap->Get<engine::Sprite>("nav/field").SetSize({1000, 100});
    }

    static int Give(const std::string& category, const Record& item) {
        userData::Add_myItem(category, item.Int("unique_id"), item);
        return item.Int("unique_id");
    }

    // Before the battle opens.
    static void PutInDeck(int towerId) {
        userData::Set_towerUniqueId_toCurrentDeck(
            2, Give("unit", ItemManager_generator::get_unit_stats(towerId, 0)));
    }
    static void Buy(Unit& unit, std::string_view upgrade, int times = 1) {
        for (int i = 0; i < times; ++i)
            unit.stats->Add_upgrade("upgrade", json_unit_upgrade::Get_id(upgrade));
    }

    // The yard has no ground: one that comes out of a stun there is put back on the map.
    static engine::Ref<Enemy> Dummy(int enemy_id, engine::Vec2 place, float hp = plenty) {
        const engine::Ref<Enemy> enemy = v::trSystem().Get<Enemies>().Spawn(enemy_id, place);
        enemy->SetEnabled(false);
        enemy->GetNode().SetWorldPosition(place);
        enemy->invincibleTime = 0;
        enemy->stats->hp = enemy->stats->hp_max = hp;
        return enemy;
    }
    // The same with its body, to which ranges and blasts are measured, at the place.
    static engine::Ref<Enemy> Body(int enemy_id, engine::Vec2 place) {
        const engine::Ref<Enemy> enemy = Dummy(enemy_id, place);
        enemy->GetNode().SetWorldPosition(place * 2 - enemy->GetNode().Get("col").WorldPosition());
        return enemy;
    }
    static float Lost(const engine::Ref<Enemy>& enemy) { return plenty - enemy->stats->hp; }
    static int Shots() { return v::trBullet().ChildCount(); }
};

}  // namespace orvanthal
