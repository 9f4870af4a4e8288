/*
 * Keeps the player's stats under lower-case keys, hands changes on to be saved, and covers
 * loading, the starting items and a thinned-out log. A changed stat passes through needsSave,
 * which holds back frequent counters and battle missions; other changes queue the "process" key,
 * and item changes the "items" key. Reload must declare the old data not loaded before it renews
 * the fields and loads again.
 */
#include "player/store/userData.h"

#include <algorithm>
#include <array>
#include <cctype>

#include "app/config/config_limit.h"
#include "app/config/configs.h"
#include "app/state/states.h"
#include "app/tool/tool.h"
#include "app/windows/Waiting.h"
#include "items/generators/ItemManager_generator.h"
#include "platform/time/WorldTime.h"
#include "player/persistence/userData_io_firebase.h"
#include "player/persistence/userData_transfer.h"

namespace orvanthal {
namespace {

// Counters that change often: they are stored with the next change of something else.
constexpr std::array<std::string_view, 16> ignoreKeysToAddQue{"count_callnanoo",
                                                              "count_call_firebase",
                                                              "count_battle",
                                                              "count_purchase",
                                                              "count_log",
                                                              "count_watch_ad",
                                                              "count_openbox",
                                                              "count_openbox_magicstone",
                                                              "pity_id_openbox_unit",
                                                              "count_openbox_magicstone_special",
                                                              "count_openbox_part",
                                                              "count_openbox_part_special",
                                                              "count_openbox_unit",
                                                              "count_sweep",
                                                              "count_2xad",
                                                              "playtime"};

// The cast to unsigned char is needed because tolower and toupper are undefined for negative
// values, which a plain char may hold.
std::string changedCase(std::string_view key, int (*change)(int)) {
    std::string text(key);
    for (char& letter : text) letter = static_cast<char>(change(static_cast<unsigned char>(letter)));
    return text;
}
std::string lower(std::string_view key) { return changedCase(key, std::tolower); }
std::string upper(std::string_view key) { return changedCase(key, std::toupper); }

// Missions that count what happens in battle would otherwise write the file with every enemy.
bool isCountedInBattle(std::string_view key) {
    return key.find("state_seasonpass_daily_mission") != std::string_view::npos ||
           key.find("state_routineevent_daily_mission") != std::string_view::npos;
}

// Expects the key in lower case, as both lists are written that way; SetValue passes the converted
// key.
bool needsSave(std::string_view key) {
    if (std::find(ignoreKeysToAddQue.begin(), ignoreKeysToAddQue.end(), key) != ignoreKeysToAddQue.end())
        return false;
    return !states::isIngamePlay || !isCountedInBattle(key);
}

}  // namespace

PerPlayer<std::vector<std::string>> userData::conditionShopKeys;
PerPlayer<engine::OrderedMap<std::set<int>>> userData::data_isNews;
PerPlayer<userData::Ids> userData::data_routine_event;
PerPlayer<engine::OrderedMap<int>> userData::data_player_stats;
PerPlayer<userData::Decks> userData::data_decks;
PerPlayer<engine::OrderedMap<int>> userData::data_enhance;
PerPlayer<engine::OrderedMap<std::string>> userData::data_timeStamps;
PerPlayer<engine::IdMap<int>> userData::data_quest;
PerPlayer<userData::Ids> userData::completed_tutorial_topics;
PerPlayer<std::vector<Record>> userData::data_post;
PerPlayer<userData::Collection> userData::data_collection;
PerPlayer<userData::ItemsByCategory> userData::data_myItems;
PerPlayer<userData::ItemsByCategory> userData::data_myItems_temp;
PerPlayer<engine::OrderedMap<int>> userData::data_items_orders;

// A read may change the map. With only "AD_STAMP" = 3 stored, the lower-case lookup fails, the
// capital one hits, and 3 moves to "ad_stamp". The move queues no save; if it isn't stored, it
// simply happens again in the next run.
int userData::GetValue(std::string_view key) {
    const std::string known = lower(key);
    if (const int* value = data_player_stats.Find(known)) return *value;
    // Old versions kept some keys as they were written: these move when they are first read.
    for (const std::string& old : {upper(key), std::string(key)}) {
        if (const int* found = data_player_stats.Find(old)) {
            // Copied before the erase, because found points into the map.
            const int value = *found;
            data_player_stats.Erase(old);
            return data_player_stats.Set(known, value);
        }
    }
    return 0;
}

// Old spellings are dropped only while the lower-case key is absent, so that no stale twin remains
// beside the new entry. Setting the same value again queues a save too.
void userData::SetValue(std::string_view key, int value) {
    const std::string known = lower(key);
    if (!data_player_stats.Contains(known) && !data_player_stats.Erase(upper(key)))
        data_player_stats.Erase(key);
    data_player_stats.Set(known, value);
    if (needsSave(known)) Save_process();
}

// Removes the first spelling found: as written, then lower case, then capitals. Unlike SetValue it
// queues a save for the frequent counters too, even when nothing was there.
void userData::ClearValue(std::string_view key) {
    if (!data_player_stats.Erase(key) && !data_player_stats.Erase(lower(key)))
        data_player_stats.Erase(upper(key));
    Save_process();
}

bool userData::IsKey(std::string_view key) { return data_player_stats.Contains(key); }

void userData::Save_process() { userData_transfer::AddQue("process"); }
void userData::Save_items() { userData_transfer::AddQue("items"); }

void userData::SaveAll() {
    Save_system();
    Save_process();
    Save_items();
}

engine::Task<> userData::Upload_process_force() { return userData_transfer::ForceUpload("process"); }
engine::Task<> userData::Upload_items_force() { return userData_transfer::ForceUpload("items"); }

engine::Task<> userData::Load_gameDataAll() {
    tool::tshow("STARTED LOAD GAME DATA");
    Waiting::Show();
    co_await userData_io_firebase::LoadAll_gameData();
}

// Status and SetNothingLoaded come first: from then until the load is done, the fields don't hold
// the player's data, and a save would put that over the real copies.
engine::Task<> userData::Reload() {
    states::Set_gameDataStatus(GameDataStatus::NotLoaded);
    userData_transfer::SetNothingLoaded();
    playerFields.Renew();
    co_await Load_gameDataAll();
    Waiting::Hide();
}

// Touches only a device setting, which lasts once Save_system runs; no stat changes here.
void userData::Set_default_process() { Set_is_progressUpgrade(true); }

void userData::Set_default_items() {
    data_myItems.Clear();
    data_myItems.Set("unit", Get_new_myTowers());
    data_myItems.Set("lifetower", Get_new_myLifeTowers());
    Save_items();
}

userData::Items userData::Get_new_myTowers() {
    Items towers;
    for (const int towerId : {0, 6, 7, 10, 8}) {
        Record tower = ItemManager_generator::get_unit_stats(towerId, 0);
        // Read before the move: inside the call to Set, the order of the two arguments would not
        // be fixed.
        const int uniqueId = tower.Int("unique_id");
        towers.Set(uniqueId, std::move(tower));
    }
    return towers;
}

userData::Items userData::Get_new_myLifeTowers() {
    Record lifeTower = ItemManager_generator::get_lifetower_stats(100, 0);
    const int uniqueId = lifeTower.Int("unique_id");
    Set_selected_lifeTowerId(uniqueId);
    Items lifeTowers;
    lifeTowers.Set(uniqueId, std::move(lifeTower));
    return lifeTowers;
}

// Thins the log twice. After a stored entry, calls within ten minutes return uncounted; of the
// later ones only counts 8, 16, 24 and so on store anything. count_log is among the counters that
// queue no save, so counting a save doesn't cause another. The absolute difference keeps a clock
// set back by an hour from silencing the log for that hour.
void userData::Add_log(const std::string& category, const std::string& content) {
    if (configs::IsNotAllowLocalSave_gameData()) return;
    const auto now = std::chrono::floor<std::chrono::milliseconds>(engine::WorldTime::Now());
    if (std::chrono::abs(now - lastLogTime) < std::chrono::minutes(10)) return;
    Set_count_log(count_log() + 1);
    if (count_log() < 5 || count_log() % 8 != 0) return;

    std::vector<std::string>& entries = logs[category];
    entries.push_back(content);
    // Drops the oldest entries from the front; without the check, the end of the range could lie
    // before the beginning.
    if (entries.size() > config_limit::LOG_LIST_MAX) {
        entries.erase(entries.begin(), entries.end() - config_limit::LOG_LIST_MAX);
    }
    areLogsChanged = true;
    Save_system();
    lastLogTime = now;
}

void userData::Forget_logs() {
    logs.Clear();
    areLogsChanged = true;
    Save_system();
}

}  // namespace orvanthal
