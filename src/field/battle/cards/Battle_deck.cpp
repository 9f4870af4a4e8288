/*
 * Keeps the hand of a battle as counts per card and mirrors towers and buffs as nodes under the
 * deck's content. Drafted keys enter through AddCards, which raises counts, clones an item for the
 * first card of its kind and then redraws. The Consume methods run the other way: they lower a
 * count and, with the last tower or buff card, remove its node. A second set of counts holds what
 * drafts may still offer. Init has to run before the hand is used, because it makes the draw
 * button and fills the tower limits.
 */
#include "battle/cards/Battle_deck.h"

#include <algorithm>
#include <limits>

#include "app/sound/Sound.h"
#include "app/state/states.h"
#include "app/tool/tool.h"
#include "app/widgets/PricePips.h"
#include "app/windows/Toast.h"
#include "battle/Battle.h"
#include "battle/Battle_towerPoint.h"
#include "battle/cards/Battle_cardSelect.h"
#include "battle/cards/Battle_cardSelect_picker.h"
#include "battle/cards/Battle_deck_item_buff.h"
#include "battle/cards/Battle_deck_item_tower.h"
#include "battle/cards/Card.h"
#include "battle/cards/CardFace.h"
#include "battle/units/Units.h"
#include "data/battle/json_unit.h"
#include "data/json.h"
#include "platform/ui/ScreenRoot.h"
#include "platform/ui/ScrollView.h"
#include "player/store/userData.h"

