#include "progress/events/Dialog_seasonPass_quest.h"

#include "app/tool/separators.h"
#include "data/json.h"
#include "player/persistence/SaveBatch.h"
#include "player/store/userData.h"
#include "progress/events/Dialog_seasonPass.h"
#include "progress/events/Dialog_seasonPass_tap.h"
#include "progress/quests/QuestLine.h"

namespace orvanthal {

namespace {

bool isPassQuestWaiting(int id) {
    return !Dialog_seasonPass::IsComplete() &&
           json_pass_quest::data.At(id).IsFinishedAt(userData::GetState_seasonPassDailyMission(id));
}

}  // namespace

bool Dialog_seasonPass_quest::Progress(int id, int target_value) {
    const QuestGoal* quest = json_pass_quest::data.Find(id);
    if (!quest || !quest->IsOpenAt(userData::GetState_seasonPassDailyMission(id))) return false;
    if (quest->Counts(target_value) || quest->type == "daily")
        userData::IncreaseState_seasonPassDailyMission(id);
    return true;
}

void Dialog_seasonPass_quest::Set_progress(const std::vector<int>& ids, int target_value) {
    bool isChanged = false;
    for (const int id : ids) isChanged |= Progress(id, target_value);
    if (isChanged) Dialog_seasonPass::Refresh();
}

std::vector<int> Dialog_seasonPass_quest::FinishedIds() {
    std::vector<int> ids;
    for (const auto& [id, quest] : json_pass_quest::data) {
        if (isPassQuestWaiting(id)) ids.push_back(id);
    }
    return ids;
}

void Dialog_seasonPass_quest::Press_reward(int id) {
    if (!isPassQuestWaiting(id)) return;
    const SaveBatch batch;
    userData::CompleteState_seasonPassDailyMission(id);
    Dialog_seasonPass::Increase_exp(json_pass_quest::reward_exp(id));
    Dialog_seasonPass::Refresh();
}

void Dialog_seasonPass_quest::SetUI_layout_quest() {
    std::vector<QuestLine> lines;
    for (const auto& [id, quest] : json_pass_quest::data) {
        QuestLine& line =
            lines.emplace_back(id, quest, userData::GetState_seasonPassDailyMission(id), "seasonPass");
        line.isFinished = isPassQuestWaiting(id);
        line.reward = json::strUI(text::reward) + separators::Colon() + line.amount;
        line.rewardIcon = "kit/star";
        line.claimLabel = json::strUI(text::get);
    }
    QuestLine::Draw(Dialog_seasonPass::window.Get("layout/items_quest/viewport/content"), lines,
                    Press_reward);
}

bool Dialog_seasonPass_quest::isShow() {
    return Dialog_seasonPass::isShow() && Dialog_seasonPass_tap::tap_name == "quest";
}

}  // namespace orvanthal
