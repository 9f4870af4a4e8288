/*
 * Declares the one place where the game keeps and asks for the player's state, all of it static,
 * so that any code can reach it without an object. Counters and progress are thin wrappers around
 * GetValue and SetValue, which share one map of whole numbers and usually queue a save. Device
 * settings and account details are texts in maps of their own, outside the PerPlayer fields, and
 * last only when their own save is called. Owned items are found by category and unique id.
 * Whether a setter queues a save differs from group to group, so check this before relying on it.
 */
#pragma once

#include <set>
#include <string>
#include <string_view>
#include <vector>

#include "app/state/PerPlayer.h"
#include "app/tool/DateTime.h"
#include "platform/base/OrderedMap.h"
#include "platform/tasks/Task.h"
#include "player/store/Record.h"

namespace engine {
// A forward declaration is enough here, since Set_account takes the user by reference only.
struct AuthUser;
}

namespace orvanthal {

using Item_record = Record;  // an owned item: "type", "id", "unique_id", and what its kind has

// Everything that belongs to the player, in memory for the whole run: stats, items, decks, time stamps,
// quests, and the settings of this device. Changed in place from everywhere. Operations that change a stat
// queue its save themselves unless they say otherwise; after a change in place call Save_process or
// Save_items. Several changes in one go belong in a SaveBatch, so that they are written once.
class userData {
public:
    using Ids = std::vector<int>;
    using Items = engine::IdMap<Item_record>;  // by unique id
    using ItemsByCategory =
        engine::OrderedMap<Items>;  // "unit", "lifetower", "artifact", "part", "magicstone"
    using Decks = engine::OrderedMap<engine::IdMap<Ids>>;  // by type and deck id: slots, -1 for an empty one
    using Collection = engine::OrderedMap<engine::IdMap<int>>;

    // Saved with the game as "process".
    static PerPlayer<std::vector<std::string>> conditionShopKeys;
    // Sets, so marking the same id twice leaves one mark.
    static PerPlayer<engine::OrderedMap<std::set<int>>> data_isNews;
    // A list and not a set: Add_rewardedId_routineEvent appends without looking, so an id that is
    // added twice stands here twice.
    static PerPlayer<Ids> data_routine_event;
    // Go through GetValue and SetValue: writing here directly skips both the change to lower case
    // and the queued save.
    static PerPlayer<engine::OrderedMap<int>> data_player_stats;
    static PerPlayer<Decks> data_decks;
    static PerPlayer<engine::OrderedMap<int>> data_enhance;
    static PerPlayer<engine::OrderedMap<std::string>> data_timeStamps;
    static PerPlayer<engine::IdMap<int>> data_quest;
    static PerPlayer<Ids> completed_tutorial_topics;
    static PerPlayer<std::vector<Record>> data_post;
    static PerPlayer<Collection> data_collection;
    // Saved with the game as "items".
    static PerPlayer<ItemsByCategory> data_myItems;
    // Set_default_items clears data_myItems only; this field and the orders keep what they hold.
    static PerPlayer<ItemsByCategory> data_myItems_temp;
    static PerPlayer<engine::OrderedMap<int>> data_items_orders;  // see Orders
    // Kept on this device.
    static inline engine::OrderedMap<std::string> info_account;
    // Everything is text here, flags and counts included. Flags follow two different conventions:
    // see IsSwitchedOn and IsOnUnlessOff.
    static inline engine::OrderedMap<std::string> data_sys;
    // Add_log keeps each list in order, oldest first, and cuts it to LOG_LIST_MAX entries.
    static inline engine::OrderedMap<std::vector<std::string>> logs;  // save history, by save key
    // One time for all categories: an entry in one holds back the others for ten minutes as well.
    // It moves only when an entry is stored, and it starts anew with each run.
    static inline DateTime lastLogTime = earliestDateTime;

    // ---- Player stats. Keys are found in any case and kept in lower case. A stat that has an accessor below
    // is asked for only there: some are kept in capitals (SELECTED_LIFETOWER_ID), and would move out of its
    // sight.
    static int GetValue(std::string_view key);  // 0 when there is none
    // Stores the number as given, with no lower or upper limit.
    static void SetValue(std::string_view key, int value);
    // Not the same as setting 0: GetValue answers 0 either way, but IsKey is true after SetValue
    // and false after this.
    static void ClearValue(std::string_view key);
    // Ask in lower case: after Set_adStamp(3) on an empty map, "ad_stamp" is a key and "AD_STAMP"
    // is not.
    static bool IsKey(std::string_view key);  // exactly as written

