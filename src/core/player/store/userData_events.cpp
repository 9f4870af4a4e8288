// The part of userData that counts what the player did, and keeps the states of quests, passes and offers.

#include <algorithm>

#include "app/state/states.h"
#include "data/progress/json_pass_quest.h"
#include "data/progress/json_routineEvent_quest.h"
#include "player/clock/TimeManager_stamp.h"
#include "player/clock/userData_ingame.h"
#include "player/persistence/SaveBatch.h"
#include "player/store/userData.h"
#include "player/store/userData_playerStats.h"
#include "player/store/userData_quest.h"

namespace orvanthal {
namespace {

// These keys live in data_isNews, which holds sets of claimed days and levels next to the marks of
// new items.
const char* const packageDays = "REWARDED_DAYS_PACKAGE_2";
const char* const purchaseDays = "REWARDED_DAYS_EVENTPURCHASE";

// A stat that is stored exactly as its key is written.
int directStat(std::string_view key, int otherwise) {
    // The lookup neither changes the key nor adds a missing entry, so the writer must use the same
    // spelling, upper and lower case included.
    const int* value = userData::data_player_stats.Find(key);
    return value ? *value : otherwise;
}

std::string withId(const char* key, int id) { return key + std::to_string(id); }
std::string withName(const char* key, std::string_view name) { return key + std::string(name); }

// For a missing key the caller gets a shared empty set that is not part of data_isNews, so
// anything inserted into it is lost. The Add methods go through data_isNews[...] for that reason.
// Do not keep the reference: the next call for another missing key returns the same set.
std::set<int>& markedIds(std::string_view key) {
    if (std::set<int>* ids = userData::data_isNews.Find(key)) return *ids;
    static std::set<int> none;
    // A caller may have put something into the shared set through an earlier reference. Clearing
    // it keeps that from showing up under another key.
    none.clear();
    return none;
}

// The states of the quests of the pass or the event. Every enemy that dies asks for some of them, so their
// keys are spelled only once.
class MissionStates {
public:
    // The pointer is kept and the text is not copied, so it has to outlive the object. The string
    // literals used below do.
    explicit MissionStates(const char* keyStart) : keyStart(keyStart) {}

    // The direct lookup answers the frequent case cheaply. Only a state that is not found under
    // the exact key takes the way through GetValue.
    int Get(int id) {
        const int* state = userData::data_player_stats.Find(Key(id));
        return state ? *state : userData::GetValue(Key(id));
    }
    void Increase(int id) {
        // Starting from Get carries over a state that only GetValue could find: a 4 found that way
        // is stored as 5 under the lower-case key.
        const int next = Get(id) + 1;
        userData::data_player_stats.Set(Key(id), next);
        // During play the new count stays in memory, since saving at every defeated enemy would be
        // far too often. It depends on a later save. Outside of play it is saved at once.
        if (!states::isIngamePlay) userData::Save_process();
    }

private:
    // The text is built the first time an id is asked for and looked up after that. The cache
    // holds one entry for each id asked for and is never emptied.
    const std::string& Key(int id) {
        const std::string* key = keys.Find(id);
        return key ? *key : keys.Set(id, withId(keyStart, id));
    }

