#pragma once

// Spends the gems on boxes, as most players do: one of each kind a day, for their quests, and what is left
// beyond tomorrow's on towers.
class Shopping {
public:
    static void BuyForToday();
    static void SpendTheRest();

private:
    static void Buy(int shopId);  // if the gems reach
};