    // ---- Saving and loading.
    static void Save_process();
    static void Save_items();
    // Covers the settings and both save keys. The account has a save of its own,
    // Save_info_account, which this doesn't call.
    static void SaveAll();
    // Goes past the waiting time of normal uploads, and for this one key only; changed items need
    // the call below.
    static engine::Task<> Upload_process_force();
    static engine::Task<> Upload_items_force();
    // Shows the waiting screen and doesn't hide it itself; Reload does so once the load is done.
    static engine::Task<> Load_gameDataAll();
    static engine::Task<> Reload();  // another account was restored
    static void Set_default_process();
    // Throws away the owned items and puts the starting towers in their place, so it is for a
    // player who has none to lose.
    static void Set_default_items();
    static Items Get_new_myTowers();
    // Also selects the new life tower, so don't call it merely to look at the starting items. The
    // selection queues no save.
    static Items Get_new_myLifeTowers();
    // Most calls store nothing, so don't count on a certain entry being there. The call that does
    // store one also saves the settings.
    static void Add_log(const std::string& category, const std::string& content);
    static void Forget_logs();  // they are another player's

    // ---- Owned items. Records are live: change them in place, then Save_items.
    static void Add_myItem(std::string_view category, int uniqueId, const Record& record);
    static bool HasItem(std::string_view category, int uniqueId);
    // These shorthands only fix the category. A unique id is looked up within that category, so a
    // part's id asked for as an artifact isn't found as that part.
    static bool HasTowerUniqueId(int uniqueId) { return HasItem("unit", uniqueId); }
    static bool HasLifeTowerUniqueId(int uniqueId) { return HasItem("lifetower", uniqueId); }
    static bool HasArtifact(int uniqueId) { return HasItem("artifact", uniqueId); }
    static bool HasPart(int uniqueId) { return HasItem("part", uniqueId); }
    static bool HasMagicstone(int uniqueId) { return HasItem("magicstone", uniqueId); }
    static int Get_itemId(std::string_view category, int uniqueId);  // must exist; -1 for a record without id
    // Unlike the two below, this has no answer for a missing item: ask HasArtifact first.
    static int GetArtifactId(int uniqueId) { return Get_itemId("artifact", uniqueId); }
    static int Get_partId(int uniqueId);                              // -1 when missing
    static int GetMagicstoneId_byUniqueId(int uniqueId);              // -1 when missing
    static int Get_levelId(std::string_view category, int uniqueId);  // the item must exist
    static int Get_gradeId(std::string_view category, int uniqueId);  // -1 when missing
    // The live record; a missing item gives an empty one that is not stored.
    static Record& Get_item_stats(std::string_view category, int uniqueId);
    static Record* GetDefaultTowerStats(int uniqueId);  // tower or life tower; nullptr when not owned
    static Record& lifetower_stats(int uniqueId);       // brought up to the table's values; must exist
    // The list is a copy of the ids, so items may be added or removed while a caller goes through
    // it.
    static Ids Get_uniqueIdsAll_inInventory(std::string_view category);
    static Ids Get_towerUniqueIdsAll_inMyItems() { return Get_uniqueIdsAll_inInventory("unit"); }
    static Ids Get_artifactUniqueIdsAllinInventory() { return Get_uniqueIdsAll_inInventory("artifact"); }
    static Ids Get_myLifetowerIdsAll() { return Get_uniqueIdsAll_inInventory("lifetower"); }
    static Ids getMagicstoneUniqueIds_inMyItems() { return Get_uniqueIdsAll_inInventory("magicstone"); }

    // Use this rather than GetValue: asking that for "selected_lifetower_id" would find the
    // capital spelling, erase it and store the number under the lower-case key.
    static int selected_lifeTowerId();
    // The selection is a stat, so a caller who wants it kept follows up with Save_process;
    // Save_items stores the other key.
    static void Set_selected_lifeTowerId(int uniqueId);  // queues no save