    const char* keyStart;  // in lower case, as stats are kept
    engine::IdMap<std::string> keys;
};

// Each kind of mission has its own object, because the cache is keyed by id alone. Quest 3 is
// "state_seasonpass_daily_mission_3" in one and "state_routineevent_daily_mission_3" in the other.
MissionStates passMissions{"state_seasonpass_daily_mission_"};
MissionStates eventMissions{"state_routineevent_daily_mission_"};

}  // namespace

// ---- Counters

int userData::playtime() {
    // The player's stat wins as soon as it is above zero. With a stat of 0 and 3600 counted on the
    // device, the answer is 3600.
    const int seconds = GetValue("playtime");
    return seconds > 0 ? seconds : DeviceCount("playtime");
}

void userData::Increase_count_nickname_changed() {
    SetValue("count_nicknameChanged", GetValue("count_nicknameChanged") + 1);
}

// ---- Progress

int userData::Get_record(std::string_view mapType) { return GetValue(withName("record_", mapType)); }
void userData::Set_record(std::string_view mapType, int value) {
    SetValue(withName("record_", mapType), value);
}

int userData::Get_cleared_stage_id(std::string_view mapKey) {
    // A map without an entry gives -1 and not 0, so that a stage with the id 0 can still count as
    // cleared.
    return directStat(withName("cleared_stage_id_", mapKey), -1);
}

void userData::Set_cleared_stage_id(std::string_view mapKey, int stageId) {
    SetValue(withName("cleared_stage_id_", mapKey), stageId);
}

int userData::Get_count_magicstone_slot_levelup(std::string_view attribute) {
    return GetValue(withName("count_magicstone_slot_levelup_", attribute));
}

void userData::Set_count_magicstone_slot_levelup(std::string_view attribute, int value) {
    SetValue(withName("count_magicstone_slot_levelup_", attribute), value);
}

// A level found under the new name is returned at once. Otherwise a level under the old name is
// moved over: "enemy_hp_reduce" at 3, asked for as "hpdown_enhance", returns 3, is stored under
// the new name and loses its old entry. With neither present the level is 0 and nothing is
// written.
int userData::Get_enhance_level(std::string_view key) {
    if (const int* level = data_enhance.Find(key)) return *level;
    // Two enhancements had other names once.
    const char* oldKey = key == "enemyslow_enhance" ? "enemy_speed_reduce"
                         : key == "hpdown_enhance"  ? "enemy_hp_reduce"
                                                    : nullptr;
    const int* found = oldKey ? data_enhance.Find(oldKey) : nullptr;
    if (!found) return 0;
    // The level is copied first because found points into data_enhance, and the erase below would
    // leave it dangling.
    const int level = *found;
    data_enhance.Erase(oldKey);
    data_enhance.Set(key, level);
    // Saving here makes the move last, so later reads end at the first lookup.
    Save_process();
    return level;
}

void userData::Increase_enhance(std::string_view key) {
    ++data_enhance[key];
    Save_process();
}

void userData::Reset_enhance() {
    // Entries under the old names go too, so Get_enhance_level has nothing left to move over
    // afterwards.
    data_enhance.Clear();
    Save_process();
}

bool userData::isTutorial_complete(int topicId) {
    const Ids& topics = completed_tutorial_topics;
    return std::find(topics.begin(), topics.end(), topicId) != topics.end();
}

void userData::Set_complete_tutorial(int topicId) {
    // The check keeps each topic in the list once, however often it is completed. Nothing is saved
    // here.
    if (!isTutorial_complete(topicId)) completed_tutorial_topics.push_back(topicId);
}

// ---- Shop

int userData::leftCount_resetDailyShop() {
    const char* const key = "CHARGELEFT_RESET_DAILY_SHOP";
    // The starting count of 2 is written only if neither spelling of the key is present, so it
    // does not replace a count that is already there.
    if (!IsKey("chargeleft_reset_daily_shop") && !IsKey(key)) data_player_stats.Set(key, 2);
    return GetValue(key);
}

void userData::Set_leftCount_resetDailyShop(int value) { SetValue("CHARGELEFT_RESET_DAILY_SHOP", value); }

void userData::Increase_rewardedCount_shopItem4() {
    SetValue("process_id_shopitem4", Get_rewardedCount_shopItem4() + 1);
}

int userData::Get_usageCount_slotLevelup_package_daily() {
    return directStat("USAGE_COUNT_SLOTLEVELUP_PACKAGE_DAILY", 0);
}

void userData::Increase_usageCount_slotLevelup_package_daily() {
    ++data_player_stats["USAGE_COUNT_SLOTLEVELUP_PACKAGE_DAILY"];
    Save_process();
}

void userData::Reset_usageCount_slotLevelup_package_daily() {
    // Erasing serves as setting the count to zero, since the getter answers 0 for a missing key.
    data_player_stats.Erase("USAGE_COUNT_SLOTLEVELUP_PACKAGE_DAILY");
    Save_process();
}

int userData::GetCount_purchased_item(int itemId) {
    return data_player_stats[withId("count_purchased_item_", itemId)];
}

void userData::SetCount_purchased_item(int itemId, int count) {
    // This changes memory only, unlike the daily package count above, which saves with each
    // increase. The caller has to see to the save.
    data_player_stats.Set(withId("count_purchased_item_", itemId), count);
}

// An index past the end gives an empty text, so callers can ask for a place that is not filled.
// The index must not be negative: it would pass the test, turn into a huge size_t and make at()
// throw.
std::string userData::Get_conditionShopKey(int index) {
    return index < static_cast<int>(conditionShopKeys.size())
               ? conditionShopKeys.at(static_cast<size_t>(index))
               : "";
}

void userData::Add_conditionShopKey(const std::string& key) {
    const auto& known = conditionShopKeys;
    // A key enters the list once, but the stamp below is renewed even for a known key. The list
    // has to be changed before that call, because the call also does the saving.
    if (std::find(known.begin(), known.end(), key) == known.end()) conditionShopKeys.push_back(key);
    TimeManager_stamp::Check(key, 0);  // an offer that opens again begins anew; saves both
}

bool userData::Remove_conditionShopKey(const std::string& key) {
    // An unknown key ends here: no stamp is touched, nothing is saved, and the caller learns from
    // false that there was no such offer.
    if (std::erase(conditionShopKeys, key) == 0) return false;
    TimeManager_stamp::Finish(key);  // saves both
    return true;
}

// ---- Season pass, routine event, chain package

std::string userData::Key_stateSeasonPassDailyMission(int questId) {
    return withId("STATE_SEASONPASS_DAILY_MISSION_", questId);
}
int userData::GetState_seasonPassDailyMission(int questId) { return passMissions.Get(questId); }
void userData::IncreaseState_seasonPassDailyMission(int questId) { passMissions.Increase(questId); }
void userData::CompleteState_seasonPassDailyMission(int questId) {
    // The value -1 marks a completed quest and cannot be confused with progress, which counts
    // upwards from 0.
    SetValue(Key_stateSeasonPassDailyMission(questId), -1);
}
void userData::ClearStates_seasonPassDailyMission() {
    SaveBatch batch;
    // The ids come from the quest table, so a state whose quest is no longer in the table is left
    // alone.
    for (const auto& [id, quest] : json_pass_quest::data) ClearValue(Key_stateSeasonPassDailyMission(id));
}

std::string userData::Key_stateRoutineEventDailyMission(int questId) {
    return withId("STATE_ROUTINEEVENT_DAILY_MISSION_", questId);
}
int userData::GetState_routineEventDailyMission(int questId) { return eventMissions.Get(questId); }
void userData::IncreaseState_routineEventDailyMission(int questId) { eventMissions.Increase(questId); }
void userData::SetComplete_routineEventDailyMission(int questId) {
    SetValue(Key_stateRoutineEventDailyMission(questId), -1);
}
void userData::ClearStates_routineEventDailyMission() {
    SaveBatch batch;
    for (const auto& [id, quest] : json_routineEvent_quest::data)
        ClearValue(Key_stateRoutineEventDailyMission(id));
}

// The rounds answer -1 while none has been set. Their setters write straight to data_player_stats
// under the same exact key and do not save.
int userData::seasonpass_round_current() { return directStat("SEASON_ROUND_CURRENT", -1); }
void userData::Set_seasonpass_round_current(int round) {
    data_player_stats.Set("SEASON_ROUND_CURRENT", round);
}
int userData::routineEvent_round_current() { return directStat("ROUTINEEVENT_ROUND_CURRENT", -1); }
void userData::Set_routineEvent_round_current(int round) {
    data_player_stats.Set("ROUTINEEVENT_ROUND_CURRENT", round);
}
// The year is kept separately for each round, so setting it for a new round leaves the earlier
// ones as they were.
int userData::routineEvent_year(int round) { return directStat(withId("ROUTINEEVENT_YEAR_", round), -1); }
void userData::Set_routineEvent_year(int round, int year) {
    data_player_stats.Set(withId("ROUTINEEVENT_YEAR_", round), year);
}
// The state starts at 0 when nothing is stored, whereas the round below starts at -1.
int userData::chainPackage_state_id() { return directStat("CHAINPACKAGE_STATE_ID", 0); }
void userData::Set_chainPackage_state_id(int id) { data_player_stats.Set("CHAINPACKAGE_STATE_ID", id); }
int userData::chainPackage_round_current() { return directStat("CHAINPACKAGE_ROUND_CURRENT", -1); }
void userData::Set_chainPackage_round_current(int round) {
    data_player_stats.Set("CHAINPACKAGE_ROUND_CURRENT", round);
}

// This hands out the stored set itself, unlike markedIds, so inserting into it changes
// data_isNews. Add_rewardedLevel relies on that. Neither of them saves.
std::set<int>& userData::Get_rewardedIds_seasonPass(int track) {
    return data_isNews[withId("REWARDED_SEASONPASS_", track)];
}

void userData::Add_rewardedLevel(int track, int levelId) {
    Get_rewardedIds_seasonPass(track).insert(levelId);
}

void userData::Clear_rewardedIds_seasonPass() {
    // The tracks are 0, 1 and 2. Another track would need this bound raised, or its claimed levels
    // would survive the clearing.
    for (int track = 0; track < 3; ++track) data_isNews.Erase(withId("REWARDED_SEASONPASS_", track));
    Save_process();
}

int userData::Get_rewardedCount_routineEvent(int id) {
    // An id stands in the list once for each reward taken, so the count is the number of its
    // occurrences: in 4, 7, 4 the id 4 counts 2.
    return static_cast<int>(std::count(data_routine_event.begin(), data_routine_event.end(), id));
}

// ---- Marks of new items

std::string userData::Get_isNewKey(std::string_view itemType, std::string_view inventory) {
    return withName("is_new_", itemType) + (inventory == "temp" ? "_temp" : "");
}

bool userData::IsNew(std::string_view itemType, std::string_view inventory) {
    return !Get_isNewIds(itemType, inventory).empty();
}

// When nothing is marked, this is the shared empty set of markedIds. Read or erase through it, but
// add marks with Add_isNew.
std::set<int>& userData::Get_isNewIds(std::string_view itemType, std::string_view inventory) {
    return markedIds(Get_isNewKey(itemType, inventory));
}

void userData::Add_isNew(std::string_view itemType, int id, std::string_view inventory) {
    // The set is created with its first mark, and a repeated id changes nothing. The mark is not
    // saved here.
    data_isNews[Get_isNewKey(itemType, inventory)].insert(id);
}

void userData::Clear_isNew(std::string_view itemType, std::string_view inventory) {
    data_isNews.Erase(Get_isNewKey(itemType, inventory));
}

// ---- Days already claimed

std::set<int>& userData::Get_rewardedDays_package_2() { return markedIds(packageDays); }

// A claimed day is saved at once, so that it is still known as claimed after a restart.
void userData::Add_rewardedDays_package_2(int day) {
    data_isNews[packageDays].insert(day);
    Save_process();
}

void userData::RemoveAll_rewardedDays_package_2() {
    data_isNews.Erase(packageDays);
    Save_process();
}

std::set<int>& userData::Get_rewardedDays_eventPurchase() { return markedIds(purchaseDays); }

void userData::Add_rewardedDay_eventPurchase(int day) {
    data_isNews[purchaseDays].insert(day);
    Save_process();
}

void userData::Remove_rewardedDay_eventPurchase(int day) {
    // Find is used so that removing a day does not create an empty set. The save that follows
    // happens whether or not the day was there.
    if (std::set<int>* days = data_isNews.Find(purchaseDays)) days->erase(day);
    Save_process();
}

void userData::RemoveAll_rewardedDays_eventPurchase() {
    // Erase tells whether there was a set at all, and without one the save is spared.
    if (data_isNews.Erase(purchaseDays)) Save_process();
}

// The whole set is replaced, so days claimed before are gone and 6 is the only entry left. This is
// not saved here, unlike the additions and removals above.
void userData::SetFinish_rewardedDays_eventPurchase() { data_isNews.Set(purchaseDays, {6}); }

// ---- Flags

bool userData::is_reported_feedback() { return IsKey("IS_REPORTED_FEEDBACK"); }
void userData::Set_is_reported_feedback() { data_player_stats.Add("IS_REPORTED_FEEDBACK", 1); }
// The settings from here on belong to userData_ingame and userData_playerStats. These methods only
// pass them through, so a change of their rules belongs there.
bool userData::isSelectionMulti() { return userData_ingame::isSelectionMulti(); }
void userData::Set_isSelectionMulti(bool isOn) { userData_ingame::Set_isSelectionMulti(isOn); }
bool userData::isMoveShortTouch() { return userData_ingame::isMoveShortTouch(); }
void userData::Set_isMoveShortTouch(bool isOn) { userData_ingame::Set_isMoveShortTouch(isOn); }
float userData::version_current() { return userData_playerStats::version_current(); }
void userData::Set_version_current(float version) { userData_playerStats::Set_version_current(version); }

// ---- Quests

int userData::GetQuest_state(int id) { return userData_quest::Get_state(id); }
void userData::SetQuest_state(int id, int state) { userData_quest::Set_state(id, state); }
void userData::SetQuest_increase(int id) { userData_quest::Increase_state(id); }
void userData::SetQuest_reset(int id) { userData_quest::Reset_state(id); }
void userData::SetQuest_complete(int id) { userData_quest::Set_Complete(id); }
int userData::GetQuest_state_dailyMission() { return userData_quest::Get_state_dailyMission(); }
void userData::IncreaseQuest_state_dailyMission() { userData_quest::Increase_state_dailyMission(); }
void userData::ResetQuest_dailyMission() { userData_quest::Reset_dailyMission(); }
bool userData::Is_rewarded_dailyMission(int id) { return userData_quest::Is_rewarded_dailyMission(id); }
// The result is handed on unchanged from userData_quest, as it is for the weekly mission below.
bool userData::Set_isRewarded_dailyMission(int id) { return userData_quest::Set_isRewarded_dailyMission(id); }
int userData::GetQuest_state_weeklyMission() { return userData_quest::Get_state_weeklyMission(); }
void userData::IncreaseQuest_state_weeklyMission() { userData_quest::Increase_state_weeklyMission(); }
void userData::ResetQuest_weeklyMission() { userData_quest::Reset_weeklyMission(); }
bool userData::Is_rewarded_weeklyMission(int id) { return userData_quest::Is_rewarded_weeklyMission(id); }
bool userData::Set_isRewarded_weeklyMission(int id) {
    return userData_quest::Set_isRewarded_weeklyMission(id);
}

}  // namespace orvanthal
