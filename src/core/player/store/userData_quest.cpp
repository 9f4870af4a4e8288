#include "player/store/userData_quest.h"

#include <string>

#include "player/store/userData.h"

namespace orvanthal {
namespace {

// The missions of a day and of a week are stored in the same way under keys of their own.
struct Missions {
    const char* state;
    const char* rewarded;

    std::string Reward(int id) const { return rewarded + std::to_string(id); }
    int State() const {
        const int* value = userData::data_player_stats.Find(state);
        return value ? *value : 0;
    }
    void Increase() const { ++userData::data_player_stats[state]; }
    bool IsRewarded(int id) const { return userData::data_player_stats.Contains(Reward(id)); }
    bool SetRewarded(int id) const { return userData::data_player_stats.Add(Reward(id), 1); }
    void Reset() const {
        userData::data_player_stats.Erase(state);
        for (int id = 0; id < 3; ++id) userData::data_player_stats.Erase(Reward(id));
    }
};

constexpr Missions daily{"STATE_QUEST_DAILY_MISSION", "IS_REWARDED_QUEST_DAILY_MISSION_"};
constexpr Missions weekly{"STATE_QUEST_WEEKLY_MISSION", "IS_REWARDED_QUEST_WEEKLY_MISSION_"};

}  // namespace

int userData_quest::Get_state(int id) {
    const int* state = userData::data_quest.Find(id);
    return state ? *state : 0;
}
void userData_quest::Set_state(int id, int state) { userData::data_quest.Set(id, state); }
void userData_quest::Increase_state(int id) { ++userData::data_quest[id]; }
void userData_quest::Reset_state(int id) { Set_state(id, 0); }
void userData_quest::Set_Complete(int id) { Set_state(id, -1); }

int userData_quest::Get_state_dailyMission() { return daily.State(); }
void userData_quest::Increase_state_dailyMission() { daily.Increase(); }
bool userData_quest::Is_rewarded_dailyMission(int id) { return daily.IsRewarded(id); }
bool userData_quest::Set_isRewarded_dailyMission(int id) { return daily.SetRewarded(id); }
void userData_quest::Reset_dailyMission() { daily.Reset(); }
int userData_quest::Get_state_weeklyMission() { return weekly.State(); }
void userData_quest::Increase_state_weeklyMission() { weekly.Increase(); }
bool userData_quest::Is_rewarded_weeklyMission(int id) { return weekly.IsRewarded(id); }
bool userData_quest::Set_isRewarded_weeklyMission(int id) { return weekly.SetRewarded(id); }
void userData_quest::Reset_weeklyMission() { weekly.Reset(); }

}  // namespace orvanthal