    // ---- Decks. Writes queue no save.
    static int selected_deckId(std::string_view deckType);
    static void Set_selected_deck_id(std::string_view deckType, int deckId);  // queues a save
    static Ids& towerUniqueIds_currentDeck();
    static void Set_towerUniqueId_toCurrentDeck(int slot, int uniqueId);
    static void SetDeck_defaultUnit();
    static Ids& Get_partUniqueIds_currentDeck();  // for an empty deck five slots that are not stored
    static void Set_partUniqueId_currentDeck(int slot, int uniqueId);
    static Ids& Get_artifactUniqueIds_currentDeck();
    static void Set_artifactUniqueId_toCurrentDeck(int slot, int uniqueId);
    static int Get_deckId_with(std::string_view deckType, int uniqueId);  // -1: none
    static bool Is_equipped_unit(int uniqueId);                           // in any deck
    static bool Is_equipped_part(int uniqueId);
    static bool Is_equipped_artifact(int uniqueId);

    // ---- Magic stones in the life stone: see userData_myItems_magicstone.
    static void SetMagicstoneUniqueId_toSlotKey(int uniqueId, std::string_view slotKey);
    static void SetEmpty_bySlotKey(std::string_view slotKey);
    static bool IsStone_inSlotKey(std::string_view slotKey);
    static Ids GetMagicstoneUniqueIdsAll_byTowerSlot(int towerSlot);
    static int GetEmptyMagicstoneSlotId_byTowerSlot(int towerSlot);
    static Ids getEquippedMagicstoneUniqueIds();
    static bool IsEquippedMagicstoneUniqueId(int uniqueId);
    static std::string Get_slotKey_byUniqueId(int uniqueId);
    static int GetLevelId_lifetowerSlot(int towerSlot);
    static void SetLevelId_lifetowerSlot(int towerSlot, int level);

    // ---- Seconds that a tower (by table id) spent in endless battles. No saves.
    static std::string Get_KEY_USED_TIME_TOWER(int towerId);
    static void Increase_userTime_tower(int towerId, int seconds);

    // ---- Counters.
    static int count_battle() { return GetValue("COUNT_BATTLE"); }
    // The key is lowered to "count_battle", one of the frequent counters, so this queues no save.
    // The number waits in memory for the next save of "process".
    static void Set_count_battle(int value) { SetValue("COUNT_BATTLE", value); }
    static int count_battle_fail() { return GetValue("COUNT_BATTLE_FAIL"); }
    // Queues a save each time, unlike count_battle: this key is not among the frequent counters.
    static void Set_count_battle_fail(int value) { SetValue("COUNT_BATTLE_FAIL", value); }
    static int count_purchase() { return GetValue("COUNT_PURCHASE"); }
    // Queues no save. Where the count must outlast a crash, call Save_process after it.
    static void Set_count_purchase(int value) { SetValue("COUNT_PURCHASE", value); }
    static int pity_id_openbox_unit() { return GetValue("PITY_ID_OPENBOX_UNIT"); }
    // Queues no save. Storing the items from the box isn't enough to keep it: items and stats
    // belong to different save keys.
    static void Set_pity_id_openbox_unit(int value) { SetValue("PITY_ID_OPENBOX_UNIT", value); }
    static int count_watch_ad() { return GetValue("COUNT_WATCH_AD"); }
    // Queues no save, and neither does Set_count_2xAd below.
    static void Set_count_watch_ad(int value) { SetValue("COUNT_WATCH_AD", value); }
    static int count_2xAd() { return GetValue("COUNT_2XAD"); }
    static void Set_count_2xAd(int value) { SetValue("COUNT_2XAD", value); }
    static int count_call_firestore() { return GetValue("count_call_firebase"); }
    // Queues no save, so counting a call doesn't itself lead to another upload. The key says
    // firebase, and stored data depends on that spelling.
    static void Set_count_call_firestore(int value) { SetValue("count_call_firebase", value); }
    static int count_log() { return GetValue("count_log"); }
    // Add_log sets the rhythm of its entries by this number; changing it elsewhere shifts which
    // call is stored.
    static void Set_count_log(int value) { SetValue("count_log", value); }
    static int playtime();  // seconds
    // Queues no save, so it can be set often without writing the file each time.
    static void Set_playtime(int seconds) { SetValue("playtime", seconds); }
    static int adStamp() { return GetValue("AD_STAMP"); }
    static void Set_adStamp(int value) { SetValue("AD_STAMP", value); }
    static int watchedAd_today() { return GetValue("WATCHED_AD_TODAY"); }
    static void Set_watchedAd_today(int value) { SetValue("WATCHED_AD_TODAY", value); }
    // Shares its key with Set_count_review. IsAbleReview wants less than 3, so 5 closes the
    // question for good unless the count is set back.
    static void Set_reviewComplete() { SetValue("count_review", 5); }
    static int Get_count_nickname_changed() { return GetValue("count_nicknameChanged"); }
    static void Increase_count_nickname_changed();

