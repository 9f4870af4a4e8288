/*
 * Turns a letter into a row of the post box and, when it is pressed, into rewards. Init shows the
 * letter's items and sums their amounts by key; a press makes the rewards from these sums and
 * hands them to Postbox::Consume. Check belongs before Init, which looks up ids without testing
 * them. Both take their items from itemsInSlots and so speak of the same ones.
 */
#include "progress/post/Postbox_item.h"

#include <algorithm>
#include <span>
#include <stdexcept>

#include "app/tool/SmallIcon.h"
#include "app/tool/tool.h"
#include "app/widgets/GrowWithWords.h"
#include "backend/documents/walletSum.h"
#include "data/battle/json_unit.h"
#include "data/items/json_resource.h"
#include "data/json.h"
#include "items/generators/ItemManager_generator.h"
#include "items/generators/Rewards_generator.h"
#include "platform/ui/Button.h"
#include "platform/ui/Image.h"
#include "platform/ui/Text.h"
#include "progress/post/Postbox.h"
#include "shop/store/iap.h"

namespace orvanthal {
namespace {

constexpr size_t postSlots = 3;
constexpr int firstUnseenId = 999;
constexpr int lifeTowerIdsFrom = 9000;
constexpr std::string_view lifeTowerKey = "item_tower_";
constexpr std::string_view advertMark = "ad_";

// With five items this gives the first three, with one just that one. The span points into the
// letter, which must outlive it.
std::span<const Record> itemsInSlots(const Postbox_item::Letter& letter) {
    return std::span(letter.items).first(std::min(letter.items.size(), postSlots));
}

struct SlotKey {
    std::string key;
    bool needsAdvert = false;
};

// For an id above 9000 the key carries the whole id, "item_tower_9101" for 9101, and addLifeTower
// gets the tower 101 back out of it. Otherwise it is the resource's key, out of which the first
// "ad_" is cut: "ad_box_gem" would give "box_gem" and the need for an advert, and so be summed
// with a plain "box_gem".
SlotKey slotKeyOf(int id) {
    if (id > lifeTowerIdsFrom) return {std::string(lifeTowerKey) + tool::StrN(id)};
    std::string key = json_resource::key(id);
    const size_t mark = key.find(advertMark);
    if (mark == std::string::npos) return {key};
    return {key.erase(mark, advertMark.size()), true};
}

// Empty for a slot that stays hidden.
std::string slotIcon(int id, const std::string& key) {
    if (id == 9101 || id == 9102) return "new/icon/unit/" + tool::StrN(id - lifeTowerIdsFrom) + "_small";
    return id >= firstUnseenId ? "" : SmallIcon(key);
}

bool isKnownGift(int id) {
    if (id <= lifeTowerIdsFrom) return json_resource::data.Contains(id);
    return std::ranges::count(json_unit::ids_lifetower, id - lifeTowerIdsFrom) > 0;
}

// One tower, whatever the amount.
void addLifeTower(Reward_records& rewards, const std::string& key) {
    const int id = tool::ToInt(key.substr(lifeTowerKey.size())) - lifeTowerIdsFrom;
    rewards.push_back(ItemReward(ItemManager_generator::new_lifetower_stats_fixedUnitIdGradeId(id, -1)));
    rewards.back().Set("id", id);  // for the history
}

}  // namespace

// A missing field reads as -1 and fails like a negative one; an amount of 0 passes. Items beyond
// the slots aren't looked at.
void Postbox_item::Check(const Letter& letter) {
    for (const Record& item : itemsInSlots(letter)) {
        const int id = item.Int("item_id", -1);
        if (id < 0 || item.Int("amount", -1) < 0)
            throw std::invalid_argument("a reward lacks its id or amount");
        if (!isKnownGift(id)) throw std::invalid_argument("there is no gift " + tool::StrN(id));
    }
}

void Postbox_item::Init(const Letter& checkedLetter) {
    letter = checkedLetter;
    GetNode().Rename("postItem_" + letter.key);
    for (const char* button : {"btn_reward", "btn_get"}) {
        GetNode().Get<engine::Button>(button).OnPress([this] { Press_get(); });
    }
    // SetUI_rewards has to be first: it may set letter.isAd, by which SetUI_buttons chooses the
    // icon and the words.
    SetUI_rewards();
    SetUI_buttons();
    SetUI_item();
}

void Postbox_item::SetUI_rewards() {
    int place = 0;
    for (const Record& item : itemsInSlots(letter)) {
        const int id = item.Int("item_id"), amount = item.Int("amount");
        const auto [key, needsAdvert] = slotKeyOf(id);
        letter.isAd = letter.isAd || needsAdvert;
        // Two items of the same key, say 100 and 50, fill two slots but become one reward of 150.
        rewards_temp[key] = walletSum(rewards_temp[key], amount);

        engine::Node& slot = GetNode().Get("reward/" + tool::StrN(place++));
        const std::string icon = slotIcon(id, key);
        if (icon.empty()) continue;
        slot.SetActive(true);
        slot.Get<engine::Image>("icon").SetPicture(icon);
        slot.Get<engine::Text>("t_amount").SetText(tool::StrN(amount));
    }
}

// "btn_get" is for those who never see an advert, and files a mail that brings nothing.
void Postbox_item::SetUI_buttons() {
    engine::Node& row = GetNode();
    // The purchase changes which button shows, not letter.isAd, which Press_get passes on as it
    // is.
    const bool isPlain = iap::isPurchased_removead || letter.items.empty();
    row.Get("btn_get").SetActive(isPlain);
    row.Get("btn_reward").SetActive(!isPlain);
    row.Get("btn_reward/icon_ad").SetActive(letter.isAd);
    row.Get<engine::Text>("btn_get/t")
        .SetText(json::strUI(letter.items.empty() ? text::removeLetter : text::get));
    row.Get<engine::Text>("btn_reward/t").SetText(json::strUI(letter.isAd ? text::watchAdvert : text::get));
}

void Postbox_item::SetUI_item() {
    GetNode().Get<engine::Text>("t_title").SetText(letter.title);
    GetNode().Get<engine::Text>("t_content").SetText(letter.content);
    GetNode().Get<engine::Text>("t_leftTime").SetText(letter.leftTime);
    GrowWithWords(GetNode(), GetNode().Get<engine::Text>("t_content"));
}

// The sums stay as they are, so each press makes its rewards afresh. The key "nothing" adds none,
// and a letter without items is still sent to Consume, with an empty list.
void Postbox_item::Press_get() const {
    Reward_records rewards;
    for (const auto& [key, amount] : rewards_temp) {
        if (key.starts_with(lifeTowerKey)) {
            addLifeTower(rewards, key);
        } else if (key != "nothing") {
            rewards.push_back(Rewards_generator::Get_resource(key, amount));
        }
    }
    Postbox::Consume({letter.title, letter.key, rewards, letter.isAd});
}

}  // namespace orvanthal
