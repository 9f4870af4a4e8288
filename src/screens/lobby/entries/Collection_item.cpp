/*
 * Shows one collection entry and pays out its reward. Init stores which entry this is, wires the
 * button, splits the configured reward into a kind and an amount, and then draws. The drawing
 * reads the state from userData_collection: "dis" shows until the entry is completed, and the
 * button shows while a completed entry still has its reward to give. Press_reward uses the kind
 * and amount that Init stored, so Init has to run first.
 */
#include "lobby/entries/Collection_item.h"

#include "app/config/configs.h"
#include "app/gains/Fx.h"
#include "app/sound/Sound.h"
#include "app/tool/tool.h"
#include "app/tool/v.h"
#include "platform/scene/Node.h"
#include "platform/ui/Button.h"
#include "platform/ui/Image.h"
#include "platform/ui/Text.h"
#include "player/persistence/userData_collection.h"
#include "player/wallet/Resource.h"

namespace orvanthal {

void Collection_item::Init(int id, const std::string& type) {
    item_id = id;
    item_type = type;
    GetNode().Get<engine::Button>("btn_reward").OnPress([this] { Press_reward(); });
    const std::string reward = configs::COLLECTION_REWARD;
    // The cut is at the first underscore: "gem_50" would give the type "gem" and the amount 50, so
    // the type itself can't hold an underscore.
    const size_t cut = reward.find('_');
    reward_type = reward.substr(0, cut);
    reward_amount = tool::ToInt(reward.substr(cut + 1));
    SetUI();
}

void Collection_item::SetUI() {
    SetUI_icon();
    SetUI_lock();
}

void Collection_item::SetUI_icon() {
    GetNode().Get<engine::Image>("icon").SetPicture(v::getIcon(item_type, item_id, true));
}

void Collection_item::SetUI_lock() {
    const bool isCompleted = userData_collection::isCompleted(item_type, item_id);
    const bool hasReward = isCompleted && !userData_collection::isRewarded(item_type, item_id);
    GetNode().Get("dis").SetActive(!isCompleted);
    GetNode().Get("btn_reward").SetActive(hasReward);
    if (hasReward) SetUI_reward();
}

void Collection_item::SetUI_reward() {
    GetNode().Get<engine::Text>("btn_reward/t_value").SetText(tool::StrN(reward_amount));
    GetNode().Get<engine::Image>("btn_reward/icon").SetPicture("new/icon/resource/" + reward_type + "_small");
}

void Collection_item::Press_reward() {
    Sound::Playsfx("upgrade");
    Resource::Increase(reward_type, reward_amount, "collection").Detach();
    Fx::Show_rewardResource(reward_type, reward_amount);
    userData_collection::Set_rewarded(item_type, item_id);
    GetNode().Get("btn_reward").SetActive(false);
}

}  // namespace orvanthal
