/*
 * Collects rewards from four sources in turn, each by asking the game what is ready and then
 * claiming it. Claims that hand out a task go through Errand::Run; those made by pressing a button
 * are followed by Errand::Settle where the next step builds on them. What is ready is asked anew
 * after each purchase, because a claim changes it.
 */
#include "Gifts.h"

#include <algorithm>

#include "Errand.h"
#include "data/progress/json_routineEvent.h"
#include "data/shop/json_chain_package.h"
#include "play/Player.h"
#include "player/store/userData.h"
#include "player/wallet/Resource.h"
#include "progress/events/Dialog_routineEvent.h"
#include "progress/events/Dialog_routineEvent_quest.h"
#include "progress/events/Dialog_seasonPass.h"
#include "progress/events/Dialog_seasonPass_quest.h"
#include "progress/quests/Quest.h"
#include "progress/quests/Quest_item.h"
#include "shop/offers/Dialog_chainPackage.h"
#include "shop/offers/Lobby_shop_item_100.h"

using namespace orvanthal;

void Gifts::TakeAll() {
    TakeQuests();
    TakeSeasonPass();
    TakeFreeSteps();
    TakeFestival();
}

void Gifts::TakeQuests() {
    for (const char* type : {"daily", "weekly", "repeat", "special"}) {
        const std::vector<int> finished = Quest::FinishedIds(type);
        if (!finished.empty()) Errand::Run(Quest_item::Process_reward(finished));
    }
}

void Gifts::TakeSeasonPass() {
    // Pressed before the waiting cells are asked for, so that levels gained by these rewards can
    // count among them.
    for (const int id : Dialog_seasonPass_quest::FinishedIds()) Dialog_seasonPass_quest::Press_reward(id);
    const bool hasPremium = false;
    for (const auto& [track, level] : Dialog_seasonPass::WaitingCells(hasPremium)) {
        Dialog_seasonPass::Press_get(track, level);
        Errand::Settle();
    }
}

void Gifts::TakeFreeSteps() {
    // The purchase itself moves the state to the next step, which is why it is read again each
    // round. Contains comes first: behind the last step there is no row whose price could be
    // looked up.
    for (int step = userData::chainPackage_state_id();
         json_chain_package::data.Contains(step) && json_chain_package::price_type(step) == "free";
         step = userData::chainPackage_state_id()) {
        Dialog_chainPackage::Show();
        Player::Do({"press", "dialog_chainPackage/layout/items/scrollview/viewport/content/" +
                                 std::to_string(step) + "/btns/btn_buy"});
        Errand::Settle();
        Dialog_chainPackage::Hide();
    }
    // This ladder stops at the first step that asks for an advert, even if free ones follow it.
    while (!Lobby_shop_item_100::isFinished() && !Lobby_shop_item_100::Get_rewardValue().isPriceAd)
        Errand::Run(Lobby_shop_item_100::Get_reward());
}

// The dearest first: what is rare elsewhere. So the currency is saved until it can be had.
void Gifts::TakeFestival() {
    const std::vector<int> finished = Dialog_routineEvent_quest::FinishedIds();
    // Claimed before the shopping, so that currency from the quests can be spent right below.
    if (!finished.empty()) Errand::Run(Dialog_routineEvent_quest::Process_reward(finished));

    const int round = userData::routineEvent_round_current();
    std::vector<int> offers = json_routineEvent::data.Ids();
    std::erase_if(offers, [&](int id) { return !json_routineEvent::isAbleThisSeason(id, round); });
    std::ranges::sort(offers, std::greater{}, json_routineEvent::price_amount);
    for (const int id : offers) {
        while (userData::Get_rewardedCount_routineEvent(id) < json_routineEvent::reward_limit(id)) {
            const bool canPay = Errand::Run(
                Resource::IsEnough(Dialog_routineEvent::currency_key(), json_routineEvent::price_amount(id)));
            // Leaves the whole method, not just this offer: with 500 in hand and offers at 800 and
            // 100, neither is bought and the 500 wait for the dear one. Offers that have reached
            // their limit don't block the cheaper ones.
            if (!canPay) return;
            BuyAtFestival(id);
        }
    }
}

void Gifts::BuyAtFestival(int offer) {
    Dialog_routineEvent::Show();
    // The offers stand on the reward tab, so it is pressed before the offer's own button.
    Player::Do({"press", "dialog_routineEvent/layout/tap/btn_reward"});
    Player::Do({"press", "dialog_routineEvent/layout/scrollview_reward/viewport/content/" +
                             std::to_string(offer) + "/btns/btn_buy"});
    Errand::Settle();
    Dialog_routineEvent::Hide();
}
