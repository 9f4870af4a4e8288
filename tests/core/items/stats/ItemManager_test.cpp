/*
 * Checks how gear, levels, grades and research change the stats of towers. Each test puts items
 * into the saved data, places them in slots, and asks for a factor: the stat with its bonuses
 * divided by the plain one. The rates of all sources are added up, so two of 10 % give 1.2 and not
 * 1.21. Since slots keep what was put in, a test that goes through many items has to empty or
 * refill them between two measurements.
 */
#include "items/stats/ItemManager.h"

#include <algorithm>
#include <map>

#include "app/config/configs.h"
#include "battle/BattleTest.h"
#include "data/battle/json_unit.h"
#include "data/battle/json_unit_upgrade.h"
#include "data/items/json_artifact.h"
#include "data/items/json_enhance.h"
#include "data/items/json_magicstone.h"
#include "data/items/json_part.h"
#include "player/keys_class.h"

namespace orvanthal {
namespace {

constexpr int bow = 0;
constexpr int cannon = 7;
constexpr int wall = 10;
constexpr int supreme = 6;
constexpr float ownAmount = 0.1f;

class GearTest : public BattleTest {
protected:
    // Puts a new item into the saved data and returns its unique id; the caller still has to place
    // it in a slot. The counter lives on between tests, so the first item gets 1001 and no id is
    // given twice in one run.
    static int Own(const char* category, int id, float amount, int grade = 0, int level = 0) {
        static int uniqueId = 1000;
        Record item;
        item.Set("id", id);
        item.Set("stat_amount", amount);
        item.Set("grade_id", grade);
        item.Set("level_id", level);
        userData::data_myItems[category].Set(++uniqueId, item);
        return uniqueId;
    }
    // How many times its plain value a stat is.
    static float Factor(int uniqueId, const char* stat) {
        // The stats are worked out anew on each call, so a test can change gear or records and
        // measure again without another step.
        ItemManager::Set_stats();
        return ItemManager::get_base_stats(uniqueId).Float(stat) /
               userData::GetDefaultTowerStats(uniqueId)->Float(stat);
    }
    static float Upgrade(std::string_view key) { return json_unit_upgrade::upgrade_amount(key); }

