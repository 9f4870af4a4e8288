#pragma once

#include <algorithm>
#include <limits>
#include <set>

#include "battle/Battle.h"
#include "enemies/Enemies.h"
#include "enemies/Enemy.h"
#include "platform/scene/Component.h"
#include "platform/time/Clock.h"

// Watches a battle and tells how it ends, in place of the game, which would pay the player for it: so the
// same player can fight any number of battles.
class Judge final : public engine::Component {
public:
    enum class Verdict { Open, Won, Lost };

    void update() override {
        orvanthal::Battle::isFinish = true;  // the game takes it for ended, and ends it no more
        if (verdict != Verdict::Open) return;
        const auto* enemies = GetNode().Find<orvanthal::Enemies>();
        if (!enemies || !enemies->isWave) return;
        CountPoints();
        wave = enemies->wave_id + 1;
        count = static_cast<int>(enemies->active_enemies.size());
        const bool hasWinnerFallen =
            std::ranges::any_of(winners, [&](int id) { return !enemies->active_enemies.contains(id); });
        for (const auto& [id, enemy] : enemies->active_enemies) {
            if (!enemy || enemy->isDead) continue;
            if (enemy->WinsTheStage()) winners.insert(id);
            closest = std::min(closest, enemy->distanceToBase());
            if (!enemy->isClosed()) continue;
            verdict = Verdict::Lost;
            killer = enemy->enemy_id;
        }
        const bool isCleared = orvanthal::Enemies::count() == 0 && enemies->HaveAllCome();
        if (verdict == Verdict::Open && (isCleared || hasWinnerFallen)) verdict = Verdict::Won;
    }

    Verdict verdict = Verdict::Open;
    float closest = std::numeric_limits<float>::max();  // that an enemy came to the life tower
    int wave = 0;
    int count = 0;    // of the enemies on the field
    int killer = -1;  // the enemy that reached it
    int earned = 0;   // tower points, in the first minute

private:
    void CountPoints() {
        constexpr float firstMinute = 60;
        seconds += engine::Clock::Delta();
        if (seconds < firstMinute) earned += std::max(0, orvanthal::Battle::tower_point - points);
        points = orvanthal::Battle::tower_point;
    }

    float seconds = 0;                            // since the first wave came
    int points = orvanthal::Battle::tower_point;  // when last looked at
    std::set<int> winners;                        // enemies whose fall wins, by unique id
};
