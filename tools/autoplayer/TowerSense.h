#pragma once

#include "platform/base/Vec2.h"
#include "player/store/Record.h"

namespace orvanthal {
class Unit;
}

// What an experienced player expects of a tower: rough numbers, for choosing between towers.
struct TowerSense {
    // With the stats that it begins a battle with, or those that it has by now.
    static TowerSense Of(int towerId, const orvanthal::Record& stats);
    static TowerSense Of(const orvanthal::Unit& unit);
    // With one more upgrade.
    static TowerSense Upgraded(const orvanthal::Unit& unit, int upgradeId);

    // Each tower point is harder to get than the one before it, so dear things must be worth more.
    static float Effort(int price) { return 0.5f + static_cast<float>(price * (price + 1)) / 2; }

    // Whether a tower at `place` that looks in a direction gets at somebody who stands there.
    bool Reaches(engine::Vec2 place, engine::Vec2 direction, engine::Vec2 point) const;

    // As it compares with lasting towers while a battle goes on for so long: one blast is worth most at the
    // end.
    TowerSense Until(float secondsLeft) const;

    float damage = 0;  // a second, in a usual crowd; of the whole blast where it goes off once
    float reach = 0;
    float slow = 0;        // share of their pace that enemies lose
    float income = 0;      // experience towards tower points, a second
    float boost = 0;       // share by which it strengthens those beside it
    float halfWidth = 0;   // of the strip before it, for those that reach only that far aside
    bool reveals = false;  // those that hide
    bool isOnce = false;
};