    // ---- Progress.
    static int Get_player_levelId() { return GetValue("level_id"); }
    // A player without the stat reads as 0 and so goes to 1. Experience is left alone: level and
    // exp are separate stats, and the caller keeps them in step.
    static void Increase_player_levelId() { SetValue("level_id", GetValue("level_id") + 1); }
    static int Get_player_exp() { return GetValue("exp"); }
    static void Increase_player_exp(int amount) { SetValue("exp", GetValue("exp") + amount); }
    // Doesn't stop at zero: 30 less 50 is stored as -20, so the caller checks beforehand that the
    // amount is there.
    static void Decrease_player_exp(int amount) { SetValue("exp", GetValue("exp") - amount); }
    static bool Get_isWatchedProlog() { return GetValue("watched_prolog") > 0; }
    static void Set_isWatchedProlog() { SetValue("watched_prolog", 1); }
    // Only 7 means yes. A player without the stat reads as 0 and gets no, so a new day has to set
    // it to true explicitly.
    static bool Get_isAbleToday_item5() { return GetValue("isAbleToday_item5") == 7; }
    static void Set_isAbleToday_item5(bool isAble) { SetValue("isAbleToday_item5", isAble ? 7 : 0); }
    static int Get_record(std::string_view mapType);
    static void Set_record(std::string_view mapType, int value);
    static int Get_cleared_stage_id(std::string_view mapKey);  // -1: none
    static void Set_cleared_stage_id(std::string_view mapKey, int stageId);
    static int Get_count_magicstone_slot_levelup(std::string_view attribute);
    static void Set_count_magicstone_slot_levelup(std::string_view attribute, int value);
    static int Get_enhance_level(std::string_view key);
    static void Increase_enhance(std::string_view key);
    static bool isTutorial_complete(int topicId);
    static void Set_complete_tutorial(int topicId);  // queues no save

    // ---- Shop.
    static int leftCount_resetDailyShop();
    static void Set_leftCount_resetDailyShop(int value);
    static int process_shopItem100ad() { return GetValue("PROCESS_SHOPITEM100AD"); }
    static void Set_process_shopItem100ad(int value) { SetValue("PROCESS_SHOPITEM100AD", value); }
    // The limit isn't enforced here; callers ask IsComplete_shopItem4 before they raise the count.
    static int Get_rewardedCount_shopItem4() { return GetValue("process_id_shopitem4"); }
    static void Increase_rewardedCount_shopItem4();
    // Complete from the fourth reward on: 3 is still false, 4 is true.
    static bool IsComplete_shopItem4() { return Get_rewardedCount_shopItem4() > 3; }
    static int Get_usageCount_slotLevelup_package_daily();
    static void Increase_usageCount_slotLevelup_package_daily();
    static void Reset_usageCount_slotLevelup_package_daily();
    static std::string Get_conditionShopKey(int index);  // "" beyond the last
    static void Add_conditionShopKey(const std::string& key);
    static bool Remove_conditionShopKey(const std::string& key);  // whether it was there

