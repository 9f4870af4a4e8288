/*
 * Counts the daily quests of the stored round, lists them and pays for the finished ones. Progress
 * moves a quest's state in userData, and FinishedIds reads that state for the marks and for
 * collecting all at once. Process_reward puts the given quests into a single claim, whose mark
 * completes them.
 */
#include "progress/events/Dialog_routineEvent_quest.h"

#include "app/tool/separators.h"
#include "data/json.h"
#include "items/generators/Rewards_generator.h"
#include "lobby/Lobby.h"
#include "player/persistence/SaveBatch.h"
#include "player/store/userData.h"
#include "progress/events/Dialog_routineEvent.h"
#include "progress/quests/QuestLine.h"
#include "progress/rewards/Claim.h"

namespace orvanthal {
namespace {

// A round without quests gives the static empty list, so the returned reference stays valid.
const std::vector<int>& eventQuestIds() {
    static const std::vector<int> none;
    const auto& byRound = json_routineEvent_quest::data_ids_bySeason;
    const auto found = byRound.find(userData::routineEvent_round_current());
    return found == byRound.end() ? none : found->second;
}

bool isEventQuestFinished(int id) {
    return json_routineEvent_quest::data.At(id).IsFinishedAt(userData::GetState_routineEventDailyMission(id));
}

}  // namespace

bool Dialog_routineEvent_quest::Progress(int id, int target_value) {
    const RoutineEventQuestRow* quest = json_routineEvent_quest::data.Find(id);
    // An unknown id, a quest of another round or one that isn't open is left as it is.
    if (!quest || quest->season != userData::routineEvent_round_current()) return false;
    if (!quest->IsOpenAt(userData::GetState_routineEventDailyMission(id))) return false;
    // A daily quest advances whatever the value; the others only when Counts accepts it. Either
    // way the result is true, because it tells that the quest was open, not that it advanced.
    if (quest->Counts(target_value) || quest->type == "daily")
        userData::IncreaseState_routineEventDailyMission(id);
    return true;
}

void Dialog_routineEvent_quest::Set_progress(const std::vector<int>& ids, int target_value) {
    bool isChanged = false;
    // The |= doesn't short-circuit, so Progress runs for every id even after one has returned
    // true.
    for (const int id : ids) isChanged |= Progress(id, target_value);
    if (isChanged) Dialog_routineEvent::Refresh();
}

std::vector<int> Dialog_routineEvent_quest::FinishedIds() {
    std::vector<int> ids = eventQuestIds();
    std::erase_if(ids, [](int id) { return !isEventQuestFinished(id); });
    return ids;
}

void Dialog_routineEvent_quest::Check_new() {
    Lobby::trLobbyLayoutBtns().Get("btn_routineEvent/new").SetActive(!FinishedIds().empty());
}

void Dialog_routineEvent_quest::Make_items_quest() {
    std::vector<QuestLine> lines;
    for (const int id : eventQuestIds()) {
        QuestLine& line = lines.emplace_back(id, json_routineEvent_quest::data.At(id),
                                             userData::GetState_routineEventDailyMission(id), "routineEvent");
        line.reward = line.isClaimed
                          ? json::strUI(text::done)
                          : Dialog_routineEvent::currency_name() + separators::Colon() + line.amount;
        line.rewardIcon = Dialog_routineEvent::currency_icon();
    }
    QuestLine::Draw(Dialog_routineEvent::window.Get("layout/scrollview_quest/viewport/content"), lines,
                    Press_reward);
}

void Dialog_routineEvent_quest::Press_reward(int id) {
    if (isEventQuestFinished(id)) Process_reward({id}).Detach();
}

engine::Task<> Dialog_routineEvent_quest::Process_reward(std::vector<int> finishedIds) {
    Claim claim{"routine_event", {}};
    for (const int id : finishedIds) {
        claim.rewards.push_back(Rewards_generator::Get_resource(Dialog_routineEvent::currency_key(),
                                                                json_routineEvent_quest::reward_amount(id)));
    }
    // The ids are captured by copy, so the mark completes exactly the quests whose rewards were
    // added above.
    claim.mark = [finishedIds] {
        for (const int id : finishedIds) userData::SetComplete_routineEventDailyMission(id);
        Dialog_routineEvent::Refresh();
        return true;
    };
    co_await Claim::Run(claim, isClaiming);
    // The refresh in the mark happens only if the mark runs; this one redraws however the claim
    // ended.
    Dialog_routineEvent::Refresh();
}

}  // namespace orvanthal
