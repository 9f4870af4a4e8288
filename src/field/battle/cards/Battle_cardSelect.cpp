#include "battle/cards/Battle_cardSelect.h"

#include <algorithm>
#include <utility>

#include "app/config/config_limit.h"
#include "app/sound/Sound.h"
#include "app/tool/Filled.h"
#include "app/tool/Highlighted.h"
#include "app/tool/separators.h"
#include "app/tool/tool.h"
#include "app/windows/Toast.h"
#include "battle/Battle.h"
#include "battle/cards/Battle_cardSelect_item.h"
#include "battle/cards/Battle_cardSelect_picker.h"
#include "battle/cards/Battle_deck.h"
#include "battle/cards/Card.h"
#include "data/battle/json_buffcard.h"
#include "data/json.h"
#include "platform/animation/Animator.h"
#include "player/store/userData.h"
#include "progress/tutorial/Prolog.h"
#include "progress/tutorial/Tutorial.h"
#include "shop/adverts/ads.h"
#include "shop/store/iap.h"

namespace orvanthal {
namespace {

constexpr int firstHandSize = 3;
constexpr int arrowTowerId = 0;
// Five cards fill the table; fewer are shown larger.
constexpr float cardsAcross = 5;
constexpr float largestCards = 1.5f;

bool isBeginner() { return userData::Get_cleared_stage_id("tiny") <= 0; }
int freeRedrawsLeft() { return config_limit::countMax_changeCard_free - Battle::countChangeCards_free; }
int advertRedrawsLeft() { return config_limit::countMax_changeCard_ad - Battle::countChangeCards_ad; }

// Paid drafts offer a tower only as often as it may be built.
void countDownTowers(const std::vector<std::string>& taken) {
    for (const std::string& key : taken) {
        const Card card = Card::Read(key);
        int* left = card.kind == Card::Kind::Tower ? Battle_deck::tower_card_left.Find(card.id) : nullptr;
        if (left && *left > 0) --*left;
    }
}

void explainTaken(const std::vector<std::string>& taken) {
    for (const std::string& key : taken) {
        const Card::Kind kind = Card::Read(key).kind;
        if (kind == Card::Kind::Tower) continue;
        Tutorial::Show(kind == Card::Kind::Upgrade ? topic::upgradeCards : topic::powerCards);
        return;
    }
}

}  // namespace

bool Battle_cardSelect::Show_cards(std::string_view type) {
    if (window.IsOpen()) return false;
    const std::vector<std::string> cards = Battle_cardSelect_picker::GenerateCards(type);
    if (cards.empty()) return false;

    const bool isFirst = type == "first";
    selectType = type;
    targetCountSelectCard = isFirst ? std::min(firstHandSize, static_cast<int>(cards.size())) : 1;
    isUsedRefresh = false;
    Show();
    SetUI(cards);
    window.Root().Get<engine::Animator>().Play("show", true);  // the hand has its own size only now
    Tutorial::Show(isFirst && isBeginner() ? topic::firstDraft : topic::laterDrafts);
    return true;
}

void Battle_cardSelect::Show() {
    window.Open();
    // The very first battle begins behind the end of the prologue, and stirs as that lifts.
    Prolog::isShow() ? hold.Slow() : hold.Stop();
    window.Label("t_title", text::newCards);
    window.Label("btns/btn_submit/t", text::take);
    window.Button("btns/btn_submit").OnPress(Press_submit);
    window.Button("btns/btn_redraw").OnPress([] { Press_redraw(freeRedrawsLeft() > 0 ? "free" : "ad"); });
}

void Battle_cardSelect::Hide() {
    if (!window.IsOpen()) return;
    Close();
    Tutorial::Show(topic::towerCards);
    if (Battle::map_name == "tiny" && Battle::stage_id >= 2) Tutorial::Show(topic::camera);
}

void Battle_cardSelect::Close() {
    if (window.IsOpen()) Toast::Hide();  // it lies over the hand, and would take the next drag
    window.Close();
    hold.End();
    selectedCards.clear();
}

void Battle_cardSelect::SetUI(const std::vector<std::string>& cards) {
    selectedCards.clear();
    engine::Node& items = window.Get("items");
    items.DestroyChildren();
    items.SetScale(std::clamp(cardsAcross / static_cast<float>(cards.size()), 1.0f, largestCards));
    for (const std::string& key : cards) {
        engine::Node& item = window.Get("template").CloneInto(items);
        item.Rename(key);
        item.SetActive(true);
        item.Add<Battle_cardSelect_item>();
        if (Card::Read(key).kind == Card::Kind::Upgrade) Tutorial::Show(topic::upgradeOnOffer);
    }
    window.Text("t_desc").SetText(Description());
    SetUI_info(cards);
    SetUI_btnSubmit();
    SetUI_btnRedraw();
}

std::string Battle_cardSelect::Description() {
    const std::string count = Highlighted(targetCountSelectCard);
    return Filled(json::strUI(text::pickCards), {{"{count}", count}}) + "\n" +
           tool::Set_yellow(json::strUI(text::cardsGoIntoHand));
}

// The name of a power card doesn't tell what it does.
void Battle_cardSelect::SetUI_info(const std::vector<std::string>& cards) {
    window.Get("info").SetActive(false);
    for (const std::string& key : cards) {
        const Card card = Card::Read(key);
        if (card.kind != Card::Kind::Buff) continue;
        const std::string name = tool::Set_yellow(json_buffcard::Get_name(card.id));
        window.Get("info").SetActive(true);
        window.Text("info/t").SetText(Filled(json::strUI(text::powerCard), {{"{name}", name}}) + "\n" +
                                      json_buffcard::Get_desc(card.id));
    }
}

void Battle_cardSelect::SetUI_itemsAll() {
    for (auto* item : window.Get("items").FindAllBelow<Battle_cardSelect_item>()) item->SetUI();
}

void Battle_cardSelect::SetUI_btnSubmit() {
    window.Get("btns/btn_submit").SetActive(std::ssize(selectedCards) >= targetCountSelectCard);
}

void Battle_cardSelect::SetUI_btnRedraw() {
    const bool isFree = freeRedrawsLeft() > 0;
    engine::Node& button = window.Get("btns/btn_redraw");
    button.SetActive(!isUsedRefresh && selectType != "first" && (isFree || advertRedrawsLeft() > 0));
    button.Get("icon").SetActive(false);
    button.Get("icon_ad").SetActive(!isFree && !iap::isPurchased_removead);
    button.Get<engine::Text>("t_amount").SetText("");

    std::string label = json::strUI(text::redraw);
    if (!isFree) {
        label += separators::InBrackets(Highlighted(advertRedrawsLeft()) + " / " +
                                        tool::StrN(config_limit::countMax_changeCard_ad));
    }
    button.Get<engine::Text>("t").SetText(label);
}

// The tutorial goes on with the arrow tower, so a beginner who has one must take it.
bool Battle_cardSelect::Lacks_arrowTower() {
    if (selectType != "first" || Tutorial::IsComplete(topic::towerCards) || !isBeginner()) return false;
    for (const int uniqueId : Battle_cardSelect_picker::DeckTowers()) {
        if (userData::Get_itemId("unit", uniqueId) != arrowTowerId) continue;
        return std::ranges::count(selectedCards, Card::Tower(uniqueId).Key()) == 0;
    }
    return false;
}

void Battle_cardSelect::Press_submit() {
    if (std::ssize(selectedCards) != targetCountSelectCard) {
        tool::tshow_error("NOT ENOUGH SELECTED CARDS");
        return;
    }
    if (Lacks_arrowTower()) {
        window.Text("t_desc").SetText(Description() + "\n\n" +
                                      tool::Set_red(json::strUI(text::takeTheBowTower)) + "\n");
        return;
    }
    const std::vector<std::string> taken = selectedCards;
    const bool isFirst = selectType == "first";
    if (!isFirst) countDownTowers(taken);
    Battle_deck::AddCards(taken);
    Hide();
    // The tutorial leads through the beginning of the first stage.
    Battle::Show_msg(isFirst ? Battle::stage_id != 0 : !Battle::isStartedWave);
    Sound::Playsfx("click");
    explainTaken(taken);
}

void Battle_cardSelect::Press_redraw(std::string_view type) {
    if (std::exchange(isUsedRefresh, true)) return;
    SetUI_btnRedraw();
    if (type == "free" && freeRedrawsLeft() > 0) {
        Process_redraw(type);
    } else if (type == "ad" && advertRedrawsLeft() > 0) {
        iap::isPurchased_removead ? Process_redraw(type) : ads::Show_rewarded("card_redraw");
    }
}

void Battle_cardSelect::Process_redraw(std::string_view type) {
    if (!window.IsOpen()) return;  // an advert may pay out after the player has taken a card
    if (type == "ad") ++Battle::countChangeCards_ad;
    if (type == "free") ++Battle::countChangeCards_free;
    SetUI(Battle_cardSelect_picker::GenerateCards(selectType));
}

}  // namespace orvanthal
