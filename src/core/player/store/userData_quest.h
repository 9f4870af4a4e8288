#pragma once

namespace orvanthal {

// How far quests and missions have come. A quest counts up from 0 and is -1 once its reward was taken.
// Nothing here queues a save.
class userData_quest {
public:
    static int Get_state(int id);
    static void Set_state(int id, int state);
    static void Increase_state(int id);
    static void Reset_state(int id);
    static void Set_Complete(int id);

    // Quests completed since the last reset, and the three rewards for them.
    static int Get_state_dailyMission();
    static void Increase_state_dailyMission();
    static bool Is_rewarded_dailyMission(int id);
    static bool Set_isRewarded_dailyMission(int id);  // true when it wasn't claimed yet: pay only then
    static void Reset_dailyMission();
    static int Get_state_weeklyMission();
    static void Increase_state_weeklyMission();
    static bool Is_rewarded_weeklyMission(int id);
    static bool Set_isRewarded_weeklyMission(int id);
    static void Reset_weeklyMission();

    // --- Nothing in the game calls these. ---
    static void Progress(int id) { Increase_state(id); }
    static void GetReward(int id) { Reset_state(id); }
    static bool isReward(int /*id*/) { return false; }
};

}  // namespace orvanthal
