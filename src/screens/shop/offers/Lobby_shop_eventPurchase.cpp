/*
 * Runs a five-day present event in the shop from two pieces of saved state: a time stamp that
 * tells which day it is, and a set of numbers that tells which days were claimed. A purchase
 * writes both, then Show draws the panel from them or closes the event once its days are past. A
 * pressed button goes through Press_reward, which checks the day again and runs a Claim whose mark
 * step changes the set.
 */
#include "shop/offers/Lobby_shop_eventPurchase.h"

#include <set>
#include <string>

#include "app/tool/Filled.h"
#include "app/tool/tool.h"
#include "data/items/json_resource.h"
#include "data/json.h"
#include "items/generators/Rewards_generator.h"
#include "platform/ui/Button.h"
#include "platform/ui/Image.h"
#include "platform/ui/Text.h"
#include "player/persistence/SaveBatch.h"
#include "player/store/userData.h"
#include "progress/rewards/Claim.h"
#include "shop/Lobby_shop.h"
#include "shop/offers/DaysSince.h"

namespace orvanthal {
namespace {

constexpr const char* eventStamp = "REWARDED_DAYS_EVENTPURCHASE";
constexpr int eventBegun = 0;
// Claimed days are stored as id + 1, so 1 to 5 are taken between these two marks. A sixth present
// in the table would store 6 and read as the end of the event: this number has to stay above
// eventDays.
constexpr int eventOver = 6;

struct DayPresent {
    std::string_view key;
    int value;  // how many boxes, or which life tower

