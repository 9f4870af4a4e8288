/*
 * Drives the panel for one placed tower. Show stores the tower in selected_unit, binds the buttons
 * and fills the panel and its strip from the tower's upgrade cards and the hand. Each press
 * handler checks isNull_selectedUnit before it touches the tower, because the tower can vanish
 * while the panel is open. A bought upgrade changes the card's usage, the tower's stats and the
 * hand, and then SetUI draws everything afresh. Removal goes through a question, whose answer runs
 * Process_removeUnit.
 */
#include "battle/units/Battle_upgrade.h"

#include "app/sound/Sound.h"
#include "app/tool/Filled.h"
#include "app/tool/tool.h"
#include "app/windows/Dialog_notice.h"
#include "app/windows/Toast.h"
#include "battle/Battle.h"
#include "battle/Battle_towerPoint.h"
#include "battle/cards/Battle_deck.h"
#include "battle/cards/CardFace.h"
#include "battle/fx/Effects.h"
#include "battle/units/Unit.h"
#include "battle/units/Unit_stat.h"
#include "battle/units/Units.h"
#include "battle/windows/Dialog_unitDetail_ingame_installed.h"
#include "data/battle/json_unit.h"
#include "data/battle/json_unit_upgrade.h"
#include "data/json.h"
#include "platform/animation/Animator.h"
#include "platform/ui/Button.h"
#include "platform/ui/Image.h"
#include "platform/ui/Text.h"
#include "player/store/userData.h"
#include "progress/tutorial/Tutorial.h"

