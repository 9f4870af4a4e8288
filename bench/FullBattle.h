#pragma once

#include <stdexcept>
#include <vector>

#include "battle/BattleRun.h"
#include "enemies/Enemies.h"
#include "enemies/Enemy.h"
#include "platform/time/Clock.h"
#include "progress/quests/Quest.h"

namespace bench {

// The real battle at its fullest, at three times the speed and with bars and numbers on: two lanes of enemies
// between 60 towers of all kinds. Whoever falls or gets through is replaced, and all kill quests count.
class FullBattle {
public:
    static constexpr float frame = GameRun::frame;

    explicit FullBattle(size_t enemyCount) : wanted(enemyCount) {
        orvanthal::BattleRun::BeginWithoutCards("infinite");
        orvanthal::BattleRun::LendEveryTower();
        BuildTowers();
        orvanthal::Battle::Set_speed(3);
        for (int warming = 0; warming < 180; ++warming) Step();
    }

    void Step() {
        using orvanthal::Enemies;
        Enemies& enemies = orvanthal::v::trSystem().Get<Enemies>();
        if (++frames % 10 == 0) {
            ReopenQuests();
            for (const auto& enemy : Enemies::Get_enemiesAll()) {
                if (enemy && enemy->Position().y < -90) enemy->Die();
            }
        }
        while (enemies.active_enemies.size() < wanted) {
            const engine::Vec2 place{engine::Random::Whole(0, 2) == 0 ? -25.f : 25.f,
                                     engine::Random::Between(-60, 110)};
            enemies.Spawn(engine::Random::Whole(0, 5), place, 0, toughness);
        }
        engine::Loop::Step(frame);
        if (!orvanthal::states::isIngamePlay) throw std::logic_error("the battle has ended");
    }

private:
    // Each column runs the length of the lanes. Mines lie where nobody comes: they last, and keep looking.
    static void BuildTowers() {
        const struct {
            float x;
            std::vector<int> towerIds;
        } columns[] = {
            {-75, {17, 30, 14, 30, 17}},
            {-50, {0, 7, 8, 1, 3, 9, 11, 28, 0, 7}},
            {-30, {6, 23, 12, 16, 6}},
            {-10, {8, 4, 19, 0, 29, 5, 26, 3, 9, 1}},
            {10, {7, 28, 11, 8, 4, 0, 29, 19, 3, 26}},
            {30, {24, 12, 6, 23, 24}},
            {50, {9, 1, 0, 17, 7, 30, 8, 11, 13, 10}},
            {75, {2, 33, 20, 25, 18}},
        };
        for (const auto& [x, towerIds] : columns) {
            const float gap = 200 / static_cast<float>(towerIds.size());
            float y = -100 + gap / 2;
            for (const int towerId : towerIds) {
                orvanthal::BattleRun::Build(towerId, {x, y});
                y += gap;
            }
        }
    }

    // A finished quest costs less than one that still counts.
    static void ReopenQuests() {
        using orvanthal::userData;
        for (const int id : orvanthal::json_quest::ids_kill) userData::SetQuest_reset(id);
        for (const int id : orvanthal::json_pass_quest::ids_kill)
            userData::SetValue(userData::Key_stateSeasonPassDailyMission(id), 0);
        for (const int id : orvanthal::json_routineEvent_quest::ids_kill)
            userData::SetValue(userData::Key_stateRoutineEventDailyMission(id), 0);
    }

    static constexpr float toughness = 15;

    size_t wanted;
    int frames = 0;
};

}  // namespace bench