    bool IsBox() const { return key != "lifetower"; }
};
constexpr DayPresent reward_keys[] = {
    {"box_part", 2}, {"box_element", 2}, {"box_unit", 2}, {"box_magicstone_special", 2}, {"lifetower", 101}};
constexpr int eventDays = std::size(reward_keys);

bool eventHas(int day) { return userData::Get_rewardedDays_eventPurchase().contains(day); }
std::string daySlot(int id) { return "bg/info/viewport/content/" + tool::StrN(id); }

std::string nameOf(const DayPresent& present) {
    if (!present.IsBox()) return json::strUI(text::lifeTower);
    return json_resource::name(present.key) + (present.value > 1 ? " x" + tool::StrN(present.value) : "");
}

Reward_records rewardsOf(const DayPresent& present) {
    if (!present.IsBox()) return {Rewards_generator::GetReward_tower(present.value, -1, "lifetower")};
    // One record is made and repeated: box_part with 2 gives two equal records, not one record
    // with an amount of 2.
    return Reward_records(static_cast<size_t>(present.value), Rewards_generator::GetReward_box(present.key));
}

}  // namespace

// The count isn't capped: until the stamp is finished it can be 5 or more, which is how Show
// learns that the days are over.
int Lobby_shop_eventPurchase::Get_dayId_current() {
    return TimeManager_stamp::isKey(eventStamp) ? DaysSince(eventStamp) : -1;
}

bool Lobby_shop_eventPurchase::IsRewarded_today() { return eventHas(Get_dayId_current() + 1); }

// The first call finds the panel and wires its buttons. Later calls return the kept node, so a
// redraw doesn't add a second handler.
engine::Node& Lobby_shop_eventPurchase::Panel() {
    if (tr) return *tr;
    tr = Lobby_shop::trContents.At("diamond")->Get("event");
    for (int id = 0; id < eventDays; ++id)
        tr->Get<engine::Button>(daySlot(id) + "/btn_get").OnPress([id] { Press_reward(id).Detach(); });
    return *tr;
}

void Lobby_shop_eventPurchase::Show() {
    // -1 passes this test too, so the panel also shows before the first purchase, with no day
    // selected.
    if (Get_dayId_current() < eventDays && !eventHas(eventOver)) {
        Panel().SetActive(true);
        return SetUI();
    }
    Hide();
    if (states::time->IsAnswerMissing()) return;  // the clock may be days ahead
    if (!eventHas(eventOver)) userData::SetFinish_rewardedDays_eventPurchase();
    if (TimeManager_stamp::isKey(eventStamp)) TimeManager_stamp::Finish(eventStamp);  // saves both
}

void Lobby_shop_eventPurchase::Hide() { Panel().SetActive(false); }

void Lobby_shop_eventPurchase::Set_start_event() {
    // Has to act once however often it is called: any number in the set, be it 0, a claimed day or
    // 6, keeps it from setting a new stamp.
    if (!userData::Get_rewardedDays_eventPurchase().empty()) return;
    const SaveBatch batch;
    TimeManager_stamp::Check(eventStamp);
    userData::Add_rewardedDay_eventPurchase(eventBegun);
    if (Lobby_shop::isShow()) SetUI();
}

void Lobby_shop_eventPurchase::Set_end_event() {
    userData::Add_rewardedDay_eventPurchase(eventOver);
    Show();
}

engine::Task<> Lobby_shop_eventPurchase::Press_reward(int id) {
    if (isClaiming) co_return;
    // The shop may have stood open over midnight.
    if (id != Get_dayId_current() || IsRewarded_today()) co_return Show();

    Claim claim{"purchase_event", rewardsOf(reward_keys[id])};
    claim.mark = [id] {
        userData::Add_rewardedDay_eventPurchase(id + 1);
        // The day goes in before 0 comes out, since an empty set would let the next purchase start
        // the event again. A first claim on the second day leaves {2}.
        userData::Remove_rewardedDay_eventPurchase(eventBegun);
        // Without the clock's answer the end isn't written here. The last day then stays on show
        // as claimed, and Show closes the event once the day count reaches 5.
        if (id == eventDays - 1 && !states::time->IsAnswerMissing()) Set_end_event();
        return true;
    };
    claim.takeBack = Show;
    co_await Claim::Run(claim, isClaiming);
    SetUI();
}

void Lobby_shop_eventPurchase::SetUI() {
    const std::pair<const char*, TextId> labels[] = {{"bg/t_title", text::daysOfThanks},
                                                     {"bg/t_desc", text::daysOfThanksDesc},
                                                     {"bg/t_noty", text::newDayBegins}};
    for (const auto& [path, id] : labels) Panel().Get<engine::Text>(path).SetText(json::strUI(id));
    Panel().Get<engine::Text>("bg/t_label").SetText(eventHas(eventBegun) ? json::strUI(text::active) : "");
    for (int id = 0; id < eventDays; ++id) SetUI_item(id);
}

void Lobby_shop_eventPurchase::SetUI_item(int id) {
    const DayPresent& present = reward_keys[id];
    engine::Node& slot = Panel().Get(daySlot(id));
    slot.Get<engine::Text>("t_day").SetText(
        id == 0 ? json::strUI(text::firstDay)
                : Filled(json::strUI(text::dayNumber), {{"{day}", tool::StrN(id + 1)}}));
    tool::Set_lineSpacing(slot.Get<engine::Text>("t_name"));
    slot.Get<engine::Text>("t_name").SetText(nameOf(present));
    slot.Get<engine::Text>("btn_get/t").SetText(json::strUI(text::get));
    if (present.IsBox())
        slot.Get<engine::Image>("icon/sprite")
            .SetPicture("new/icon/resource/" + std::string(present.key) + "_trans");

    // With today = 2 and {1, 3} in the set, the first slot shows as rewarded, the second as
    // failed, the third as selected and rewarded, and the last two have none of these marks.
    const int today = Get_dayId_current();
    const bool isClaimed = eventHas(id + 1);
    slot.Get("selector").SetActive(id == today);
    slot.Get("btn_get").SetActive(id == today && !isClaimed);
    slot.Get("rewarded").SetActive(id <= today && isClaimed);
    slot.Get("fail").SetActive(id < today && !isClaimed);
}

}  // namespace orvanthal
