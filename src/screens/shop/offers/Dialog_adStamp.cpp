#include "shop/offers/Dialog_adStamp.h"

#include "app/config/configs.h"
#include "app/state/states.h"
#include "app/tool/Filled.h"
#include "app/tool/separators.h"
#include "app/tool/tool.h"
#include "data/json.h"
#include "items/generators/Rewards_generator.h"
#include "lobby/Lobby.h"
#include "player/persistence/SaveBatch.h"
#include "player/store/userData.h"
#include "progress/rewards/Claim.h"

namespace orvanthal {
namespace {

constexpr int prizeSlot = configs::adStamp_max - 1;  // the last stamp unlocks it

bool isCardFull() { return userData::adStamp() >= configs::adStamp_max; }
std::string stampSlot(int id) { return "layout/items/" + tool::StrN(id); }

}  // namespace

void Dialog_adStamp::Increase_watchedAd_today() {
    if (userData::watchedAd_today() >= configs::limitWatchAd_daily || isCardFull()) return;
    const SaveBatch batch;
    userData::Set_watchedAd_today(userData::watchedAd_today() + 1);
    userData::Set_adStamp(userData::adStamp() + 1);
    hasNewStamp = true;
    Check_new();
    if (userData::isShow_adStamp()) Show();
}

void Dialog_adStamp::Init_daily() {
    userData::Set_watchedAd_today(0);
    hasNewStamp = false;
    Check_new();
    SetUI();
}

void Dialog_adStamp::Check_new() { Lobby::trLobbyLayoutBtns().Get("btn_adStamp/new").SetActive(hasNewStamp); }

void Dialog_adStamp::Show() {
    const bool isInBattle = states::isIngamePlay || states::openedWindows.Contains("dialog_cardSelect");
    if (isInBattle || !window.Open(Press_close)) return;
    window.Button(stampSlot(prizeSlot)).OnPress(Press_getReward);
    SetUI();
}

void Dialog_adStamp::Hide() {
    if (!isShow()) return;
    window.Close();
    hasNewStamp = false;
    Check_new();
}

void Dialog_adStamp::SetUI() {
    if (!isShow()) return;
    window.Label("layout/top/t_title", text::stampCard);
    window.Text("layout/desc/t")
        .SetText(Filled(json::strUI(text::stampCardDesc),
                        {{"{count_day}", tool::StrN(configs::limitWatchAd_daily)},
                         {"{count_max}", tool::StrN(configs::adStamp_max)}}));
    window.Text("layout/top/resource/watched/t")
        .SetText(json::strUI(text::stampsToday) + separators::Colon() +
                 tool::StrN(userData::watchedAd_today()) + " / " + tool::StrN(configs::limitWatchAd_daily));
    window.Text(stampSlot(prizeSlot) + "/bg/t").SetText(tool::StrN(configs::rewardGem_adStamp));
    for (int id = 0; id <= prizeSlot; ++id) SetUI_item(id);
}

void Dialog_adStamp::SetUI_item(int id) {
    const bool isStamped = id < userData::adStamp();
    engine::Node& slot = window.Get(stampSlot(id));
    if (id != prizeSlot) return slot.Get("icon").SetActive(isStamped);
    slot.Get("lock").SetActive(!isStamped);
    slot.Get("new").SetActive(isStamped);
}

engine::Task<> Dialog_adStamp::Get_rewards() {
    Claim claim{"ad_stamp", {Rewards_generator::Get_resource("gem", configs::rewardGem_adStamp)}};
    claim.mark = [] {
        if (!isCardFull()) return false;
        userData::Set_adStamp(0);
        return true;
    };
    const bool isGiven = co_await Claim::Run(claim, isClaiming);
    if (isGiven) SetUI();
}

}  // namespace orvanthal
