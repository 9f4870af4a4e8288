/*
 * Keeps the register of the towers on the field, by battle id, with side lists for seekers, buff
 * towers and the selection. The first tower added starts the battle: a delayed call sets off the
 * wave, and the battle timer begins. Removing a tower gives its card back and takes its id out of
 * the selection, so that the selected ids can be looked up without a check. CheckBuff lets every
 * listed buff tower search its area again after something has moved or gone.
 */
#include "battle/units/Units.h"

#include <algorithm>

#include "app/tool/v.h"
#include "battle/Battle.h"
#include "battle/cards/Battle_deck.h"
#include "battle/hud/TimerBattle.h"
#include "battle/units/Unit.h"
#include "data/progress/topic.h"
#include "enemies/Enemies.h"
#include "player/clock/Timeback.h"
#include "player/clock/userData_ingame.h"
#include "player/store/userData.h"
#include "towers/lifetower/Lifetower.h"

namespace orvanthal {
namespace {

constexpr float secondsToFirstWave = 2;  // of real time

engine::Ref<Timeback> firstWaveCall;

// Each card of a tower brought its upgrades into the pool; those that this one never bought leave with it.
void withdrawSpareUpgrades(const Unit& unit) {
    engine::IdMap<int>* left = Battle_deck::upgrade_card_left.Find(unit.uniqueId);
    if (!left) return;
    const std::vector<UpgradeCard>& cards = unit.stats->upgradeCards;
    for (int slot = 0; slot < std::ssize(cards); ++slot) {
        const UpgradeCard& card = cards[static_cast<size_t>(slot)];
        // The pool is keyed by the card's slot. With an upgrade_max of 5 and a usage of 2, three
        // go; a count that falls below 0 loses its entry, while one at 0 keeps it.
        int* count = left->Find(slot);
        if (card.IsEmpty() || !count) continue;
        *count -= card.upgrade_max - card.usage;
        if (*count < 0) left->Erase(slot);
    }
}

void hideSelectors() {
    for (const auto& [id, unit] : Units::units) unit->Show_selector(false);
}

}  // namespace

PerBattle<std::vector<engine::Ref<Unit>>> Units::units_seeker;
PerBattle<std::vector<engine::Ref<Unit>>> Units::units_buffer;
PerBattle<std::vector<int>> Units::selected_units;
PerBattle<engine::OrderedMap<engine::ClipRef>> Units::clips;

void Units::Init() { Clear_data(); }

void Units::End() {
    Clear_data();
    if (Battle::timer_battle) Battle::timer_battle->Destroy();
}

void Units::Clear_data() {
    if (firstWaveCall) firstWaveCall->Destroy();  // or it would start the next battle's wave
    for (const auto& [id, unit] : units) {
        if (unit) unit->GetNode().Destroy();
    }
    units.Clear();
}

void Units::Add_unit(int uniqueId_battle, Unit& unit) {
    if (units.Add(uniqueId_battle, unit)) {
        if (unit.tower_key == "seekerseye") units_seeker.emplace_back(unit);
        if (json_unit::Get_buffCount(unit.towerId) > 0) units_buffer.emplace_back(unit);
    }
    // The tower must be in units by now, because Start_battle looks at their number.
    if (!Battle::isStartedWave) Start_battle();
}

void Units::Start_battle() {
    firstWaveCall = v::trSystem().Add<Timeback>();
    firstWaveCall->SetLive(secondsToFirstWave, true, Start_wave);
    // Set at once and not when the wave comes, so a second tower placed during the wait doesn't
    // order another first wave.
    Battle::isStartedWave = true;

    if (units.size() != 1) return;
    if (Battle::timer_battle) Battle::timer_battle->Destroy();
    Battle::timer_battle = v::trSystem().Add<TimerBattle>();
    Battle::timer_battle->Begin();
}

void Units::Start_wave() {
    // Enemies is looked up when the call comes due; if there is none by then, nothing happens.
    if (Enemies* enemies = v::trSystem().Find<Enemies>()) enemies->Start_wave();
}

void Units::Remove_tower(int uniqueId, int uniqueId_battle) {
    const Unit* unit = Find(uniqueId_battle);
    // A second call for the same tower ends here, so its card is not given back twice.
    if (!unit) return;
    // This reads the tower's stats and its purchases, so it runs while the tower is still in
    // units.
    withdrawSpareUpgrades(*unit);
    ++Battle_deck::tower_card_left[uniqueId];
    Battle_deck::RefreshUI_able();  // a draft that had run dry has a card again

    std::erase(selected_units, uniqueId_battle);
    std::erase(units_seeker, unit);
    units.Erase(uniqueId_battle);
    if (unit->enemies) unit->enemies->Set_targetBaseAll();
}

void Units::Remove_buffTower(Unit& unit) {
    // The tower leaves the list before the check, or it would link itself to its targets again.
    // Remove_tower doesn't touch this list.
    if (std::erase(units_buffer, &unit) > 0) CheckBuff();
}

void Units::CheckBuff() {
    for (const auto& unit : units_buffer) unit->Check_affectedTowers();
}

Unit* Units::Find(int uniqueId_battle) {
    const engine::Ref<Unit>* unit = units.Find(uniqueId_battle);
    return unit ? unit->Get() : nullptr;
}

Unit* Units::Get_unit(std::string_view tower_key) {
    for (const auto& [id, unit] : units) {
        // With several towers of one kind, the first in the order of units is returned.
        if (unit->tower_key == tower_key) return unit.Get();
    }
    return nullptr;
}

bool Units::IsSelected(int uniqueId_battle) {
    return std::ranges::count(selected_units, uniqueId_battle) > 0;
}

void Units::Set_select_unit(int uniqueId_battle) {
    // Choosing a selected tower again takes it out. A new one replaces the selection, unless
    // multiple selection is on, when it joins the others.
    if (std::erase(selected_units, uniqueId_battle) == 0) {
        if (!userData_ingame::isSelectionMulti()) Unselect_all();
        selected_units.push_back(uniqueId_battle);
    }
    Unit* unit = Find(uniqueId_battle);
    if (!unit) {
        // The id was put in before the tower was looked up; it must not stay, because MoveTo
        // expects every selected id to be in units.
        std::erase(selected_units, uniqueId_battle);
        return;
    }
    if (isSelectedUnit()) {
        Battle::Show_upgradeBtns(*unit);
    } else {
        Battle::Show_deck();
    }
    // Comes after the list is settled, so the mark is right both for a tower just chosen and for
    // one just dropped.
    unit->Show_selector(IsSelected(uniqueId_battle));
    userData::Set_complete_tutorial(topic::selectTower);
}

void Units::Unselect_all() {
    hideSelectors();
    if (const engine::Node* node = v::trIngame().Find("layout/lifetower")) {
        if (Lifetower* lifetower = node->Find<Lifetower>()) lifetower->Set_unselect();
    }
    selected_units.clear();
}

// Unlike Unselect_all, this leaves the life tower's selection alone.
void Units::Unselect_units_all() {
    hideSelectors();
    selected_units.clear();
}

void Units::MoveTo(float x, float y) {
    // At is used without a check, which relies on Remove_tower and Set_select_unit to keep ids
    // without a tower out of the list.
    for (const int id : selected_units) units.At(id)->MoveTo(x, y);
}

void Units::SetUI_progressUpgradesAll() {
    for (const auto& [id, unit] : units) unit->SetUI_progressUpgrade();
}

void Units::SetUI_progressUpgrades(int uniqueId_battle) {
    if (Unit* unit = Find(uniqueId_battle)) unit->SetUI_progressUpgrade();
}

void Units::SetUI_badgeUpgrades(int /*id*/) {
    // The id plays no part: the badges of all towers are renewed.
    for (const auto& [id, unit] : units) unit->SetUI_badgeUpgrade();
}

engine::ClipRef Units::Clip(std::string_view key, std::string_view sound_name) {
    // The key alone decides: once a clip is stored under it, a later call gets that clip, even
    // with another sound_name.
    if (const engine::ClipRef* clip = clips.Find(key)) return *clip;
    return clips.Set(key, engine::Audio::Load(sound_name));
}

}  // namespace orvanthal
