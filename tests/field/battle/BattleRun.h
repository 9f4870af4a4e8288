#pragma once

#include <string>
#include <vector>

#include "app/tool/v.h"
#include "battle/Battle.h"
#include "battle/cards/Battle_cardSelect.h"
#include "battle/map/Map.h"
#include "battle/units/Unit.h"
#include "battle/units/Units.h"
#include "data/battle/json_unit.h"
#include "data/progress/json_tutorial.h"
#include "items/generators/ItemManager_generator.h"
#include "items/stats/ItemManager.h"
#include "lobby/map/Lobby_map.h"
#include "lobby/map/Lobby_map_special.h"
#include "platform/random/Random.h"
#include "platform/scene/Templates.h"
#include "player/persistence/prefs.h"
#include "player/store/userData.h"
#include "progress/results/Dialog_result.h"
#include "progress/rewards/Rewards.h"
#include "start/GameRun.h"

namespace orvanthal {

// Short cuts into and through a battle of the real game, for tests and benchmarks.
class BattleRun {
public:
    // As a new guest who is explained nothing. False when the lobby doesn't come.
    static bool EnterLobby() {
        if (!GameRun::EnterLobby()) return false;
        engine::Random::Seed(1);
        for (const auto& [topic, row] : json_tutorial::data) userData::Set_complete_tutorial(topic);
        return true;
    }

    // Up to the first draft. Stages count from 0.
    static void Begin(const std::string& map_type = "tiny", int stage_id = 0) {
        Lobby_map::selected_map_type = map_type;
        Lobby_map::Set_selected_stageId(stage_id);
        // A challenge is played on the stage that the device keeps for it.
        if (Lobby_map_special::IsChallenge())
            prefs::Set_data(map_type + "_selected_stage_id", "int", stage_id);
        Lobby_map::Begin_battle();
    }
    // The same with the draft closed, and nothing in the hand.
    static void BeginWithoutCards(const std::string& map_type = "tiny", int stage_id = 0) {
        Begin(map_type, stage_id);
        Battle_cardSelect::Hide();
        GameRun::Pass(0.5f);
    }

    // Once the battle is fought out: its field stands until the result is closed. False when it stays.
    static bool LeaveResult() {
        return GameRun::Until([] {
            if (Rewards::isShow()) Rewards::Press_close();
            if (Dialog_result::isShow()) Dialog_result::Press_close();
            return !Map::objMap;
        });
    }

    // Once the battle has begun: a plain tower of every kind can be built, as if a deck had room for all.
    static std::vector<int> LendEveryTower() {
        std::vector<int> towerIds;
        for (const auto& [towerId, row] : json_unit::data) {
            if (json_unit::type(towerId) == "lifetower") continue;
            const Record tower = ItemManager_generator::get_unit_stats(towerId, 0);
            userData::Add_myItem("unit", tower.Int("unique_id"), tower);
            const int uniqueId = Owned(towerId);
            ItemManager::unit_base_stats.Set(uniqueId, *userData::GetDefaultTowerStats(uniqueId));
            towerIds.push_back(towerId);
        }
        return towerIds;
    }

    // The unique id of the player's tower of this kind: the deck's, if it has one.
    static int Owned(int towerId) {
        for (const auto& ids :
             {userData::towerUniqueIds_currentDeck(), userData::Get_towerUniqueIdsAll_inMyItems()}) {
            for (const int uniqueId : ids) {
                if (uniqueId >= 0 && userData::Get_itemId("unit", uniqueId) == towerId) return uniqueId;
            }
        }
        throw std::runtime_error("the player has no tower " + std::to_string(towerId));
    }
    // Without card, price or a look at the ground. The first one starts the waves two seconds later.
    static Unit& Build(int towerId, engine::Vec2 place) {
        engine::Node& node = engine::Templates::Make("new/unit/" + std::to_string(towerId),
                                                     v::trIngame().Get("layout/grabbedItem"));
        node.SetScale(v::default_size);
        node.SetWorldPosition(place);
        Unit& unit = node.Add<Unit>();
        unit.Init(Owned(towerId));
        return unit;
    }
};

}  // namespace orvanthal
