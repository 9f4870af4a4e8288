/*
 * Counts the player's deeds towards the quests of json_quest::data and sets them back by type.
 * Set_progress passes its ids to Progress, which raises the state kept in userData and lets
 * finishQuest act on a reached goal. The general save, the lobby's mark and the window follow once
 * for all the ids, and are left out while a battle runs.
 */
#include "progress/quests/Quest.h"

#include <algorithm>

#include "app/state/states.h"
#include "app/windows/Toast.h"
#include "data/json.h"
#include "lobby/Lobby.h"
#include "platform/tasks/Waits.h"
#include "player/store/userData.h"
#include "progress/results/Dialog_result.h"
#include "progress/tutorial/Prolog.h"

namespace orvanthal {
namespace {

// The end of a battle belongs to the field: this comes with the windows after it.
engine::Task<> tellOfReward() {
    while (Dialog_result::isGiving()) co_await engine::NextFrame();
    Toast::Show(json::strUI(text::questFinished), "negative");
}

void finishQuest(const std::string& type) {
    // A new player's first visit finishes a quest: that is no reason to break into the story.
    if (!Prolog::isShow()) tellOfReward().Detach();
    // Finishing one also moves the count of the daily or weekly mission. That is saved at once,
    // even in a battle, where Set_progress doesn't save.
    if (type == "daily") userData::IncreaseQuest_state_dailyMission();
    if (type == "weekly") userData::IncreaseQuest_state_weeklyMission();
    if (type == "daily" || type == "weekly") userData::Save_process();
}

}  // namespace

bool Quest::Progress(int id, int target_value) {
    const QuestRow* quest = json_quest::data.Find(id);
    if (!quest || !quest->IsOpenAt(userData::GetQuest_state(id))) return false;
    if (quest->Counts(target_value)) userData::SetQuest_increase(id);
    if (quest->IsFinishedAt(userData::GetQuest_state(id))) finishQuest(quest->type);
    return true;
}

void Quest::Set_progress(const std::vector<int>& ids, int target_value) {
    bool isChanged = false;
    // With |= Progress is called for each id; a || could stop at the first open quest and leave
    // the others uncounted.
    for (const int id : ids) isChanged |= Progress(id, target_value);
    if (!isChanged || states::isIngamePlay) return;
    userData::Save_process();
    Check_new();
    SetUI();
}

std::vector<int> Quest::FinishedIds(const std::string& type) {
    std::vector<int> ids;
    for (const auto& [id, quest] : json_quest::data) {
        if (quest.type == type && quest.IsFinishedAt(userData::GetQuest_state(id))) ids.push_back(id);
    }
    return ids;
}

void Quest::Check_new() {
    if (states::isIngamePlay) return;
    isNew = std::ranges::any_of(json_quest::data, [](const auto& row) {
        return row.second.IsFinishedAt(userData::GetQuest_state(row.first));
    });
    Lobby::trLobbyLayoutBtns().Get("btn_quest/new").SetActive(isNew);
}

void Quest::Init_dailyQuest() {
    userData::ResetQuest_dailyMission();
    ResetQuests("daily");
}

void Quest::Init_weeklyQuest() {
    userData::ResetQuest_weeklyMission();
    ResetQuests("weekly");
}

// Check_new goes over the quests of all types, so the mark may stay lit after a reset for one of
// another type.
void Quest::ResetQuests(const std::string& type) {
    for (const auto& [id, quest] : json_quest::data) {
        if (quest.type == type) userData::SetQuest_reset(id);
    }
    Check_new();
    SetUI();
}

}  // namespace orvanthal
