/*
 * Checks that the ways enemies find across each map keep to the trail drawn on it, and that the
 * minimap shows a walking enemy where it is. The first test makes the maps alone, without a
 * battle; the second spawns one enemy and compares its dot with its position.
 */
#include "battle/map/Map.h"

#include "battle/BattleTest.h"
#include "battle/map/Minimap.h"
#include "battle/units/Unit_overlap_checker.h"
#include "enemies/Enemies.h"
#include "enemies/Enemy.h"
#include "platform/navigation/Navigation.h"

namespace orvanthal {
namespace {

// How far the way from a gate strays from the worn path, where it leads over the lawn: paving has none.
float farthestFromTrail(engine::Vec2 gate) {
    float farthest = 0;
    engine::Vec2 at = gate;
    for (const engine::Vec2 corner : engine::Navigation::FindPath(gate, Map::pos_base()).corners) {
        // Samples the way every 2 units. The loop ends on exact equality, so each walk has to land
        // on its corner.
        for (; at != corner; at = engine::MoveTowards(at, corner, 2)) {
            if (!Unit_overlap_checker::IsFreeCell(at)) continue;
            // Stays at 1000 on a map whose trail has no steps, which fails the test rather than
            // passing it.
            float nearest = 1000;
            for (const engine::Node* step : Map::objMap->Get("ground/trail").Children())
                nearest = std::min(nearest, at.Distance(step->WorldPosition()));
            farthest = std::max(farthest, nearest);
        }
    }
    return farthest;
}

}  // namespace

TEST_F(BattleTest, EnemiesWalkOnTheWornPathsOfEveryMap) {
    constexpr float halfWidth = 6;
    for (const auto& [type, count] : {std::pair{"tiny", 15}, {"boss", 5}, {"infinite", 1}}) {
        for (int id = 0; id < count; ++id) {
            Map::Make_bg(type, id);
            Map::Make_lifetower(userData::selected_lifeTowerId());
            for (const auto& gate : Map::spawnPoints)
                EXPECT_LT(farthestFromTrail(gate->WorldPosition()), halfWidth) << type << " " << id;
            Map::End();
        }
    }
}

TEST_F(BattleTest, TheMinimapFollowsAnEnemyOnItsWay) {
    BeginWithoutCards();
    const auto enemy = v::trSystem().Get<Enemies>().Spawn(0, Map::spawnPoints.front()->WorldPosition());
    // The newest dot is the last child, so it is fetched right after the spawn.
    const engine::Node& dot = *Minimap::tr().Children().back();
    for (int i = 0; i < 3; ++i) {
        const engine::Vec2 before = enemy->Position();
        GameRun::Pass(2);
        EXPECT_GT(before.Distance(enemy->Position()), 10);
        // One scale serves both axes, so the minimap has to keep the proportions of the field.
        const float scale = Minimap::tr().Size().x / Map::field().Width();
        EXPECT_LT(dot.AnchoredPosition().Distance(enemy->Position() * scale), 1);
    }
}

}  // namespace orvanthal
