// The steps about the collection: items that are won, put into a deck or dismantled, and the lists that show
// them.

#include <algorithm>
#include <iterator>
#include <sstream>

#include "Player.h"
#include "StepKind.h"
#include "dialogs/items/Dialog_takeItem_dismantle.h"
#include "items/generators/Rewards_generator.h"
#include "player/store/userData.h"
#include "progress/rewards/Rewards.h"

using namespace engine;
using namespace orvanthal;

namespace {

// The game's data files towers under "unit"; the other kinds go by the same word as in the script.
std::string categoryOf(const std::string& kind) { return kind == "tower" ? "unit" : kind; }

// Hands over one item as if it came from a quest. The reward is detached, so the step doesn't wait
// for it to finish, and a script needs a waiting step such as `holds` to see the outcome.
void wins(const Words& w) {
    using Make = Rewards_generator;
    const int id = toWhole(w[2]);
    const int grade = toWhole(w[3]);
    const Reward_record item = w[1] == "tower"  ? Make::GetReward_tower(id, grade, "unit")
                               : w[1] == "part" ? Make::GetReward_part(id, grade, "general")
                                                : Make::GetReward_artifact(id, grade);
    Rewards::Get({item}, "quest").Detach();
}

// Picks the setter by kind and calls it with the slot first and the unique id second, then saves
// at once instead of leaving that to the game.
void hasSlot(const Words& w) {
    const auto set = w[2] == "tower"  ? userData::Set_towerUniqueId_toCurrentDeck
                     : w[2] == "part" ? userData::Set_partUniqueId_currentDeck
                                      : userData::Set_artifactUniqueId_toCurrentDeck;
    set(toWhole(w[3]), toWhole(w[4]));
    userData::Save_process();
}

void dismantles(const Words& w) {
    std::istringstream list(w[2]);
    // The ids come as one quoted word, such as "12 15 18", which gives 12, 15 and 18. Reading
    // stops at the first thing that is no number.
    const std::vector<int> uniqueIds(std::istream_iterator<int>{list}, {});
    Dialog_takeItem_dismantle::Set_dismantle_tempItems(categoryOf(w[1]), uniqueIds).Detach();
}

// Counts the entries of one kind that have exactly this grade, and waits until the number is equal
// to the wanted one. More than COUNT fails just as fewer do.
void holdsOfGrade(const Words& w) {
    const int wanted = toWhole(w[1]);
    const auto isOfGrade = [grade = toWhole(w[3])](const auto& item) {
        return item.second.Int("grade_id") == grade;
    };
    Player::WaitUntil([&] {
        const auto count = std::ranges::count_if(userData::data_myItems[categoryOf(w[2])], isOfGrade);
        Player::Expect(count == wanted, "the player holds " + std::to_string(count));
    });
}

// The cells that a list has now, as one reads them.
void listsItems(const Words& w) {
    Player::WaitUntil([&] {
        // Gathered anew at each try, since the list may be rebuilt while the step waits.
        std::vector<Node*> cells = Player::Shown(w[1]).Get("viewport/content").Children();
        std::erase_if(cells, [](const Node* cell) { return !cell->IsActive(); });
        // Larger y comes first, and smaller x within the same y. Cells at (50, -10), (0, -60) and
        // (0, -10) are thus read as the third, the first and the second.
        std::ranges::sort(
            cells, {}, [](const Node* cell) { return std::pair(-cell->Position().y, cell->Position().x); });
        std::string names;
        for (const Node* cell : cells) names += (names.empty() ? "" : " ") + cell->Name();
        // The names, joined by single spaces, have to match as a whole, so order and number of the
        // cells count too.
        Player::Expect(names == w[2], "it lists \"" + names + "\"");
    });
}

}  // namespace

// `wins` and `hasSlot` take whatever is neither tower nor part for an artifact, so another kind in
// their wordings needs a case of its own there.
std::span<const StepKind> itemSteps() {
    static constexpr StepKind kinds[] = {
        {"wins tower|part|artifact ID GRADE", wins},
        {"has slot tower|part|artifact SLOT UNIQUE_ID", hasSlot},
        {"dismantles tower|artifact UNIQUE_IDS", dismantles},
        {"holds COUNT tower|part|artifact|magicstone GRADE", holdsOfGrade},
        {"lists NODE UNIQUE_IDS", listsItems},
    };
    return kinds;
}
