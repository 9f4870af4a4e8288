/*
 * Lists the festival's offers for the stored round and sells them for its currency. Drawing walks
 * the offer table and keeps one row per offer, named after its id so that the next drawing finds
 * it again. A purchase runs as a claim that carries the reward, the price, a check and a mark; the
 * mark adds to the count from which purchasesLeft works out what remains.
 */
#include "progress/events/Dialog_routineEvent_reward.h"

#include <string>

#include "app/tool/Filled.h"
#include "app/tool/Highlighted.h"
#include "app/tool/separators.h"
#include "app/tool/tool.h"
#include "app/windows/Toast.h"
#include "data/json.h"
#include "data/progress/json_routineEvent.h"
#include "items/generators/Rewards_generator.h"
#include "player/store/userData.h"
#include "player/wallet/Resource.h"
#include "progress/events/Dialog_routineEvent.h"
#include "progress/rewards/Claim.h"

namespace orvanthal {
namespace {

engine::Node& offerList() {
    return Dialog_routineEvent::window.Get("layout/scrollview_reward/viewport/content");
}

// A limit of 5 with 2 bought leaves 3. The purchases are cleared when a new round begins.
int purchasesLeft(int id) {
    return json_routineEvent::reward_limit(id) - userData::Get_rewardedCount_routineEvent(id);
}

engine::Task<bool> mayBuyOffer(int id) {
    // The currency is asked first, so a player who lacks it and has also used up the offer hears
    // only of the currency.
    const bool isEnough =
        co_await Resource::IsEnough(Dialog_routineEvent::currency_key(), json_routineEvent::price_amount(id));
    if (!isEnough) {
        Toast::Show(
            FilledWithWords(json::strUI(text::notEnough), {{"{name}", Dialog_routineEvent::currency_name()}}),
            "negative");
        co_return false;
    }
    if (purchasesLeft(id) <= 0) {
        Toast::Show(json::strUI(text::noneLeftForNow), "negative");
        co_return false;
    }
    co_return true;
}

}  // namespace

// Rows that stand are kept, and so is the scroll position.
void Dialog_routineEvent_reward::SetUI_items() {
    for (const auto& [id, offer] : json_routineEvent::data) {
        engine::Node* row = offerList().Find(tool::StrN(id));
        if (json_routineEvent::isAbleThisSeason(id, userData::routineEvent_round_current())) {
            SetUI_item(row ? *row : Make_item(id), id);
        } else if (row) {
            // The offer isn't sold in this round, but its row still stands from an earlier
            // drawing.
            row->Destroy();
        }
    }
}

engine::Node& Dialog_routineEvent_reward::Make_item(int id) {
    // The template stays in the list as the source of every new row.
    engine::Node& row = offerList().Get("templateItem").CloneInto(offerList());
    row.Rename(tool::StrN(id));
    row.SetActive(true);
    row.Get<engine::Button>("btns/btn_buy").OnPress([id] { Press_buy(id).Detach(); });
    return row;
}

void Dialog_routineEvent_reward::SetUI_item(engine::Node& row, int id) {
    const RoutineEventRow& offer = json_routineEvent::data.At(id);
    const int left = purchasesLeft(id);
    // Each row goes to the end as it is drawn, so the rows finish in the table's order even when
    // new ones join old ones.
    row.SetAsLast();
    row.Get<engine::Image>().SetPicture(left > 0 ? "kit/row" : "kit/row_done");
    row.Get<engine::Text>("t_name").SetText(json_routineEvent::name(id));
    row.Get<engine::Text>("t_limit").SetText(json::strUI(text::stillLeft) + separators::Colon() +
                                             Highlighted(left) + " / " + tool::StrN(offer.reward_limit));
    row.Get<engine::Image>("icon/sprite").SetPicture("new/icon/resource/" + offer.reward_key);
    row.Get<engine::Text>("icon/t_count")
        .SetText(offer.reward_amount > 1 ? tool::StrN(offer.reward_amount) : "");
    row.Get<engine::Text>("btns/btn_buy/cost/t").SetText(Highlighted(offer.price));
    row.Get<engine::Image>("btns/btn_buy/cost/icon").SetPicture(Dialog_routineEvent::currency_icon());
}

engine::Task<> Dialog_routineEvent_reward::Press_buy(int id) {
    Claim claim{"routine_event", {}};
    claim.rewards.push_back(Rewards_generator::Get_resource(json_routineEvent::reward_key(id),
                                                            json_routineEvent::reward_amount(id)));
    claim.price = Payment::Price(Dialog_routineEvent::currency_key(), json_routineEvent::price_amount(id));
    // A refusal in the check has already shown its own message, so nothing is reported after the
    // claim.
    claim.check = [id] { return mayBuyOffer(id); };
    claim.mark = [id] {
        // Counting the purchase here lowers purchasesLeft for the redraw at the end.
        userData::Add_rewardedId_routineEvent(id);
        return true;
    };
    co_await Claim::Run(claim, isBuying);
    Dialog_routineEvent::Refresh();
}

}  // namespace orvanthal
