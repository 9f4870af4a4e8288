#pragma once

// Takes what waits for a player who neither pays nor watches adverts: the rewards of quests, the free track
// of the season pass, the free steps of the ladders, and what the festival sells for its own currency.
class Gifts {
public:
    static void TakeAll();

private:
    static void TakeQuests();
    static void TakeSeasonPass();
    static void TakeFreeSteps();
    static void TakeFestival();
    static void BuyAtFestival(int offer);
};
