#include "progress/quests/Quest_mission.h"

#include <array>
#include <utility>

#include "app/tool/tool.h"
#include "app/windows/Toast.h"
#include "data/json.h"
#include "items/generators/Rewards_generator.h"
#include "platform/ui/Button.h"
#include "platform/ui/Image.h"
#include "platform/ui/Text.h"
#include "player/store/userData.h"
#include "player/store/userData_quest.h"
#include "progress/quests/Quest.h"
#include "progress/quests/Quest_tap.h"
#include "progress/rewards/Claim.h"
#include "shop/adverts/ads.h"
#include "shop/store/iap.h"

namespace orvanthal {
namespace {

struct Milestone {
    int need;  // finished quests
    const char* resource;
    int daily, weekly;  // amounts
};
constexpr std::array<Milestone, 3> milestones{
    {{3, "gem", 200, 600}, {5, "box_part", 1, 3}, {8, "gem", 500, 3000}}};
constexpr int milestoneCount = static_cast<int>(milestones.size());
constexpr float milestoneLift = 14;

const Milestone& milestone(int n) { return milestones.at(static_cast<size_t>(n)); }
int milestoneAmount(bool isDaily, int n) { return isDaily ? milestone(n).daily : milestone(n).weekly; }
float shareOfBar(int quests) {
    return static_cast<float>(quests) / static_cast<float>(milestones.back().need);
}

bool hasMissions() { return Quest_tap::focusedTap == "daily" || Quest_tap::focusedTap == "weekly"; }
bool isDailyTab() { return Quest_tap::focusedTap == "daily"; }

int finishedQuests(bool isDaily) {
    return isDaily ? userData::GetQuest_state_dailyMission() : userData::GetQuest_state_weeklyMission();
}
int finishedQuests() { return finishedQuests(isDailyTab()); }

engine::Node& missionArea() { return Quest::tr->Get("layout/scrollview/mission"); }
engine::Node& milestoneNode(int n) { return missionArea().Get("progress/btn_ad_" + tool::StrN(n)); }

void showMilestone(int n) {
    const bool isPaid =
        isDailyTab() ? userData::Is_rewarded_dailyMission(n) : userData::Is_rewarded_weeklyMission(n);
    const int need = milestone(n).need;
    const bool isReached = finishedQuests() >= need;
    engine::Node& node = milestoneNode(n);
    node.SetPosition({missionArea().Get("progress/bar").Size().x * shareOfBar(need), milestoneLift});
    node.Get<engine::Image>("reward/icon")
        .SetPicture(std::string("new/icon/resource/") + milestone(n).resource);
    node.Get<engine::Text>("reward/t").SetText(tool::StrN(milestoneAmount(isDailyTab(), n)));
    node.Get("check").SetActive(isPaid);
    node.Get("dis").SetActive(!isPaid && !isReached);
    node.Get<engine::Text>("dis/t").SetText(tool::Set_red(tool::StrN(finishedQuests())) + " / " +
                                            tool::StrN(need));
    node.Get("ad").SetActive(!isPaid && isReached);
    node.Get("ad/icon").SetActive(!iap::isPurchased_removead);
    node.Get("ad/t_get").SetActive(iap::isPurchased_removead);
    node.Get<engine::Text>("ad/t_get").SetText(json::strUI(text::free));
}

// The list begins below the milestones, or in their place.
void showMissionArea(bool isShown) {
    missionArea().SetActive(isShown);
    engine::Node& viewport = Quest::tr->Get("layout/scrollview/viewport");
    engine::Frame frame = viewport.GetFrame();
    frame.offsetMax.y = isShown ? -missionArea().Size().y : 0;
    viewport.SetFrame(frame);
}

}  // namespace

void Quest_mission::Prepare() {
    for (int n = 0; n < milestoneCount; ++n) {
        milestoneNode(n).Get<engine::Button>("ad").OnPress([n] { Press_missionAd(n); });
    }
}

void Quest_mission::SetUI() {
    if (!Quest::isShow()) return;
    showMissionArea(hasMissions());
    if (!hasMissions()) return;
    missionArea().Get<engine::Image>("progress/bar").SetFill(shareOfBar(finishedQuests()));
    for (int n = 0; n < milestoneCount; ++n) showMilestone(n);
}

void Quest_mission::Press_missionAd(int n) {
    if (!hasMissions()) return;
    if (finishedQuests() < milestone(n).need)
        return Toast::Show(json::strUI(text::finishMoreQuests), "negative");
    Show_reward(n, Quest_tap::focusedTap);
}

void Quest_mission::Show_reward(int n, const std::string& type) {
    asked = type + tool::StrN(n);
    ads::Show_rewarded("missionAd_" + type + "_" + tool::StrN(n));
}

void Quest_mission::Get_reward(const std::string& type, int n) {
    Process_reward(type == "daily", n).Detach();
}

engine::Task<> Quest_mission::Process_reward(bool isDaily, int n) {
    Claim claim{"quest", {}};
    claim.rewards.push_back(
        Rewards_generator::Get_resource(milestone(n).resource, milestoneAmount(isDaily, n)));
    claim.isEarned = !iap::isPurchased_removead;  // without an advert it can be claimed again
    claim.mark = [=] {
        const bool isNew = MarkPaid(isDaily, n);
        if (isNew) ads::CountWatched();
        SetUI();
        return isNew;
    };
    claim.takeBack = SetUI;
    co_await Claim::Run(claim);  // each milestone is guarded by its own mark
}

// The question for the advert may stand open over midnight. Then it is for a milestone of the day before, and
// the new day keeps its own.
bool Quest_mission::MarkPaid(bool isDaily, int n) {
    const bool isAsked = std::exchange(asked, "") == (isDaily ? "daily" : "weekly") + tool::StrN(n);
    if (finishedQuests(isDaily) < milestone(n).need) return isAsked;
    return isDaily ? userData::Set_isRewarded_dailyMission(n) : userData::Set_isRewarded_weeklyMission(n);
}

}  // namespace orvanthal
