// The part of ads that knows who pays which reward.

#include "app/tool/tool.h"
#include "backend/telemetry/anal.h"
#include "data/reading/pieces.h"
#include "player/store/userData.h"
#include "progress/post/Postbox.h"
#include "progress/quests/Quest_mission.h"
#include "progress/results/Dialog_result.h"
#include "shop/Dialog_resetDailyShop.h"
#include "shop/Lobby_shop.h"
#include "shop/adverts/ads.h"
#include "shop/offers/Lobby_shop_item_100.h"
#include "shop/refills/Dialog_chargeStoneDeath.h"
#include "shop/refills/Dialog_chargeSweep.h"

namespace orvanthal {
namespace {

void payMission(const std::string& period, int missionId) {
    const bool isTaken = period == "daily" ? userData::Is_rewarded_dailyMission(missionId)
                                           : userData::Is_rewarded_weeklyMission(missionId);
    if (isTaken) return;
    anal::Track_ad("quest_mission_" + period + "_ad", "quest");
    Quest_mission::Get_reward(period, missionId);
}

}  // namespace

engine::OrderedMap<ads::Reward> ads::rewards{
    {"clearBox", {Dialog_result::Get_boxMore, "stage_clear_more_box", "battle"}},
    {"AD_POSTBOX", {[] { Postbox::Get_reward().Detach(); }, "post_ad", "postbox"}},
    {"AD_CHARGE_STONEDEATH",
     {[] { Dialog_chargeStoneDeath::Charge_deathstone("ad").Detach(); }, "charge_stonedeath_ad",
      "charge_stonedeath"}},
    {"AD_CHARGE_SWEEP",
     {[] { Dialog_chargeSweep::Charge_sweep("ad").Detach(); }, "charge_sweep_ad", "charge_sweep"}},
    {"SHOP_ITEM_100AD", {[] { Lobby_shop_item_100::Get_reward().Detach(); }, "shop_100_ad", "shop"}},
    {"RESET_DAILY_SHOP", {Dialog_resetDailyShop::Get_reward, "reset_dailyshop_ad", "shop"}},
};

// Beside the keys of the table: "shop_<shop id>", "shopId4_<step>", "missionAd_<daily|weekly>_<mission>".
void ads::Pay(const std::string& key) {
    if (key.starts_with("missionAd_")) {
        const std::vector<std::string> words = pieces(key, '_');
        return payMission(words.at(1), tool::ToInt(words.at(2)));
    }
    if (key.starts_with("shop")) {
        const std::string offer = key.substr(key.find_first_of("0123456789"));  // "61", "4_0"
        Lobby_shop::Get_reward_byAd(offer);
        anal::Track_ad("shop_" + pieces(offer, '_').front() + "_ad", "shop");
    } else if (const Reward* reward = rewards.Find(key)) {
        reward->pay();
        anal::Track_ad(reward->trackingId, reward->from);
    } else {
        CountWatched();
    }
}

}  // namespace orvanthal