    // An equipped supreme item gives to each tower that its row names: an amount of its own, and one for each
    // grade that doesn't bring a skill.
    template <class Rows>
    static void ExpectAllItsBonuses(int id) {
        SCOPED_TRACE(Rows::name(id));
        std::map<std::string, float> shares{{Rows::stat_key(id), ownAmount}};
        for (int grade = 1; grade <= supreme; ++grade) {
            const int upgrade = Rows::upgrade_id_by_grade(id, grade);
            if (upgrade < 0) continue;
            // Several grades may raise the same stat, also the item's own one, so their shares are
            // added: 0.1 of its own and a grade's 0.05 make 0.15.
            shares[json_unit_upgrade::Get_upgradeKey(upgrade)] += json_unit_upgrade::upgrade_amount(upgrade);
        }
        for (const int tower : MakeDeck(Rows::target_tower_ids(id))) {
            for (const auto& [stat, share] : shares) {
                // Cooldowns get shorter: a share of 0.1 gives a factor of 0.9, where other stats
                // get 1.1.
                const bool isTime = stat.starts_with("cool_");
                EXPECT_NEAR(Factor(tower, stat.c_str()), isTime ? 1 - share : 1 + share, 1e-4) << stat;
            }
        }
    }
    // Gives the towers' unique ids; for an item that is for all, those of a bow and of the life tower.
    static std::vector<int> MakeDeck(const std::vector<int>& towerIds) {
        // The list must not be empty. Its first id alone decides whether the item is for all.
        const bool isForAll = towerIds.front() == configs::ID_ALL;
        std::vector<int> towers;
        for (const int towerId : towerIds) towers.push_back(Owned(isForAll ? bow : towerId));
        // Clears all five slots first, so no tower of the item before stays in the deck.
        for (int slot = 0; slot < 5; ++slot) userData::Set_towerUniqueId_toCurrentDeck(slot, -1);
        for (int slot = 0; const int tower : towers) userData::Set_towerUniqueId_toCurrentDeck(slot++, tower);
        // Added after the slots are filled: the life tower is measured too but takes no place in
        // the deck.
        if (isForAll) towers.push_back(userData::selected_lifeTowerId());
        return towers;
    }
};

}  // namespace

TEST_F(GearTest, AddsUpTheRatesOfAllSourcesForTheTowersThatTheyName) {
    userData::Set_levelId("unit", Owned(bow), 3);
    userData::Set_gradeId("unit", Owned(bow), supreme);
    // Levels 1 to 6 add up to 21, which is the 0.21 below at 0.01 a level.
    for (int slot = 0; slot < 6; ++slot) userData::SetLevelId_lifetowerSlot(slot, 1 + slot);
    userData::Increase_enhance("atk");
    userData::Set_partUniqueId_currentDeck(0, Own("part", 0, 0.1f, 2));                // for bows
    userData::Set_artifactUniqueId_toCurrentDeck(0, Own("artifact", 0, 0.05f, 2, 5));  // for all

    const float forAll = 0.21f + 0.05f + 5 * Upgrade("artifact_atk");
    const float research = json_enhance::amount(json_enhance::id_byKey("atk"));
    const float grades =
        Upgrade("atk_grade_1") + Upgrade("atk_grade_3") + Upgrade("atk_grade_5") + Upgrade("atk_grade_6");
    const float ofBow = 3 * Upgrade("atk_level") + grades + 0.1f + 2 * Upgrade("part_atk");
    EXPECT_NEAR(Factor(Owned(bow), "atk"), 1 + forAll + research + ofBow, 1e-4);
    EXPECT_NEAR(Factor(Owned(cannon), "atk"), 1 + forAll + research, 1e-4);
    // Research reaches the bow and the cannon but not the life tower.
    EXPECT_NEAR(Factor(userData::selected_lifeTowerId(), "atk"), 1 + forAll, 1e-4);
    EXPECT_LE(ItemManager::get_base_stats(Owned(wall)).Float("atk"), 0);
}

TEST_F(GearTest, GivesEachTowerThatAnItemNamesTheBonusesOfAllItsGrades) {
    LendEveryTower();
    for (const auto& [id, row] : json_part::data) {
        userData::Set_partUniqueId_currentDeck(0, Own("part", id, ownAmount, supreme));
        ExpectAllItsBonuses<json_part>(id);
    }
    // Emptied before the next kind, or the last part would add its bonuses to those of each
    // artifact.
    userData::Set_partUniqueId_currentDeck(0, -1);
    for (const auto& [id, row] : json_artifact::data) {
        userData::Set_artifactUniqueId_toCurrentDeck(0, Own("artifact", id, ownAmount, supreme));
        ExpectAllItsBonuses<json_artifact>(id);
    }
    userData::Set_artifactUniqueId_toCurrentDeck(0, -1);
    for (const auto& [id, row] : json_magicstone::data) {
        const auto& slots = keys_class::attributeTypes;
        const auto slot = std::ranges::find(slots, row.attribute) - slots.begin();
        const std::string slotKey = std::to_string(slot) + "_0";
        userData::SetMagicstoneUniqueId_toSlotKey(Own("magicstone", id, ownAmount, supreme), slotKey);
        ExpectAllItsBonuses<json_magicstone>(id);
        // The next stone may belong to another slot and wouldn't replace this one, so the slot is
        // emptied on each round.
        userData::SetEmpty_bySlotKey(slotKey);
    }
}

TEST_F(GearTest, KnowsAMagicStoneByEitherNameOfItsId) {
    const int stone = Own("magicstone", 0, 0.04f);
    userData::SetMagicstoneUniqueId_toSlotKey(stone, "0_0");
    EXPECT_FLOAT_EQ(Factor(Owned(bow), "atk"), 1.04f);
    Record& record = userData::Get_item_stats("magicstone", stone);
    record.Erase("id");
    record.Set("stone_id", 0);
    EXPECT_FLOAT_EQ(Factor(Owned(bow), "atk"), 1.04f);
    record.Erase("stone_id");
    // Row 0 exists and raises the attack, so a missing id that was read as 0 would still give 1.04
    // here.
    EXPECT_FLOAT_EQ(Factor(Owned(bow), "atk"), 1);
}

TEST_F(GearTest, GoesOnWithoutWhatABrokenSaveLacks) {
    engine::Log::SetListener({});
    userData::Set_partUniqueId_currentDeck(0, Own("part", 9999, 0.5f));
    userData::Get_item_stats("unit", Owned(cannon)).Set("id", 9999);
    EXPECT_FLOAT_EQ(Factor(Owned(bow), "atk"), 1);
    EXPECT_TRUE(ItemManager::get_base_stats(Owned(9999)).empty());
}

}  // namespace orvanthal
