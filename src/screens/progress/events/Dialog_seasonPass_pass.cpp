#include "progress/events/Dialog_seasonPass_pass.h"

#include <algorithm>
#include <string_view>
#include <vector>

#include "app/config/config_price.h"
#include "app/config/configs.h"
#include "app/tool/Highlighted.h"
#include "app/tool/tool.h"
#include "data/items/json_resource.h"
#include "data/json.h"
#include "data/progress/json_pass.h"
#include "data/reading/pieces.h"
#include "data/shop/json_product.h"
#include "platform/ui/ScrollView.h"
#include "player/wallet/Resource.h"
#include "progress/events/Dialog_seasonPass.h"

namespace orvanthal {
namespace {

using engine::Node;

// Of dialog_seasonPass.xml.
constexpr float levelPitch = 190;
constexpr float freeTrackPitch = 245;

// The rewards that are drawn when they are claimed. All others are resources.
struct DrawnKind {
    std::string_view word;
    const char* icon;
    TextId name;
};
constexpr DrawnKind drawnKinds[]{{"part", "icon_part", text::part},
                                 {"magicstone", "icon_magicstone", text::magicStone},
                                 {"lifetower", "icon_lifetower", text::lifeTower},
                                 {"tower", "icon_unit", text::tower}};

// A cell of the table, taken apart: "box_unit_2", "part_epic_1". Only its first word tells the kind:
// "magicstone_unique_1" is no unique stone.
struct PassReward {
    PassReward(int track, int level) {
        const std::string& cell = json_pass::data.At(level).reward.At(track);
        const std::vector<std::string> words = pieces(cell, '_');
        key = cell.substr(0, cell.rfind('_'));
        amount = tool::ToInt(words.back());
        const DrawnKind* found = std::ranges::find(drawnKinds, words.front(), &DrawnKind::word);
        if (found == std::end(drawnKinds)) return;
        drawn = found;
        if (words.size() > 2) grade = words[1];
    }
    bool IsResource() const { return json_resource::ids_byKey.Contains(key); }

