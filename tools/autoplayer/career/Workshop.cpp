/*
 * Turns boxes, spare items and stones into a stronger deck by calling the game's own flows and
 * waiting for each. Raising follows one pattern: list what can still rise, pick the lowest or
 * cheapest, pay, and list again, until nothing is left or the stones don't reach. The decks are
 * read from the player's data, so they must have been chosen before RaiseAll.
 */
#include "Workshop.h"

#include <algorithm>
#include <vector>

#include "Errand.h"
#include "app/config/config_limit.h"
#include "app/config/config_price.h"
#include "autoplayer/Outfit.h"
#include "data/items/json_enhance.h"
#include "dialogs/stones/Dialog_magicstones.h"
#include "lobby/basecamp/Lobby_basecamp.h"
#include "lobby/basecamp/Lobby_basecamp_artifact.h"
#include "lobby/basecamp/Lobby_basecamp_unit.h"
#include "lobby/inventory/Lobby_inventory.h"
#include "lobby/inventory/Lobby_inventory_boxes.h"
#include "lobby/inventory/Lobby_inventory_materials.h"
#include "lobby/lifestone/Lobby_lifestone_enhance.h"
#include "lobby/lifestone/Lobby_lifestone_magicstone.h"
#include "play/Player.h"
#include "player/keys_class.h"
#include "player/store/userData.h"
#include "player/wallet/Resource.h"
#include "progress/quests/Quest.h"
#include "progress/rewards/Claim.h"

using namespace orvanthal;

namespace {

constexpr int firstRisingGrade = 3;

// One level ("level_id") or grade ("grade_id") more, if the stones reach.
bool payAndRaise(const std::string& category, int uniqueId, const std::string& stat, const std::string& stone,
                 int price) {
    if (!Errand::Run(Resource::IsEnough(stone, price))) return false;
    Claim claim{category + "_" + stat, {}, Payment::Price(stone, price)};
    // The claim names the new value, not a difference, so the stat is read right before it is paid
    // for.
    claim.rise = {category, uniqueId, stat, userData::Get_item_stats(category, uniqueId).Int(stat) + 1};
    return Errand::Run(Claim::Run(claim));
}

// The lowest first, so that the deck grows evenly.
std::vector<int> byLevel(std::string_view category, std::vector<int> deck) {
    // Drops the empty places of the deck, whose ids have no item to look up. Equal levels keep
    // their order in the deck.
    std::erase_if(deck, [](int id) { return id < 0; });
    std::ranges::stable_sort(deck, {}, [&](int id) { return userData::Get_levelId(category, id); });
    return deck;
}

}  // namespace

void Workshop::OpenBoxes() {
    Lobby_inventory::Show();
    Errand::Run(Lobby_inventory_boxes::Process_openBox_all());
    // Comes after the boxes, so that materials out of them are merged too.
    Errand::Run(Lobby_inventory_materials::MergeAll());
    Lobby_inventory::Hide();
}

// Each merge may bring the next together.
void Workshop::MergeSpares() {
    const auto untilNothingChanges = [](std::string_view category, auto merge) {
        // Ends when a merge leaves the count as it was: 12 items that become 8, then 7, then stay
        // 7 take three calls. An empty category takes none, as `before` starts at 0.
        for (size_t before = 0, now = userData::data_myItems[category].size(); now != before;) {
            before = now;
            Errand::Run(merge());
            now = userData::data_myItems[category].size();
        }
    };
    untilNothingChanges("part", Lobby_basecamp::Process_mergePartAll);
    untilNothingChanges("magicstone", Lobby_lifestone_magicstone::Process_mergeAll);
}

void Workshop::DismantleSpares() {
    for (const auto ask : {Lobby_basecamp_unit::DismantleAll, Lobby_basecamp_artifact::DismantleAll}) {
        ask();
        // DismantleAll puts up a question first; this press confirms it.
        Player::Do({"press", "dialog_notice/layout/btns/btn_ok"});
        Errand::Settle();
    }
}