namespace orvanthal {
namespace {

constexpr int panelSlots = 3;
constexpr int usagePips = 7;

engine::Node& slotButton(int slot) { return Battle::trUpgrade().Get(tool::StrN(slot)); }

// Needs a living selected_unit, so callers check isNull_selectedUnit first. A tower with fewer
// cards than the slot asks for makes at() throw. The result is the tower's own card, not a copy,
// so a change to its usage lasts.
UpgradeCard& shownUpgrade(int slot) {
    return Battle_upgrade::selected_unit->stats->upgradeCards.at(static_cast<size_t>(slot));
}

void showPanel(bool isShown) {
    Battle::trUpgrade().SetActive(isShown);
    Battle::trUpgradeInfo().SetActive(isShown);
}

void bindPanelButton(std::string_view path, std::function<void()> press) {
    engine::Button& button = Battle::trUpgrade().Get<engine::Button>(path);
    // Show binds again for each tower. Without this, one press would run its action as often as
    // the panel has been opened.
    button.RemoveListeners();
    button.OnPress(std::move(press));
}

// The limit is checked before Pay, so a full slot costs nothing: with a maximum of 3, usages 0 to
// 2 go on to Pay and 3 gets the toast.
bool payForUpgrade(const UpgradeCard& card) {
    if (card.usage >= card.upgrade_max) {
        Toast::Show(json::strUI(text::fullyUpgraded), "negative");
        return false;
    }
    return Battle_towerPoint::Pay(card.price);
}

}  // namespace

engine::Ref<Unit> Battle_upgrade::selected_unit;

void Battle_upgrade::Show(Unit& unit) {
    // For a life tower the panel is only hidden, and the method ends before anything is selected
    // or bound.
    if (userData::HasItem("lifetower", unit.uniqueId)) {
        showPanel(false);
        return;
    }
    selected_tower_type = "unit";
    // Must be set before SetUI, which would otherwise take the tower for gone and ask for the
    // deck.
    selected_unit = unit;
    isShow = true;
    Bind_buttons();
    showPanel(true);
    Tutorial::Show(topic::upgradePanel);
    SetUI();
    Hide_info();
}

void Battle_upgrade::Bind_buttons() {
    // The handlers hold the slot alone and look up selected_unit when pressed, so they act on
    // whichever tower is selected then.
    for (int slot = 0; slot < panelSlots; ++slot)
        bindPanelButton(tool::StrN(slot), [slot] { Press_upgrade(slot); });
    bindPanelButton("btns/btn_cancel", Press_cancel);
    bindPanelButton("btns/btn_info", Press_info);
    bindPanelButton("btn_picture", Press_info);
    bindPanelButton("btn_remove", Press_remove);
}

// With the selection empty, a late press or answer finds no tower and ends. With isShow false,
// isNull_selectedUnit then doesn't ask for the deck again.
void Battle_upgrade::Hide() {
    showPanel(false);
    selected_unit = nullptr;
    selected_tower_type.clear();
    isShow = false;
    Battle::Unlock_camera();
}

// More than a question, since it may switch the panel for the deck. Callers must leave the tower
// alone when it returns true.
bool Battle_upgrade::isNull_selectedUnit() {
    if (selected_unit) return false;
    if (isShow) Battle::Show_deck();  // closes the panel, and leaves the player with something to press
    return true;
}

void Battle_upgrade::RefreshUI() {
    if (isShow) SetUI();
}

void Battle_upgrade::SetUI() {
    if (isNull_selectedUnit()) return;
    const int towerId = selected_unit->towerId;
    Battle::trUpgrade()
        .Get<engine::Text>("btn_remove/t_limit")
        .SetText(tool::StrN(Battle::count_remove_card));
    // The same limit at which Press_remove refuses.
    Battle::trUpgrade().Get("btn_remove/dis").SetActive(Battle::count_remove_card <= 0);
    Battle::trUpgradeInfo().Get<engine::Image>("icon").SetPicture("new/icon/unit/" + tool::StrN(towerId));
    for (int slot = 0; slot < panelSlots; ++slot) {
        SetUI_button(slot);
        SetUI_usage(towerId, shownUpgrade(slot).usage, slot);
    }
    Offer_tutorial();
}

void Battle_upgrade::SetUI_button(int slot) {
    const UpgradeCard& card = shownUpgrade(slot);
    const int uniqueId = selected_unit->uniqueId;
    engine::Node& button = slotButton(slot);
    // A slot shows while the hand has its card and the tower can still take it. After the last
    // allowed use it goes, even if the hand holds more such cards.
    button.SetActive(Battle_deck::Has_upgrade_card(uniqueId, slot) && card.usage < card.upgrade_max);
    if (!button.IsActive()) return;

    CardFace::Show(button, Card::Upgrade(uniqueId, slot));
    const std::string amount = tool::Set_yellow(json_unit_upgrade::Get_strAmount(card.id));
    button.Get<engine::Text>("t").SetText(Filled(json_unit_upgrade::name(card.id), {{"##", amount}}));
    CardFace::Show_count(button, Battle_deck::upgrade_cards_current.At(uniqueId).At(slot));
    CardFace::Show_able(button, card.price);
}

void Battle_upgrade::SetUI_usage(int towerId, int usage, int slot) {
    engine::Node& strip = Battle::trUpgradeInfo().Get(tool::StrN(slot));
    // A slot without an upgrade key in the tower's row has no strip, and nothing more is read for
    // it.
    strip.SetActive(!json_unit::getUpgradeKeyIngame(towerId, slot).empty());
    if (!strip.IsActive()) return;

    strip.Get<engine::Text>("t").SetText(CardFace::UpgradeName(towerId, slot));
    const int most = json_unit::Get_upgradeMax(towerId, slot);
    strip.Get<engine::Text>("place/t").SetText(
        json::strUI(usage < most ? text::needsUpgradeCard : text::fullyUpgraded));
    // With a maximum of 5 and 2 used, pips 0 to 4 show, 2 to 4 of them with "dis", and pips 5 and
    // 6 are hidden. A maximum above 7 still shows seven.
    for (int i = 0; i < usagePips; ++i) {
        engine::Node& pip = strip.Get("usage/" + tool::StrN(i));
        pip.SetActive(i < most);
        pip.Get("dis").SetActive(i >= usage);
    }
}

// The hint about missing cards comes only until the panel's own topic is complete.
void Battle_upgrade::Offer_tutorial() {
    if (Battle_deck::upgrade_cards_current.Contains(selected_unit->uniqueId)) {
        Tutorial::Show(topic::upgradePanel);
    } else if (!Tutorial::IsComplete(topic::upgradePanel)) {
        Tutorial::Show(topic::noUpgradeCard);
    }
}

void Battle_upgrade::Press_upgrade(int slot) {
    Sound::Playsfx("upgrade");
    if (isNull_selectedUnit()) return;
    Unit& unit = *selected_unit;
    UpgradeCard& card = shownUpgrade(slot);
    // The hand is asked first, so a press without a card neither costs anything nor shows a toast.
    // Up to here the tower is unchanged.
    if (!Battle_deck::Has_upgrade_card(unit.uniqueId, slot) || !payForUpgrade(card)) return;

    // Usage and hand both change before SetUI, which reads them to decide which buttons and pips
    // to show.
    ++card.usage;
    unit.stats->Add_upgrade("upgrade", card.id);
    // Show_range reads the range only when it is called, so a new range has to be drawn again.
    if (unit.stats->range() > 0 && json_unit_upgrade::Get_upgradeKey(card.id) == "range")
        unit.Show_range(true);
    Battle_deck::Consume_upgrade_card(unit.uniqueId, slot);
    Units::SetUI_progressUpgrades(unit.uniqueId_battle);
    Units::SetUI_badgeUpgrades(unit.uniqueId);
    SetUI();

    slotButton(slot).Get<engine::Animator>().Play("touch", true);
    const bool isWide = json_unit::place_width(unit.towerId) >= 3;
    Effects::Show(isWide ? "new/fx/fx_upgrade_3x2" : "new/fx/fx_upgrade_2x2",
                  unit.tr_fx_upgrade->WorldPosition(), 2);
}

void Battle_upgrade::Press_cancel() {
    // Comes before Hide, which empties selected_unit.
    if (!isNull_selectedUnit()) Units::Set_select_unit(selected_unit->uniqueId_battle);
    Hide();
}

void Battle_upgrade::Press_info() {
    if (!isNull_selectedUnit()) Dialog_unitDetail_ingame_installed::Show(*selected_unit);
}

void Battle_upgrade::Press_remove() {
    if (isNull_selectedUnit()) return;
    if (Battle::count_remove_card <= 0) {
        Toast::Show(json::strUI(text::noneLeftForNow), "negative");
        return;
    }
    const std::string& remove = json::strUI(text::removeTower);
    const std::string question =
        FilledWithWords(json::strUI(text::removeTowerQuestion), {{"{name}", json::strUI(text::tower)}});
    // Nothing is removed or counted yet; that waits for the answer.
    Dialog_notice::Ask(remove, question, Process_removeUnit, "submit_removeUnit");
    Battle::Unlock_camera();
}

void Battle_upgrade::Process_removeUnit() {
    // The tower may have died while the question was open. Then no removal is used up.
    if (isNull_selectedUnit()) return;
    selected_unit->Remove();
    --Battle::count_remove_card;
    Battle::Show_deck();
}

void Battle_upgrade::Show_info() {
    for (int slot = 0; slot < panelSlots; ++slot) Set_info(slot);
}

void Battle_upgrade::Set_info(int slot) {
    if (isNull_selectedUnit() || shownUpgrade(slot).IsEmpty()) return;
    const int id = shownUpgrade(slot).id;
    const std::string amount = tool::Set_yellow(json_unit_upgrade::Get_strAmount(id));
    slotButton(slot).Get("info").SetActive(true);
    slotButton(slot).Get<engine::Text>("info/t").SetText(
        Filled(json_unit_upgrade::desc(id), {{"##", amount}}));
}

void Battle_upgrade::Hide_info() {
    for (int slot = 0; slot < panelSlots; ++slot) slotButton(slot).Get("info").SetActive(false);
}

}  // namespace orvanthal
