#include "progress/quests/Quest_item.h"

#include <algorithm>
#include <map>
#include <string>

#include "app/tool/Filled.h"
#include "app/tool/SmallIcon.h"
#include "data/items/json_resource.h"
#include "data/json.h"
#include "player/store/userData.h"
#include "progress/quests/Quest.h"
#include "progress/rewards/Claim.h"

namespace orvanthal {
namespace {

bool paysResource(int id) { return json_quest::reward_type(id) == "resource"; }

std::string questRewardName(int resource) {
    const std::string& name = json_resource::name(resource);
    if (json_resource::type(resource) == "part") return Filled(name, {{"{name}", json::strUI(text::part)}});
    if (json_resource::key(resource) == "box_powder")
        return Filled(name, {{"{name}", json::strUI(text::powder)}});
    return name;
}

int stateAfterClaim(int id) {
    if (!json_quest::isRepeat(id)) return -1;
    return userData::GetQuest_state(id) % std::max(json_quest::progress_max(id), 1);
}

void showQuestStates() {
    Quest::SetUI();
    Quest::Check_new();
}

}  // namespace

QuestLine Quest_item::Line(int id) {
    // The table may have made a quest that was claimed once into one that repeats.
    if (json_quest::isRepeat(id) && userData::GetQuest_state(id) < 0) userData::SetQuest_reset(id);
    QuestLine line(id, json_quest::data.At(id), userData::GetQuest_state(id), "quest");
    if (line.isClaimed) line.progress = json::strUI(text::done);
    line.rewardIcon = "trans";
    if (paysResource(id)) {
        line.reward = questRewardName(json_quest::reward_id(id)) + " x" + line.amount;
        line.rewardIcon = SmallIcon(json_resource::key(json_quest::reward_id(id)));
    }
    return line;
}

void Quest_item::Press_reward(int id) {
    if (json_quest::data.At(id).IsFinishedAt(userData::GetQuest_state(id))) Process_reward({id}).Detach();
}

engine::Task<> Quest_item::Process_reward(std::vector<int> finishedIds) {
    Claim claim{"quest", {}};
    for (const int id : finishedIds) {
        if (paysResource(id))
            claim.rewards.push_back(ResourceReward(json_quest::reward_id(id), json_quest::reward_amount(id)));
    }
    claim.mark = [finishedIds] {
        for (const int id : finishedIds) userData::SetQuest_state(id, stateAfterClaim(id));
        showQuestStates();
        return true;
    };
    claim.takeBack = showQuestStates;
    co_await Claim::Run(claim, isProcess_reward);
}

}  // namespace orvanthal