    std::string key;
    int amount = 0;
    const DrawnKind* drawn = nullptr;
    std::string grade;
};

Node& levelLayout() { return Dialog_seasonPass::window.Get("layout/items_pass"); }
Node& levelContent() { return levelLayout().Get("viewport/content"); }
Node& trackColumn(int track) { return levelContent().Get("layout_level/track_" + tool::StrN(track)); }
Node& unlockBlock() { return levelLayout().Get("unlock/btns/tracks"); }

Node& copyForLevel(Node& original, Node& column, int level) {
    Node& copy = original.CloneInto(column);
    copy.Rename(tool::StrN(level));
    copy.SetActive(true);
    return copy;
}

float shareOfLevel() { return static_cast<float>(Dialog_seasonPass::exp()) / configs::SEASONPASS_EXP_MAX; }

// The list opens where there is something to do: at the first free reward that wasn't taken.
void scrollToOpenLevel() {
    int level = 0;
    while (Dialog_seasonPass::GetRewardedIds(Dialog_seasonPass::freeTrack).contains(level)) ++level;
    const float hidden = levelContent().Size().y - levelLayout().Get("viewport").Size().y;
    const float offset = std::min(static_cast<float>(level - 1) * levelPitch, hidden);
    levelLayout().Get<engine::ScrollView>().SetOffset({0, std::max(offset, 0.f)});
}

}  // namespace

std::string Dialog_seasonPass_pass::GetSprite(int track, int level) {
    const PassReward reward(track, level);
    if (reward.drawn) return std::string("new/icon/resource/") + reward.drawn->icon;
    return reward.IsResource() ? "new/icon/resource/" + reward.key + "_small" : "trans";
}

std::string Dialog_seasonPass_pass::GetName(int track, int level) {
    const PassReward reward(track, level);
    if (reward.drawn) return json::strUI(reward.drawn->name);
    return reward.IsResource() ? json_resource::name(reward.key) : "";
}

int Dialog_seasonPass_pass::GetAmount(int track, int level) { return PassReward(track, level).amount; }

void Dialog_seasonPass_pass::MakeItems_level() {
    Node& guide = levelContent().Get("guide");
    for (const auto& [level, row] : json_pass::data) {
        MakeItem(Dialog_seasonPass::freeTrack, level);
        MakeItem(Dialog_seasonPass::premiumTrack, level);
        Node& entry = copyForLevel(guide.Get("templateItem"), guide, level);
        entry.Get<engine::Text>("t").SetText(tool::StrN((level + 1) * configs::SEASONPASS_EXP_MAX));
    }
    levelContent().SetSize(
        {levelContent().Size().x, static_cast<float>(json_pass::data.size()) * levelPitch});
    scrollToOpenLevel();
    unlockBlock().Get<engine::Button>("track_1/btn_purchase").OnPress([] {
        Dialog_seasonPass::Press_unlock(Dialog_seasonPass::premiumTrack).Detach();
    });
}

void Dialog_seasonPass_pass::MakeItem(int track, int level) {
    Node& cell = copyForLevel(trackColumn(Dialog_seasonPass::freeTrack).Get("templateItem"),
                              trackColumn(track), level);
    if (track == Dialog_seasonPass::premiumTrack) cell.Get<engine::Image>().SetPicture("events/row_premium");
    cell.Get<engine::Image>("icon").SetPicture(GetSprite(track, level));
    cell.Get<engine::Text>("t_name").SetText(GetName(track, level));
    cell.Get<engine::Text>("t_amount").SetText(tool::StrN(GetAmount(track, level)));
    if (const std::string frame = "kit/frame_" + PassReward(track, level).grade;
        engine::Pictures::Has(frame)) {
        cell.Get("grade").SetActive(true);
        cell.Get<engine::Image>("grade/frame").SetPicture(frame);
    }
    cell.Get<engine::Text>("btn_get/img/t").SetText(json::strUI(text::get));
    cell.Get<engine::Button>("btn_get").OnPress([=] { Dialog_seasonPass::Press_get(track, level); });
    cell.Get<engine::Button>("btn_buy").OnPress([=] { Dialog_seasonPass::Press_buy(level).Detach(); });
}

engine::Task<> Dialog_seasonPass_pass::SetUI_layout_level() {
    const Window& window = Dialog_seasonPass::window;
    window.Label("layout/level/content/labels/track_0/t", text::passFree);
    window.Label("layout/level/content/labels/track_1/t", text::passPremium);
    const std::string currency(config_price::PRICE_SEASONPASS_LEVELUP.resource_key);
    const bool hasPremium = co_await Dialog_seasonPass::HasPremium();
    const bool canPay = co_await Resource::IsEnough(currency, config_price::PRICE_SEASONPASS_LEVELUP.amount);
    if (!window.IsOpen()) co_return;
    for (const auto& [level, row] : json_pass::data) {
        SetUI_item(Dialog_seasonPass::freeTrack, level, hasPremium);
        SetUI_item(Dialog_seasonPass::premiumTrack, level, hasPremium);
        SetUI_guide(level);
    }
    SetUI_buy(hasPremium, canPay);
    SetUI_unlockBtns(hasPremium);
}

void Dialog_seasonPass_pass::SetUI_progress() {
    const Window& window = Dialog_seasonPass::window;
    window.Text("layout/level/exp/t_amount")
        .SetText(Highlighted(Dialog_seasonPass::exp()) + "/" + tool::StrN(configs::SEASONPASS_EXP_MAX));
    window.Image("layout/level/exp/progress/bar").SetFill(shareOfLevel());
}

void Dialog_seasonPass_pass::SetUI_item(int track, int level, bool hasPremium) {
    const bool isOwned = track == Dialog_seasonPass::freeTrack || hasPremium;
    const bool isEarned = isOwned && level < Dialog_seasonPass::level_id();
    const bool isClaimed = Dialog_seasonPass::GetRewardedIds(track).contains(level);
    Node& cell = trackColumn(track).Get(tool::StrN(level));
    cell.Get("lock").SetActive(!isOwned);
    cell.Get("btn_get").SetActive(isEarned && !isClaimed);
    cell.Get("complete").SetActive(isEarned && isClaimed);
    cell.Get("btn_buy").SetActive(false);
}

// One button, across the tracks whose rewards it buys.
void Dialog_seasonPass_pass::SetUI_buy(bool hasPremium, bool canPay) {
    const int track = hasPremium ? Dialog_seasonPass::premiumTrack : Dialog_seasonPass::freeTrack;
    Node* cell = trackColumn(track).Find(tool::StrN(Dialog_seasonPass::level_id()));
    if (!cell || Dialog_seasonPass::CellsForSale(hasPremium).empty()) return;
    Node& button = cell->Get("btn_buy");
    button.SetActive(true);
    engine::Frame frame = button.GetFrame();
    frame.offsetMin.x = hasPremium ? -freeTrackPitch : 0;
    button.SetFrame(frame);
    const std::string price = tool::StrN(config_price::PRICE_SEASONPASS_LEVELUP.amount);
    button.Get<engine::Text>("cost/t").SetText(canPay ? price : tool::Set_red_light(price));
}

void Dialog_seasonPass_pass::SetUI_guide(int level) {
    const int current = Dialog_seasonPass::level_id();
    Node& entry = levelContent().Get("guide/" + tool::StrN(level));
    entry.Get("bg/selector").SetActive(level <= current);
    entry.Get<engine::Image>("bg/selector").SetFill(level < current ? 1 : shareOfLevel());
    entry.Get("dis").SetActive(level >= current);
}

void Dialog_seasonPass_pass::SetUI_unlockBtns(bool hasPremium) {
    const ProductPrice& price = json_product::Get_price("seasonpass");
    Node& block = unlockBlock();
    block.Get<engine::Text>("track_0/purchased/t").SetText(json::strUI(text::active));
    block.Get<engine::Text>("track_1/purchased/t").SetText(json::strUI(text::active));
    block.Get("track_1/purchased").SetActive(hasPremium);
    block.Get("track_1/btn_purchase").SetActive(!hasPremium);
    block.Get<engine::Text>("track_1/btn_purchase/t").SetText(tool::StrN(price.amount));
    block.Get<engine::Image>("track_1/btn_purchase/icon")
        .SetPicture("new/icon/resource/" + price.type + "_small");
}

}  // namespace orvanthal
