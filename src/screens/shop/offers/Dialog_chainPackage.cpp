#include "shop/offers/Dialog_chainPackage.h"

#include <algorithm>

#include "app/tool/Filled.h"
#include "app/tool/Highlighted.h"
#include "app/tool/OneAtATime.h"
#include "app/tool/separators.h"
#include "app/tool/tool.h"
#include "backend/documents/firebase_store.h"
#include "data/items/json_resource.h"
#include "data/json.h"
#include "data/shop/json_chain_package.h"
#include "lobby/Lobby.h"
#include "platform/scene/Templates.h"
#include "platform/ui/LayoutPass.h"
#include "platform/ui/ScrollView.h"
#include "player/clock/LeftTimer.h"
#include "player/clock/TimeManager_stamp.h"
#include "player/store/userData.h"
#include "player/wallet/Resource.h"
#include "progress/quests/CycleManager.h"
#include "progress/rewards/Claim.h"
#include "progress/rewards/Rewards.h"
#include "shop/CanPay.h"
#include "shop/Dialog_buy_shopItem.h"

namespace orvanthal {
namespace {

constexpr const char* chainSource = "stepup_package";

int currentStep() { return userData::chainPackage_state_id(); }
bool isStep(int id) { return json_chain_package::data.Contains(id); }
bool isFreeStep(int id) { return json_chain_package::price_type(id) == "free"; }

// Items are drawn when the step is taken: before, only their kind and grade are known.
std::string stepLine(const Reward_record& reward) {
    const std::string type = reward.Text("item_type");
    if (type == "resource")
        return json_resource::name(reward.Int("item_id")) + separators::Colon() +
               Highlighted(reward.Int("amount"));
    if (type == "lifetower")
        return json::strUI(text::lifeTower) + separators::Colon() + Highlighted(reward.Int("amount", 1));
    const TextId kind = type == "part" ? text::part : type == "magicstone" ? text::magicStone : text::tower;
    return tool::Set_yellow(tool::GetGradeName(reward.Nested("stats").Int("grade_id"))) + " " +
           json::strUI(kind);
}

std::string stepPicture(const Reward_record& reward) {
    return "new/icon/resource/" + (IsResourceReward(reward) ? json_resource::key(reward.Int("item_id"))
                                                            : "icon_" + reward.Text("item_type"));
}

void drawStepGoods(engine::Node& row, const Reward_records& rewards) {
    std::string lines;
    for (const Reward_record& reward : rewards) lines += (lines.empty() ? "" : "\n") + stepLine(reward);
    row.Get<engine::Text>("t_desc").SetText(lines);
    row.Get("goods").SetScale(rewards.size() == 1 ? 1.6f : 1);
    const std::vector<engine::Node*> pictures = row.Get("goods").Children();
    for (size_t i = 0; i < pictures.size(); ++i) {
        pictures[i]->SetActive(i < rewards.size());
        if (i < rewards.size()) pictures[i]->Get<engine::Image>().SetPicture(stepPicture(rewards[i]));
    }
}

// A season may have begun while the player was asked.
bool climbFrom(int id) {
    if (currentStep() != id) return false;
    userData::Set_chainPackage_state_id(id + 1);
    return true;
}

engine::Task<bool> takeFreeStep(int id, bool& isRunning) {
    Claim claim{chainSource, json_chain_package::Get_rewards(id)};
    claim.mark = [id] { return climbFrom(id); };
    return Claim::Run(claim, isRunning);
}

std::string stepReceipt(int id) {
    return "chain_" + tool::StrN(userData::chainPackage_round_current()) + "_" + tool::StrN(id);
}

engine::Task<> buyStep(int id, bool& isRunning) {
    const OneAtATime run{isRunning};
    const int price = json_chain_package::price_amount(id);
    const bool canPay = co_await CanPay("diamond", price);
    if (!canPay) co_return;
    Claim claim{chainSource, json_chain_package::Get_rewards(id), Payment::Price("diamond", price)};
    claim.price.receipt = stepReceipt(id);
    claim.mark = [id] { return climbFrom(id); };
    co_await Claim::Run(claim);
}

}  // namespace

engine::Task<> Dialog_chainPackage::Initialize_chainPackage() {
    const int season = co_await config_time::Get_chainPackage_roundOfToday();
    const int current = userData::chainPackage_round_current();
    if (season == current || (season < current && !TimeManager_stamp::IsClockRight())) co_return;
    if (season > current) userData::Set_chainPackage_state_id(0);  // a lower one: the clock was ahead
    userData::Set_chainPackage_round_current(season);
    userData::Save_process();
    if (isShow()) SetUI_items();
    Check_new();
}

void Dialog_chainPackage::Check_new() {
    const bool isFree = isStep(currentStep()) && isFreeStep(currentStep());
    Lobby::trLobbyLayoutBtns().Get("btn_chainPack/new").SetActive(isFree);
}

// ---- The dialog

engine::Node& Dialog_chainPackage::trContent() {
    return window.Get("layout/items/scrollview/viewport/content");
}

void Dialog_chainPackage::Show() {
    if (!window.Open(Press_close)) return;
    for (int id = 0; isStep(id); ++id) AddRow(id);
    SetUI();
    ScrollToCurrentStep();
    PassPaidStep().Detach();
}

// The server may have taken a price without the game hearing of it: that step isn't sold a second time.
engine::Task<> Dialog_chainPackage::PassPaidStep() {
    const int id = currentStep();
    if (!isStep(id) || isFreeStep(id)) co_return;
    const ServerResult receipt = co_await firebase_store::FindReceipt(stepReceipt(id));
    if (receipt != ServerResult::Success || currentStep() != id) co_return;
    userData::Set_chainPackage_state_id(id + 1);
    userData::Save_process();
    Check_new();
    if (isShow()) SetUI_items();
}

void Dialog_chainPackage::Hide() {
    if (!window.IsOpen()) return;
    window.Close();
    Check_new();
}

void Dialog_chainPackage::AddRow(int id) {
    engine::Node& row = engine::Templates::Make("offers/step", trContent());
    row.Rename(tool::StrN(id));
    if (!isFreeStep(id)) row.Get<engine::Image>().SetPicture("shop/card_gold");
    row.Get<engine::Text>("t_name").SetText(
        Filled(json::strUI(text::stepNumber), {{"{number}", tool::StrN(id + 1)}}));
    drawStepGoods(row, json_chain_package::Get_rewards(id));
    row.Get<engine::Text>("btns/btn_buy/cost/t")
        .SetText(isFreeStep(id) ? json::strUI(text::get) : tool::StrN(json_chain_package::price_amount(id)));
    row.Get("btns/btn_buy/cost/icon").SetActive(!isFreeStep(id));
    row.Get<engine::Text>("rewarded/cost/t").SetText(json::strUI(text::received));
    row.Get<engine::Button>("btns/btn_buy").OnPress([id] { Press_buy(id).Detach(); });
}

// It stands where the third one does in a list that isn't scrolled.
void Dialog_chainPackage::ScrollToCurrentStep() {
    constexpr int place = 2;
    if (currentStep() <= place || !isStep(currentStep())) return;
    engine::LayoutPass::Run();
    engine::Node& list = window.Get("layout/items/scrollview");
    const auto heightOf = [](int id) { return trContent().Get(tool::StrN(id)).Position().y; };
    const float end = std::max(trContent().Size().y - list.Size().y, 0.0f);
    list.Get<engine::ScrollView>().SetOffset({0, std::min(heightOf(place) - heightOf(currentStep()), end)});
}

void Dialog_chainPackage::SetUI() {
    window.Label("layout/top/t_title", text::chainPackage);
    auto& description = trContent().Get<engine::Text>("desc/t_desc");
    description.SetText(json::strUI(text::chainPackageDesc));
    tool::Set_lineSpacing(description);
    engine::Node& countdown = trContent().Get("desc/t_leftTime");
    countdown.GetOrAdd<LeftTimer>().Init(countdown.Get<engine::Text>(), "NEXT_CHAINPACKAGE", 0);
    SetUI_items();
    SetUI_resource().Detach();
}

void Dialog_chainPackage::SetUI_items() {
    for (int id = 0; isStep(id); ++id) SetUI_item(id);
}

void Dialog_chainPackage::SetUI_item(int id) {
    engine::Node& row = trContent().Get(tool::StrN(id));
    row.Get("lock").SetActive(id > currentStep());
    row.Get("rewarded").SetActive(id < currentStep());
    row.Get("btns/btn_buy").SetActive(id >= currentStep());
}

engine::Task<> Dialog_chainPackage::SetUI_resource() {
    const auto opening = window.Opening();
    const int diamonds = co_await Resource::getValue("diamond");
    if (opening) window.Text("layout/top/resource/diamond/t").SetText(tool::StrN(diamonds));
}

// ---- Taking a step

engine::Task<> Dialog_chainPackage::Press_buy(int id) {
    if (id != currentStep() || isBuying) co_return;
    if (isFreeStep(id)) co_return co_await Process_buy(id);
    const int price = json_chain_package::price_amount(id);
    const bool canPay = co_await CanPay("diamond", price);
    if (canPay) Dialog_buy_shopItem::Show_purchase("diamond", price, [id] { Process_buy(id).Detach(); });
}

engine::Task<> Dialog_chainPackage::Process_buy(int id) {
    co_await CycleManager::UntilBegun();  // a new season puts the player back on the first step
    if (id != currentStep() || isBuying) co_return;
    if (isFreeStep(id)) {
        co_await takeFreeStep(id, isBuying);
    } else {
        co_await buyStep(id, isBuying);
    }
    Check_new();
    if (!isShow()) co_return;
    SetUI_items();
    co_await SetUI_resource();
}

}  // namespace orvanthal
