#pragma once

// Spends the gems on boxes, as most players do: one of each kind a day, for their quests, and all else on
// towers.
class Shopping {
public:
    static void BuyForToday();
    static void SpendTheRest();

private:
    static bool Buy(int shopId);  // false: too few gems
};
