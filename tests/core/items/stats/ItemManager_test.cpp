#include "items/stats/ItemManager.h"

#include "battle/BattleTest.h"
#include "data/battle/json_unit.h"
#include "data/battle/json_unit_upgrade.h"
#include "data/items/json_enhance.h"

namespace orvanthal {
namespace {

constexpr int bow = 0;
constexpr int cannon = 7;
constexpr int wall = 10;

class GearTest : public BattleTest {
protected:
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
        ItemManager::Set_stats();
        return ItemManager::get_base_stats(uniqueId).Float(stat) /
               userData::GetDefaultTowerStats(uniqueId)->Float(stat);
    }
    static float Upgrade(std::string_view key) { return json_unit_upgrade::upgrade_amount(key); }
};

}  // namespace

TEST_F(GearTest, AddsUpTheRatesOfAllSourcesForTheTowersThatTheyName) {
    userData::Set_levelId("unit", Owned(bow), 3);
    userData::Set_gradeId("unit", Owned(bow), 1);
    userData::SetLevelId_lifetowerSlot(2, 4);
    userData::Increase_enhance("atk");
    userData::Set_partUniqueId_currentDeck(0, Own("part", 0, 0.1f, 2));                // for bows
    userData::Set_artifactUniqueId_toCurrentDeck(0, Own("artifact", 0, 0.05f, 2, 5));  // for all

    const float forAll = 0.04f + 0.05f + 5 * Upgrade("artifact_atk");
    const float research = json_enhance::amount(json_enhance::id_byKey("atk"));
    const float ofBow = 3 * Upgrade("atk_level") + Upgrade("atk_grade_1") + 0.1f + 2 * Upgrade("part_atk");
    EXPECT_NEAR(Factor(Owned(bow), "atk"), 1 + forAll + research + ofBow, 1e-4);
    EXPECT_NEAR(Factor(Owned(cannon), "atk"), 1 + forAll + research, 1e-4);
    EXPECT_NEAR(Factor(userData::selected_lifeTowerId(), "atk"), 1 + forAll, 1e-4);
    EXPECT_LE(ItemManager::get_base_stats(Owned(wall)).Float("atk"), 0);
}

TEST_F(GearTest, ShortensTheTimeBetweenShots) {
    userData::Set_partUniqueId_currentDeck(0, Own("part", 1, 0.2f));
    EXPECT_FLOAT_EQ(Factor(Owned(bow), "cool_atk"), 0.8f);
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