    // ---- Season pass, routine event, chain package.
    static int Get_seasonPassExp() { return GetValue("SEASONPASS_EXP"); }
    // Sets the experience only; the level below is a stat of its own and doesn't follow from it.
    static void Set_seasonPassExp(int value) { SetValue("SEASONPASS_EXP", value); }
    static int season_pass_level_id() { return GetValue("SEASONPASS_LEVEL_ID"); }
    static void Set_season_pass_level_id(int value) { SetValue("SEASONPASS_LEVEL_ID", value); }
    // needsSave recognises these states by the text "state_seasonpass_daily_mission" within the
    // lowered key. Change the wording only together with isCountedInBattle, or battles would queue
    // a save with each count.
    static std::string Key_stateSeasonPassDailyMission(int questId);
    static int GetState_seasonPassDailyMission(int questId);
    static void IncreaseState_seasonPassDailyMission(int questId);
    static void CompleteState_seasonPassDailyMission(int questId);
    static void ClearStates_seasonPassDailyMission();
    // Held back in battle in the same way, by the text "state_routineevent_daily_mission".
    static std::string Key_stateRoutineEventDailyMission(int questId);
    static int GetState_routineEventDailyMission(int questId);
    static void IncreaseState_routineEventDailyMission(int questId);
    static void SetComplete_routineEventDailyMission(int questId);
    static void ClearStates_routineEventDailyMission();
    // The rounds to which the stored states belong; setting them queues no save.
    static int seasonpass_round_current();
    static void Set_seasonpass_round_current(int round);
    static int routineEvent_round_current();
    static void Set_routineEvent_round_current(int round);
    static int routineEvent_year(int round);  // in which it was left last; -1 for none
    static void Set_routineEvent_year(int round, int year);
    static int chainPackage_state_id();
    static void Set_chainPackage_state_id(int id);
    static int chainPackage_round_current();
    static void Set_chainPackage_round_current(int round);
    static std::set<int>& Get_rewardedIds_seasonPass(int track);
    static void Add_rewardedLevel(int track, int levelId);  // queues no save
    static void Clear_rewardedIds_seasonPass();
    static int Get_rewardedCount_routineEvent(int id);
    // Queues no save and doesn't check whether the id is there already.
    static void Add_rewardedId_routineEvent(int id) { data_routine_event.push_back(id); }
    // Queues no save either; the cleared list lasts only once "process" is stored.
    static void Clear_rewardedIds_routineEvent() { data_routine_event.clear(); }

    // ---- Marks of new items; inventory "temp" is the temporary one. No saves. These sets, and those of the
    // days below, are live; a missing one gives an empty one that is not stored.
    static std::string Get_isNewKey(std::string_view itemType, std::string_view inventory = "");
    static std::set<int>& Get_isNewIds(std::string_view itemType, std::string_view inventory = "");
    static void Add_isNew(std::string_view itemType, int id, std::string_view inventory = "");
    static void Clear_isNew(std::string_view itemType, std::string_view inventory = "");

    // ---- Days already claimed of the 30-day package and of the event purchase.
    static std::set<int>& Get_rewardedDays_package_2();
    static void Add_rewardedDays_package_2(int day);
    static void RemoveAll_rewardedDays_package_2();
    static std::set<int>& Get_rewardedDays_eventPurchase();
    static void Add_rewardedDay_eventPurchase(int day);
    static void Remove_rewardedDay_eventPurchase(int day);
    static void SetFinish_rewardedDays_eventPurchase();  // queues no save

    // ---- Flags.
    static bool Get_is_tracking_sent(std::string_view key) { return GetValue(key) > 0; }
    // Queues a save through SetValue, so that the mark outlasts the run.
    static void Set_is_tracking_sent(std::string_view key) { SetValue(key, 1); }

    // ---- Quests: see userData_quest. No saves.
    static int GetQuest_state(int id);
    static void SetQuest_state(int id, int state);
    static void SetQuest_increase(int id);
    static void SetQuest_reset(int id);
    static int GetQuest_state_dailyMission();
    static void IncreaseQuest_state_dailyMission();
    static void ResetQuest_dailyMission();
    static bool Is_rewarded_dailyMission(int id);
    // Asks and marks in one call. Give the reward only when this returns true; asking first and
    // marking later would leave room for a second claim in between.
    static bool Set_isRewarded_dailyMission(int id);  // true when the reward wasn't claimed yet
    static int GetQuest_state_weeklyMission();
    static void IncreaseQuest_state_weeklyMission();
    static void ResetQuest_weeklyMission();
    static bool Is_rewarded_weeklyMission(int id);
    static bool Set_isRewarded_weeklyMission(int id);

    // ---- Settings of this device. Changes are kept by the next Save_system.
    static engine::Task<> Load_system();
    static void Save_system();
    static engine::Task<engine::OrderedMap<std::string>> Get_default();
    static std::string Get_sysValue(std::string_view key);  // "" when there is none
    static void Set_sysValue(std::string_view key, std::string value);
    static void Clear_sysValue(std::string_view key);

