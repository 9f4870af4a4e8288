/*
 * Writes the running game's state to its data folder, copies that folder under the stage's name,
 * trims the copy, and adds a row about the player to the table. The row is read from the live
 * game, not from the copy, so nothing may be played in between.
 */
#include "CareerPoint.h"

#include <fstream>
#include <sstream>

#include "Errand.h"
#include "autoplayer/Outfit.h"
#include "data/battle/json_unit.h"
#include "data/items/json_artifact.h"
#include "data/items/json_part.h"
#include "dialogs/stones/Dialog_magicstones.h"
#include "platform/database/Database.h"
#include "platform/files/Files.h"
#include "player/persistence/userData_transfer.h"
#include "player/store/userData.h"
#include "player/wallet/Resource.h"

using namespace orvanthal;

namespace {

// The header and the rows both walk through this array, so its order is the order of the columns.
constexpr const char* wallet[]{"gem",  "stone_spirit", "stone_unique", "stone_energy",
                               "bone", "magicscroll",  "element_fire", "stone_death"};

// "arrow g1 l4 + cannon g0 l2": numbers as the game counts, from 0.
std::string list(std::string_view category, const std::vector<int>& uniqueIds, auto nameOf) {
    std::ostringstream text;
    for (const int uniqueId : uniqueIds) {
        // Negative ids are empty places in a deck. The separator depends on text already written,
        // not on the position, so {-1, 7, 9} gives two entries with one plus between them.
        if (uniqueId < 0) continue;
        text << (text.tellp() > 0 ? " + " : "") << nameOf(userData::Get_itemId(category, uniqueId)) << " g"
             << userData::Get_gradeId(category, uniqueId);
        const Record& item = userData::Get_item_stats(category, uniqueId);
        // Not every item has a level; for those without one the part is left out instead of
        // showing a 0.
        if (item.Has("level_id")) text << " l" << item.Int("level_id");
    }
    return text.str();
}

std::string slotLevels() {
    // Separated by spaces, as in "2 0 1", so that all slots share one column of the table.
    std::ostringstream text;
    for (int slot = 0; slot < std::ssize(Dialog_magicstones::slot_attributeTypes); ++slot)
        text << (slot > 0 ? " " : "") << userData::GetLevelId_lifetowerSlot(slot);
    return text.str();
}

// What a device does without is left out. A database that is opened and closed again is one small file.
void tidyUp(const std::filesystem::path& device) {
    for (const char* name : {"downloaded", "hosted/analytics.log"})
        std::filesystem::remove_all(device / name);
    // Opening a database can add or remove files beside it, so they are gathered first and the
    // walk over the folder is finished before any is touched.
    std::vector<std::filesystem::path> databases;
    for (const auto& entry : std::filesystem::recursive_directory_iterator(device)) {
        if (entry.path().extension() == ".db") databases.push_back(entry.path());
    }
    for (const auto& file : databases) engine::Database(file, "");
}

}  // namespace

void CareerPoint::Save(const std::filesystem::path& folder, int stage, int day) {
    // Saving, uploading and settling come before the copy, which sees nothing but what is on the
    // disk.
    userData::SaveAll();
    Errand::Run(userData_transfer::Uploads());
    Errand::Settle();
    const std::filesystem::path device = folder / ("tiny_" + std::to_string(stage));
    // The copy fails on files that exist already, so the folder of an earlier run must go first.
    std::filesystem::remove_all(device);
    std::filesystem::copy(engine::Files::DataFolder(), device, std::filesystem::copy_options::recursive);
    tidyUp(device);
    Describe(folder / "career.csv", stage, day);
}

void CareerPoint::Describe(const std::filesystem::path& table, int stage, int day) {
    // Asked before the stream opens, because opening creates the file and the header would never
    // be written.
    const bool isNew = !std::filesystem::exists(table);
    std::ofstream out(table, std::ios::app);
    if (isNew) {
        out << "stage,day,level,power,boss_stages";
        for (const char* key : wallet) out << ',' << key;
        out << ",life_tower,towers,parts,artifacts,magic_stones,slot_levels,owned_towers\n";
    }
    // Level and stage ids count from 0, hence the + 1 for the level and for the number of boss
    // stages.
    out << stage << ',' << day << ',' << userData::Get_player_levelId() + 1 << ',' << Outfit::Power() << ','
        << userData::Get_cleared_stage_id("boss") + 1;
    for (const char* key : wallet) out << ',' << Errand::Run(Resource::getValue(key));
    const auto towerName = [](int id) { return json_unit::tower_key(id); };
    // Columns aren't quoted. The lists join their entries with plus signs and spaces, so a row
    // keeps its shape as long as no name has a comma.
    out << ',' << towerName(userData::Get_itemId("lifetower", userData::selected_lifeTowerId())) << ','
        << list("unit", userData::towerUniqueIds_currentDeck(), towerName) << ','
        << list("part", userData::Get_partUniqueIds_currentDeck(), json_part::name) << ','
        << list("artifact", userData::Get_artifactUniqueIds_currentDeck(), json_artifact::name) << ','
        << userData::getEquippedMagicstoneUniqueIds().size() << ',' << slotLevels() << ','
        << userData::Get_towerUniqueIdsAll_inMyItems().size() << '\n';
}