void Workshop::RaiseAll() {
    // Grades come first because the highest level depends on the grade: a tower at its limit may
    // get room for more levels.
    RaiseGrades();
    const auto raiseOne = [](const std::string& category, const std::vector<int>& deck) {
        // Stops at the first item that could be raised, and the next round sorts again. From
        // levels 3, 1, 2 the second item rises twice, then the third once, until all stand at 3.
        // Items at their limit are passed over.
        return std::ranges::any_of(byLevel(category, deck), [&](int id) { return Raise(category, id); });
    };
    // Towers and artifacts are paid with the same stones, so the artifacts get what the towers
    // leave.
    while (raiseOne("unit", userData::towerUniqueIds_currentDeck())) {
    }
    while (raiseOne("artifact", userData::Get_artifactUniqueIds_currentDeck())) {
    }
    RaiseSlots();
    Research();
}

// Returns false both at the highest level and when the stones don't reach; the loops in RaiseAll
// end once this holds for the whole deck.
bool Workshop::Raise(const std::string& category, int uniqueId) {
    const int level = userData::Get_levelId(category, uniqueId);
    const int grade = userData::Get_gradeId(category, uniqueId);
    if (level >= config_limit::Get_levelId_max_unit(grade)) return false;
    if (!payAndRaise(category, uniqueId, "level_id", "stone_spirit", config_price::Get_level_upgrade(level)))
        return false;
    Quest::Check_towerUpgrade_level();
    return true;
}

// The cheapest step first. Towers that only help gain little by it.
void Workshop::RaiseGrades() {
    while (true) {
        std::vector<int> rising = userData::towerUniqueIds_currentDeck();
        const auto gradeOf = [](int id) { return userData::Get_gradeId("unit", id); };
        // Leaves out towers that don't fight, those below the first grade worth paying for, and
        // those at the last grade, which have no next one.
        std::erase_if(rising, [&](int id) {
            return !Outfit::IsFighter(id) || gradeOf(id) < firstRisingGrade ||
                   gradeOf(id) + 1 >= std::ssize(keys_class::grades);
        });
        if (rising.empty()) return;
        // Among equal grades the first in the deck wins. If this step can't be paid the method
        // ends, without trying the others.
        const int next = *std::ranges::min_element(rising, {}, gradeOf);
        if (!payAndRaise("unit", next, "grade_id", "stone_unique",
                         config_price::Get_grade_upgrade(gradeOf(next))))
            return;
        Quest::Check_towerUpgrade_grade();
    }
}

void Workshop::RaiseSlots() {
    for (int slot = 0; slot < std::ssize(Lobby_lifestone_magicstone::slot_attributeTypes); ++slot) {
        // Raises one slot as far as it goes before the next gets its turn, so earlier slots come
        // first when the materials are short. The level is read again each time, since both prices
        // depend on it.
        while (Errand::Run(Dialog_magicstones::CanLevelUp(slot))) {
            const int level = userData::GetLevelId_lifetowerSlot(slot);
            Errand::Run(
                Dialog_magicstones::Process_levelup(level, Lobby_lifestone_magicstone::GetAttributeKey(slot),
                                                    config_price::Get_magicstone_levelup_element(level),
                                                    config_price::Get_magicstone_levelup_magicscroll(level)));
        }
    }
}

// The cheapest first.
void Workshop::Research() {
    while (true) {
        std::vector<int> open = json_enhance::data.Ids();
        std::erase_if(open, [](int id) {
            // The limit counts levels from 1 and the id from 0, hence the + 1.
            return userData::Get_player_levelId() + 1 < json_enhance::level_limit(id) ||
                   userData::Get_enhance_level(json_enhance::key(id)) >= json_enhance::max(id);
        });
        if (open.empty()) return;
        const int next = *std::ranges::min_element(open, {}, Lobby_lifestone_enhance::price);
        const int price = Lobby_lifestone_enhance::price(next);
        // If the cheapest is too dear, so are the rest. The list is built anew after each
        // purchase, as levels and prices may have moved.
        if (!Errand::Run(Resource::IsEnough("stone_energy", price))) return;
        Errand::Run(Lobby_lifestone_enhance::Press_research(next));
    }
}