    static std::string language();  // always one of the supported codes
    // Takes the code unchecked; language() is the one that answers with a supported code, so read
    // it there and not from the setting.
    static void Set_language(const std::string& code) { Set_sysValue("language", code); }
    // The switches from here to isGridBtn are off when nothing is stored, so a setting meant to
    // start switched on needs a default text.
    static bool isSfx() { return IsSwitchedOn("is_sfx"); }
    static void Set_isSfx(bool isOn) { Switch("is_sfx", isOn); }
    static bool isBgm() { return IsSwitchedOn("is_bgm"); }
    static void Set_isBgm(bool isOn) { Switch("is_bgm", isOn); }
    static bool is_camera_shake() { return IsSwitchedOn("is_camera_shake"); }
    static void Set_is_camera_shake(bool isOn) { Switch("is_camera_shake", isOn); }
    static bool isNeverSleep() { return IsSwitchedOn("never_sleep"); }
    static void Set_isNeverSleep(bool isOn) { Switch("never_sleep", isOn); }
    static bool isMinimap() { return IsSwitchedOn("is_minimap"); }
    static void Set_isMinimap(bool isOn) { Switch("is_minimap", isOn); }
    static bool isVsync() { return IsSwitchedOn("is_vsync"); }
    static bool isFullScreen() { return IsSwitchedOn("is_full_screen"); }
    static bool isHomeBtn() { return IsSwitchedOn("is_home_btn"); }
    static void Set_isHomeBtn(bool isOn) { Switch("is_home_btn", isOn); }
    static bool isGridBtn() { return IsSwitchedOn("is_grid_btn"); }
    static void Set_isGridBtn(bool isOn) { Switch("is_grid_btn", isOn); }
    // From here to isShow_adStamp a missing setting counts as on. These are written as "t" or "f",
    // unlike the switches above.
    static bool is_progressBar() { return IsOnUnlessOff("is_progressBar"); }
    static void Set_is_progressBar(bool isOn) { WriteFlag("is_progressBar", isOn); }
    static bool is_progressUpgrade() { return IsOnUnlessOff("is_progressbar_upgrade"); }
    // Set_default_process switches this on for a new player, although the setting belongs to the
    // device.
    static void Set_is_progressUpgrade(bool isOn) { WriteFlag("is_progressbar_upgrade", isOn); }
    static bool is_damageNum() { return IsOnUnlessOff("is_damageNum"); }
    static void Set_is_damageNum(bool isOn) { WriteFlag("is_damageNum", isOn); }
    static bool isShow_adStamp() { return IsOnUnlessOff("IS_SHOW_AD_STAMP"); }
    static void Set_isShow_adStamp(bool isOn) { WriteFlag("IS_SHOW_AD_STAMP", isOn); }
    // Counts read with DeviceCount lie among the settings, not the stats: they are in neither save
    // key and don't travel with the account.
    static int countInfiniteFailRewardDaily() { return DeviceCount("COUNT_INFINITE_FAIL_REWARD_DAILY"); }
    static void Set_countInfiniteFailRewardDaily(int value) {
        SetDeviceCount("COUNT_INFINITE_FAIL_REWARD_DAILY", value);
    }
    static int totalKillCount() { return DeviceCount("total_kill_count"); }
    static void Set_totalKillCount(int value) { SetDeviceCount("total_kill_count", value); }

    // ---- The account that is signed in. Changes are kept by the next Save_info_account.
    static void Load_info_account();
    static engine::Task<> Save_info_account();
    static void Set_account(const engine::AuthUser& user);  // as the identity service knows them
    static std::string openid() { return AccountText("openid"); }
    static void Set_openid(const std::string& text) { info_account.Set("openid", text); }
    // Empty when no account is known, so check it before using it as part of a path or key.
    static std::string uid_firebase() { return AccountText("UID_FIREBASE"); }
    static void Set_uid_firebase(const std::string& text) { info_account.Set("UID_FIREBASE", text); }
    static void Set_email_firebase(const std::string& text) { info_account.Set("EMAIL_FIREBASE", text); }
    static std::string displayName_firebase() { return AccountText("DISPLAY_NAME_FIREBASE"); }
    static void Set_displayName_firebase(const std::string& text) {
        info_account.Set("DISPLAY_NAME_FIREBASE", text);
    }
    // An account without a stored provider counts as a guest.
    static std::string providerId_firebase() { return AccountText("PROVIDER_FIREBASE", "guest"); }
    static void Set_providerId_firebase(const std::string& text) {
        info_account.Set("PROVIDER_FIREBASE", text);
    }
    static DateTime date_join();

private:
    // Add_log and Forget_logs set this after changing the logs and before calling Save_system.
    // Other code that changes the logs should keep to the same order.
    static inline bool areLogsChanged = false;
    static engine::Task<> Save_logs();

