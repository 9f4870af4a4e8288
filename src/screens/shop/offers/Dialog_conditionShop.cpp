#include "shop/offers/Dialog_conditionShop.h"

#include <algorithm>
#include <vector>

#include "app/config/config_cooltime.h"
#include "app/state/states.h"
#include "app/tool/Filled.h"
#include "app/tool/OneAtATime.h"
#include "app/tool/separators.h"
#include "app/tool/tool.h"
#include "app/windows/Toast.h"
#include "data/items/json_resource.h"
#include "data/json.h"
#include "data/shop/json_product.h"
#include "dialogs/stones/Dialog_magicstones.h"
#include "lobby/Lobby.h"
#include "platform/tasks/Waits.h"
#include "player/clock/TimeManager_stamp.h"
#include "player/store/userData.h"
#include "progress/results/Dialog_result.h"
#include "progress/rewards/Claim.h"
#include "progress/rewards/Rewards.h"
#include "progress/tutorial/Tutorial.h"
#include "shop/CanPay.h"
#include "shop/Dialog_buy_shopItem.h"

namespace orvanthal {
namespace {

constexpr int defeatsPerOffer = 3;
constexpr size_t goodsShown = 3;

int offerCount() { return static_cast<int>(userData::conditionShopKeys.size()); }
std::string offerRow(const std::string& productType) { return "condition_" + productType; }

// The stamp goes with the offer, so one that has ended has no time left.
int offerLeftSec(const std::string& key) {
    return TimeManager_stamp::isKey(key) ? TimeManager_stamp::leftSec(key, config_cooltime::condition_shop)
                                         : 0;
}

void drawOfferedGood(engine::Node& slot, const std::string& code) {
    const size_t cut = code.rfind('_');
    const std::string key = code.substr(0, cut);
    slot.Get<engine::Image>("icon").SetPicture("new/icon/resource/" + key);
    slot.Get<engine::Text>("t").SetText(code.substr(cut + 1));
    slot.Get<engine::Text>("t_name").SetText(json_resource::name(key));
}

}  // namespace

// ---- Which offers there are

std::string Dialog_conditionShop::Get_conditionShopKey(const std::string& type, const std::string& kind,
                                                       int value) {
    const auto every = [&](int step, int counter) {
        return counter > 1 && counter % step == 0 ? type + "_" + kind + "_" + tool::StrN(counter / step - 1)
                                                  : "";
    };
    if (type == "stage_clear" && kind == "tiny") return every(10, value);
    if (type == "stage_clear" && kind == "boss") return every(2, value);
    if (type == "stage_fail") return every(defeatsPerOffer, userData::count_battle_fail());
    if (type == "magicstone_slot_levelup")
        return every(15, userData::Get_count_magicstone_slot_levelup(kind));
    return "";
}

std::string Dialog_conditionShop::Get_productType(std::string_view conditionShopKey) {
    const auto has = [&](const std::string& part) {
        return conditionShopKey.find(part) != std::string::npos;
    };
    if (has("stage_clear_tiny")) return "box_unit";
    if (has("stage_clear_general")) return "box_magicstone";
    if (has("stage_clear_boss")) return "box_part";
    if (has("stage_fail")) {
        const int turn = userData::count_battle_fail() / defeatsPerOffer % 3;
        return turn == 2 ? "box_unit" : turn == 1 ? "box_magicstone" : "box_part";
    }
    for (const std::string_view attribute : Dialog_magicstones::slot_attributeTypes) {
        const std::string element(attribute);
        if (has("magicstone_slot_levelup_" + element)) return "box_element_" + element;
    }
    return "";
}

bool Dialog_conditionShop::Start_package(const std::string& condition_type, const std::string& condition_kind,
                                         int condition_value) {
    const std::string key = Get_conditionShopKey(condition_type, condition_kind, condition_value);
    if (key.empty()) return false;
    userData::Add_conditionShopKey(key);
    tool::tshow("CONDITION SHOP STARTED condition shop key : " + key);
    Check_condition();
    ShowAfterResult().Detach();
    return true;
}

void Dialog_conditionShop::Check_condition() {
    if (offerCount() == 0 || states::gameDataStatus() != GameDataStatus::Loaded) return;
    const std::vector<std::string> keys = userData::conditionShopKeys;
    for (const std::string& key : keys) {
        if (offerLeftSec(key) <= 0) Complete(key);
    }
    SetUI_lobbyBtn();
    if (!isShow()) return;
    SetUI_leftTime();
    SetUI_pageBtns();
}

void Dialog_conditionShop::Complete(const std::string& conditionShopKey) {
    userData::Remove_conditionShopKey(conditionShopKey);
    SetUI_lobbyBtn();
    if (!isShow()) return;
    selected_id = 0;
    offerCount() == 0 ? Hide() : SetUI();
}

void Dialog_conditionShop::SetUI_lobbyBtn() {
    engine::Node& button = Lobby::trBtnConditionShop();
    button.SetActive(offerCount() > 0);
    if (offerCount() == 0) return;
    button.Get("icon/count").SetActive(offerCount() > 1);
    button.Get<engine::Text>("icon/count/t").SetText(tool::StrN(offerCount()));
    const int shortest = offerLeftSec(std::ranges::min(userData::conditionShopKeys, {}, offerLeftSec));
    if (shortest > 0) button.Get<engine::Text>("t_leftTime").SetText(tool::TimeString(shortest, "SEC"));
}

// ---- The dialog

std::string Dialog_conditionShop::Get_conditionShopKey_current() {
    return userData::Get_conditionShopKey(selected_id);
}

void Dialog_conditionShop::Show() {
    if (offerCount() == 0 || !window.Open(Press_close)) return;
    selected_id = 0;
    window.Button("layout/btns/btn_buy").OnPress(Press_buy);
    window.Button("layout/btns_page/btn_left").OnPress(Press_left);
    window.Button("layout/btns_page/btn_right").OnPress(Press_right);
    SetUI();
}

// The player first learns how the battle ended, and hears out the advice that follows.
engine::Task<> Dialog_conditionShop::ShowAfterResult() {
    while (Dialog_result::isShow() || Dialog_result::isGiving() || Rewards::isShow() || Tutorial::isProgress)
        co_await engine::NextFrame();
    if (!states::isIngamePlay) Show();
}

void Dialog_conditionShop::Hide() { window.Close(); }

void Dialog_conditionShop::SetUI() {
    const std::string row = offerRow(Get_productType_current());
    const ProductPrice& price = json_product::Get_price(row);
    window.Label("layout/t_title", text::limitedOffer);
    window.Image("layout/btns/btn_buy/icon").SetPicture("new/icon/resource/" + price.type + "_small");
    window.Text("layout/btns/btn_buy/t").SetText(tool::StrN(price.amount));
    const std::vector<std::string>& goods = json_product::Get_rewards(row);
    for (size_t i = 0; i < goodsShown; ++i) {
        engine::Node& slot = window.Get("layout/item/reward_" + std::to_string(i));
        slot.SetActive(i < goods.size());
        if (i < goods.size()) drawOfferedGood(slot, goods[i]);
    }
    const std::string worth = tool::Set_yellow(tool::StrF1(json_product::Get_value(row) * 100)) + "%";
    window.Text("layout/t_desc").SetText(Filled(json::strUI(text::worthAmount), {{"{amount}", worth}}));
    SetUI_leftTime();
    SetUI_pageBtns();
}

void Dialog_conditionShop::SetUI_leftTime() {
    const int left = std::max(offerLeftSec(Get_conditionShopKey_current()), 0);
    window.Text("layout/item/t_leftTime")
        .SetText(json::strUI(text::timeLeft) + separators::Colon() + tool::TimeString(left, "SEC"));
}

void Dialog_conditionShop::SetUI_pageBtns() {
    window.Get("layout/btns_page/btn_left").SetActive(selected_id > 0);
    window.Get("layout/btns_page/btn_right").SetActive(selected_id < offerCount() - 1);
}

void Dialog_conditionShop::TurnPage(int step) {
    selected_id = std::max(std::min(selected_id + step, offerCount() - 1), 0);
    SetUI();
}

// ---- Buying

// The question belongs to this offer, whichever is shown by the time it is answered.
void Dialog_conditionShop::Press_buy() {
    if (isBuying) return;
    const ProductPrice& price = json_product::Get_price(offerRow(Get_productType_current()));
    Dialog_buy_shopItem::Show_purchase(price.type, price.amount,
                                       [key = Get_conditionShopKey_current()] { Process_buy(key).Detach(); });
}

engine::Task<> Dialog_conditionShop::Process_buy(std::string conditionShopKey) {
    const OneAtATime run{isBuying};
    if (!run) co_return;
    if (offerLeftSec(conditionShopKey) <= 0)
        co_return Toast::Show(json::strUI(text::offerHasEnded), "negative");
    const std::string row = offerRow(Get_productType(conditionShopKey));
    const ProductPrice price = json_product::Get_price(row);
    const bool canPay = co_await CanPay(price.type, price.amount);
    if (!canPay) co_return;
    Claim claim{"condition_shop", Rewards::Make_rewards(json_product::Get_rewards(row)),
                Payment::Price(price.type, price.amount)};
    claim.mark = [conditionShopKey] {
        Complete(conditionShopKey);
        return true;
    };
    claim.takeBack = SetUI_lobbyBtn;
    co_await Claim::Run(claim);
}

}  // namespace orvanthal