namespace orvanthal {
namespace {

// For a card, the name has to be its Key(), since removeFromHand finds the item by that name
// alone.
engine::Node& addToHand(std::string_view template_, std::string name) {
    engine::Node& item = Battle::trDeck().Get(template_).CloneInto(Battle_deck::trContent());
    item.Rename(std::move(name));
    item.SetActive(true);
    return item;
}

void makeDrawButton() {
    engine::Node& button = addToHand("template_draw", "btn_draw");
    button.Get<engine::Button>().OnPress(Battle_deck::Press_draw);
    button.Get<engine::Text>("t").SetText(json::strUI(text::draw));
    PricePips(button.Get("exp"), Battle_deck::price_draw);
}

// After End has cleared the content there may be no button left, hence the check for null. The
// overlay covers the button when either the points or the offer are lacking.
void refreshDrawButton() {
    engine::Node* overlay = Battle_deck::trContent().Find("btn_draw/dis");
    if (!overlay) return;
    overlay->SetActive(!Battle_deck::CanPay_draw() || !Battle_cardSelect_picker::Has_offer());
}

// What the cheapest tower in the hand costs, as long as none has been built.
int pointsForFirstTower() {
    // An empty hand has to leave here: least would stay at the largest int, and adding the draw
    // price to it in CanPay_draw would overflow.
    if (Battle::isStartedWave || Battle_deck::deck_cards_current.empty()) return 0;
    int least = std::numeric_limits<int>::max();
    for (const auto& [uniqueId, card] : Battle_deck::deck_cards_current)
        least = std::min(least, CardFace::Price(Card::Tower(uniqueId)));
    return least;
}

void removeFromHand(const Card& card) {
    if (engine::Node* item = Battle_deck::trContent().Find(card.Key())) item->Destroy();
}

// Takes one off a count, which goes with its last; tells what is left.
int takeOne(engine::IdMap<int>& counts, int key) {
    // A count of 3 becomes 2 and stays; a count of 1 becomes 0 and its entry is erased. An entry
    // therefore means at least one card, which Has_upgrade_card relies on. An unknown key also
    // gives 0, so 0 does not prove that a card was there.
    int* count = counts.Find(key);
    if (count && --*count > 0) return *count;
    counts.Erase(key);
    return 0;
}

// Drops the tower's entry along with its last slot, so that no empty inner map stays behind.
int takeOne(Battle_deck::UpgradeCounts& counts, int uniqueId, int slot) {
    engine::IdMap<int>* slots = counts.Find(uniqueId);
    if (!slots) return 0;
    const int left = takeOne(*slots, slot);
    if (slots->empty()) counts.Erase(uniqueId);
    return left;
}

// Two ways switch between "up" and "right", four go round clockwise. For another number of ways,
// or an unknown facing among four, the facing stays as it is.
std::string nextFacing(const std::string& dir, int ways) {
    if (ways == 2) return dir == "up" ? "right" : "up";
    if (ways != 4) return dir;
    if (dir == "up") return "right";
    if (dir == "right") return "down";
    if (dir == "down") return "left";
    return dir == "left" ? "up" : dir;
}

}  // namespace

PerBattle<engine::IdMap<Battle_deck::TowerCard>> Battle_deck::deck_cards_current;
PerBattle<Battle_deck::UpgradeCounts> Battle_deck::upgrade_cards_current;
PerBattle<engine::IdMap<int>> Battle_deck::buff_cards_current;
PerBattle<engine::IdMap<int>> Battle_deck::buff_cards_used;
PerBattle<engine::IdMap<int>> Battle_deck::tower_card_left;
PerBattle<Battle_deck::UpgradeCounts> Battle_deck::upgrade_card_left;

engine::Node& Battle_deck::trContent() { return Battle::trDeck().Get("viewport/content"); }

// The first draft opens last, when the draw button and the tower limits are in place.
void Battle_deck::Init() {
    Hovering_cancelArea(false);
    makeDrawButton();
    Hide_cancelArea();
    Battle::trDeck().Get<engine::ScrollView>().ScrollToStart();
    Init_data();
    Battle_cardSelect::Show_cards("first");
}

// The limit is looked up by the kind of tower but counted per owned tower, so two owned towers of
// one kind get the full limit each. Upgrade pools are not filled here; they grow as tower cards
// come in.
void Battle_deck::Init_data() {
    for (const int uniqueId : Battle_cardSelect_picker::DeckTowers()) {
        tower_card_left[uniqueId] = json_unit::limit_install_count(userData::Get_itemId("unit", uniqueId));
    }
}

// The draw button goes with the other children, so the next battle needs Init to make it again.
// The counts are not touched here.
void Battle_deck::End() {
    Battle_cardSelect::Close();
    trContent().DestroyChildren();
}

void Battle_deck::AddCards(const std::vector<std::string>& cards) {
    for (const std::string& key : cards) {
        const Card card = Card::Read(key);
        switch (card.kind) {
            case Card::Kind::Tower:
                Add_towerCard(card.id);
                break;
            case Card::Kind::Upgrade:
                Add_upgradeCard(card.id, card.slot);
                break;
            case Card::Kind::Buff:
                Add_buffCard(card.id);
                break;
        }
    }
    // Once for the whole batch: a further copy of a card only raises its number, and its item
    // shows that after this redraw.
    RefreshUI();
}

// A new entry starts at amount 0 and facing "up", so the first copy makes it 1 and creates the
// item. Further copies share that item.
void Battle_deck::Add_towerCard(int uniqueId) {
    if (++deck_cards_current[uniqueId].amount == 1) {
        addToHand("template_tower", Card::Tower(uniqueId).Key()).Add<Battle_deck_item_tower>().Init(uniqueId);
    }
    // Runs for further copies too: each tower card makes room for its own set of upgrades.
    Charge_upgradePool(uniqueId);
}

// Moves one card from the pool of offers into the hand. The hand gains it even if the pool has no
// such entry.
void Battle_deck::Add_upgradeCard(int uniqueId, int slot) {
    ++upgrade_cards_current[uniqueId][slot];
    takeOne(upgrade_card_left, uniqueId, slot);
    Units::SetUI_badgeUpgrades(uniqueId);
}

void Battle_deck::Add_buffCard(int id) {
    // The count has to rise before the item is made, because its Init draws the item and reads the
    // count through Amount().
    if (++buff_cards_current[id] == 1) {
        addToHand("template_tower", Card::Buff(id).Key()).Add<Battle_deck_item_buff>().Init(id);
    }
    // Counted on entering the hand, and not lowered when the card is played.
    ++buff_cards_used[id];
}

void Battle_deck::Charge_upgradePool(int uniqueId) {
    const int towerId = userData::Get_itemId("unit", uniqueId);
    engine::IdMap<int>& pool = upgrade_card_left[uniqueId];
    int slot = 0;
    for (const UpgradeCard& card : json_unit::getIngame_upgradeCards(towerId)) {
        // Adds to what is left instead of resetting it: with a maximum of 3, one upgrade drafted
        // and a second tower card, the slot holds 3 - 1 + 3 = 5. The slot number also advances
        // past empty cards, so it stays equal to the position in the list.
        if (!card.IsEmpty()) pool[slot] += json_unit::Get_upgradeMax(towerId, slot);
        ++slot;
    }
}

// If a draw cost 20 and the cheapest tower in the hand 50, it would take 70 points before the
// first wave and 20 afterwards.
bool Battle_deck::CanPay_draw() { return Battle::tower_point >= price_draw + pointsForFirstTower(); }

void Battle_deck::Press_draw() {
    if (!states::isIngamePlay || Battle::isPause) return;
    Sound::Playsfx("draw");
    if (!CanPay_draw()) {
        // Before the first wave the refusal may come from the points held back for a tower, so
        // Battle explains it instead of the plain toast.
        if (!Battle::isStartedWave) return Battle::Explain_refusedDraw();
        Toast::Show("Not enough tower points", "negative");
        return;
    }
    // Points are taken only once the draft has opened; a draft that returns false costs nothing.
    if (Battle_cardSelect::Show_cards("random")) Battle_towerPoint::Decrease_towerPoint(price_draw);
}

void Battle_deck::RefreshUI() {
    for (Battle_deck_item* item : trContent().FindAllBelow<Battle_deck_item>()) item->SetUI();
    refreshDrawButton();
}

// For a change of points alone: faces and counts stay as drawn.
void Battle_deck::RefreshUI_able() {
    for (Battle_deck_item* item : trContent().FindAllBelow<Battle_deck_item>()) item->SetUI_able();
    refreshDrawButton();
}

// The facing lives in the hand's entry, so a tower without a card there reads as "up".
std::string Battle_deck::Get_towerDir(int uniqueId) {
    const TowerCard* card = deck_cards_current.Find(uniqueId);
    return card ? card->dir : "up";
}

void Battle_deck::Set_towerDir(int uniqueId, std::string dir) {
    deck_cards_current.At(uniqueId).dir = std::move(dir);
}

// The tower needs a card in the hand, since Set_towerDir writes to its existing entry. Towers
// without a direction are left alone.
void Battle_deck::SetRotate(int uniqueId) {
    const int towerId = userData::Get_itemId("unit", uniqueId);
    if (!json_unit::Has_direction(towerId)) return;
    Set_towerDir(uniqueId, nextFacing(Get_towerDir(uniqueId), json_unit::dirWay(towerId)));
    RefreshUI();
}

int Battle_deck::Get_towerAmount(int uniqueId) { return deck_cards_current.At(uniqueId).amount; }

void Battle_deck::Set_towerAmount(int uniqueId, int amount) {
    deck_cards_current.At(uniqueId).amount = amount;
}

// The last card takes the entry and with it the chosen facing; a later card of this tower starts
// at "up" again.
int Battle_deck::Consume_tower_card(int uniqueId) {
    TowerCard* card = deck_cards_current.Find(uniqueId);
    if (card && --card->amount > 0) return card->amount;
    deck_cards_current.Erase(uniqueId);
    removeFromHand(Card::Tower(uniqueId));
    return 0;
}

// There is no item to remove, and the spent card does not return to the pool of offers.
int Battle_deck::Consume_upgrade_card(int uniqueId, int slot) {
    return takeOne(upgrade_cards_current, uniqueId, slot);
}

int Battle_deck::Consume_buff_card(int id) {
    const int left = takeOne(buff_cards_current, id);
    if (left == 0) removeFromHand(Card::Buff(id));
    return left;
}

bool Battle_deck::Has_upgrade_card(int uniqueId, int slot) {
    const engine::IdMap<int>* slots = upgrade_cards_current.Find(uniqueId);
    return slots && slots->Contains(slot);
}

// Takes no points: the dragged tower has already been paid for in Battle_deck_item_grabbed::Place.
void Battle_deck::SetTowerPlaced(int uniqueId) {
    Consume_tower_card(uniqueId);
    RefreshUI();
}

void Battle_deck::Show_cancelArea() {
    Battle::trDeck().SetActive(false);
    Battle::trCancelFloating().SetActive(true);
    Battle::trCancelFloating().Get<engine::Text>("t").SetText(json::strUI(text::dropHereToCancel));
}

// Leaves isHoveringCancel as it was; the next drag sets it anew as soon as it follows the finger.
void Battle_deck::Hide_cancelArea() {
    Battle::trDeck().SetActive(true);
    Battle::trCancelFloating().SetActive(false);
}

// The flag decides as well as shows: while it is set, CanStand refuses to let the dragged tower
// land.
void Battle_deck::Hovering_cancelArea(bool on) {
    isHoveringCancel = on;
    Battle::trCancelFloating().Get("selector").SetActive(on);
}

float Battle_deck::y_cancelLine() {
    const engine::Rect pixels = engine::ScreenRoot::PixelsOf(Battle::trCancelFloating().Get("pos_top"));
    return tool::Pos_screenToWorld(pixels.max).y;
}

}  // namespace orvanthal