    // Any text counts as on, even "f". Only a missing or empty setting is off.
    static bool IsSwitchedOn(std::string_view key) { return !Get_sysValue(key).empty(); }
    // The counterpart of IsSwitchedOn, so off must leave the setting empty or missing.
    static void Switch(std::string_view key, bool isOn);
    // The counterpart of WriteFlag, for settings that are on until the player turns them off.
    static bool IsOnUnlessOff(std::string_view key);
    // Not for keys that IsSwitchedOn reads: there the "f" is a text like any other, and the
    // setting could not be switched off.
    static void WriteFlag(std::string_view key, bool isOn) { Set_sysValue(key, isOn ? "t" : "f"); }
    static int DeviceCount(std::string_view key);
    static void SetDeviceCount(std::string_view key, int value);
    // The default lets a caller tell what an unknown detail reads as, such as "guest" for the
    // provider.
    static std::string AccountText(std::string_view key, const std::string& otherwise = "");

public:
    // --- Nothing in the game calls these. ---
    static int Get_count(std::string_view key) { return GetValue(key); }
    // The same as SetValue, with the same rule for saves: whether one is queued depends on the
    // key.
    static void Set_count(std::string_view key, int value) { SetValue(key, value); }

    static bool HasTowerId(int towerId);  // of the tower table
    static void Set_levelId(std::string_view category, int uniqueId, int value);
    static void Set_gradeId(std::string_view category, int uniqueId, int value);
    static Ids Get_myPartIdsAll() { return Get_uniqueIdsAll_inInventory("part"); }
    static void RemoveMagicstoneUniqueId_inInventory(int uniqueId);
    static float Get_item_stat(std::string_view category, int uniqueId,
                               std::string_view stat);  // -1 when missing
    static void Set_item_stat(std::string_view category, int uniqueId, std::string_view stat, float value);
    // The live record; a missing item gives an empty one that is not stored.
    static Record& part_stats(int uniqueId) { return Get_item_stats("part", uniqueId); }
    static Record& artifact_stats(int uniqueId) { return Get_item_stats("artifact", uniqueId); }
    // Stricter than the two above: there is no empty record for a missing stone, so ask
    // HasMagicstone first.
    static Record& magicstone_stats(int uniqueId);  // the item must exist
    static engine::OrderedMap<int> Get_parts_inMyItem(std::string_view category, int uniqueId);

    static bool isDeck(std::string_view deckType, int deckId);
    static int Get_towerUniqueId_inCurrentDeck(int slot);
    static int Get_artifactId_currentDeck(int slot);
    static Ids& totemIds_currentDeck();  // must exist
    static int Get_totemId_currentDeck(int slot);
    static void Set_totemId_currentDeck(int slot, int totemId);  // queues no save

    static int GetMagicstoneUniqueId_bySlotKey(std::string_view slotKey);
    static Ids GetMagicstoneUniqueIds_byTowerSlot(int towerSlot);
    static Ids GetEquippedMagicstoneUniqueIds_byAttribute(std::string_view attribute);
    static Ids GetNotEquippedMagicstoneUniqueIds_byAttribute(std::string_view attribute);

