#pragma once

#include <stdexcept>

#include "battle/BattleRun.h"
#include "enemies/Enemies.h"
#include "enemies/Enemy.h"
#include "platform/time/Clock.h"
#include "progress/quests/Quest.h"

namespace bench {

// The real battle at its fullest, at three times the speed and with bars and numbers on: two lanes of enemies
// between 60 towers that all shoot. Whoever falls or gets through is replaced, and all kill quests count.
class FullBattle {
public:
    static constexpr float frame = GameRun::frame;

    explicit FullBattle(size_t enemyCount) : wanted(enemyCount) {
        using orvanthal::BattleRun;
        BattleRun::BeginWithoutCards("infinite");
        constexpr int kinds[] = {0, 7, 8};
        int built = 0;
        for (const float x : {-70.f, -50.f, -10.f, 10.f, 50.f, 70.f}) {
            for (float y = -90; y <= 90; y += 20) BattleRun::Build(kinds[built++ % 3], {x, y});
        }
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