    static int count_openbox() { return GetValue("count_openbox"); }
    // This setter and those down to Set_count_callnanoo queue no save: their lowered keys are all
    // in the list of frequent counters. The numbers are stored with the next save of "process".
    static void Set_count_openbox(int value) { SetValue("count_openbox", value); }
    static int count_openbox_unit() { return GetValue("COUNT_OPENBOX_UNIT"); }
    static void Set_count_openbox_unit(int value) { SetValue("COUNT_OPENBOX_UNIT", value); }
    static int count_openbox_magicstone() { return GetValue("COUNT_OPENBOX_MAGICSTONE"); }
    static void Set_count_openbox_magicstone(int value) { SetValue("COUNT_OPENBOX_MAGICSTONE", value); }
    static int count_openbox_magicstone_special() { return GetValue("COUNT_OPENBOX_MAGICSTONE_SPECIAL"); }
    static void Set_count_openbox_magicstone_special(int value) {
        SetValue("COUNT_OPENBOX_MAGICSTONE_SPECIAL", value);
    }
    static int count_openbox_part() { return GetValue("COUNT_OPENBOX_PART"); }
    static void Set_count_openbox_part(int value) { SetValue("COUNT_OPENBOX_PART", value); }
    static int count_openbox_part_special() { return GetValue("COUNT_OPENBOX_PART_SPECIAL"); }
    static void Set_count_openbox_part_special(int value) { SetValue("COUNT_OPENBOX_PART_SPECIAL", value); }
    static int count_sweep() { return GetValue("COUNT_SWEEP"); }
    static void Set_count_sweep(int value) { SetValue("COUNT_SWEEP", value); }
    static int count_callnanoo() { return GetValue("COUNT_CALLNANOO"); }
    static void Set_count_callnanoo(int value) { SetValue("COUNT_CALLNANOO", value); }
    static int Get_usedTime_tower(int towerId);
    static int count_review() { return GetValue("count_review"); }
    static void Set_count_review(int value) { SetValue("count_review", value); }
    // True for counts 0, 1 and 2. A player without the stat reads as 0 and may be asked.
    static bool IsAbleReview() { return GetValue("count_review") < 3; }
    // The stat is stored as "count_nicknamechanged", so ClearValue misses the spelling given here
    // and finds it on the second try, in lower case. Afterwards the count reads as 0.
    static void Clear_count_nickname_changed() { ClearValue("count_nicknameChanged"); }

    // Sets the level outright, where Increase_player_levelId goes up by one; the experience stays
    // as it is.
    static void Set_player_levelId(int value) { SetValue("level_id", value); }
    static int base_deco_id() { return GetValue("base_deco_id"); }
    // Reads the same stat as base_deco_id, so the two can't differ.
    static int selected_base_deco_id() { return GetValue("base_deco_id"); }
    static int base_level_id() { return GetValue("base_level_id"); }
    static void Reset_enhance();

    static const std::vector<std::string>& Get_conditionShopKeys() { return conditionShopKeys; }
    static bool IsNew(std::string_view itemType, std::string_view inventory = "");
    static void SetQuest_complete(int id);
    static int GetCount_purchased_item(int itemId);
    static void SetCount_purchased_item(int itemId, int count);  // queues no save
    static const Ids& Get_rewardedIds_routineEvent() { return data_routine_event; }
    static void RemoveAll_rewardedDays_eventPurchase();

    static bool is_reported_feedback();
    static void Set_is_reported_feedback();
    static bool isSelectionMulti();
    static void Set_isSelectionMulti(bool isOn);
    static bool isMoveShortTouch();
    static void Set_isMoveShortTouch(bool isOn);
    static float version_current();
    static void Set_version_current(float version);

    static void Show_systemlog();
    static float first_version();
    static float last_version();
    static void Set_isVsync(bool isOn) { Switch("is_vsync", isOn); }
    static void Set_isFullScreen(bool isOn) { Switch("is_full_screen", isOn); }
    static bool isTip() { return IsSwitchedOn("is_tip"); }
    static void Set_isTip(bool isOn) { Switch("is_tip", isOn); }
    // Reads a third way: written as "t" or "f" by WriteFlag, but off when missing. Neither
    // IsSwitchedOn, which takes "f" for on, nor IsOnUnlessOff, which takes a missing one for on,
    // would do.
    static bool isUMP() { return Get_sysValue("is_ump") == "t"; }
    static void Set_isUMP(bool isOn) { WriteFlag("is_ump", isOn); }
    static int totalDeathCount() { return DeviceCount("totalDeathCount"); }
    // Changes the setting in memory, as do the counts below; they reach the device with the next
    // Save_system.
    static void Set_totalDeathCount(int value) { SetDeviceCount("totalDeathCount", value); }
    static int totalBossKillCount() { return DeviceCount("total_bosskill_count"); }
    static void Set_totalBossKillCount(int value) { SetDeviceCount("total_bosskill_count", value); }
    static int totalWatchADCount() { return DeviceCount("totalWatchADCount"); }
    static void Set_totalWatchADCount(int value) { SetDeviceCount("totalWatchADCount", value); }
    static int inappPurchaseCount() { return DeviceCount("inapp_purchase_count"); }
    static void Set_inappPurchaseCount(int value) { SetDeviceCount("inapp_purchase_count", value); }
    static engine::Task<DateTime> last_logined_date();  // the day

    // Empty when the account has no stored address.
    static std::string email_firebase() { return AccountText("EMAIL_FIREBASE"); }
};

}  // namespace orvanthal
