/*
 * Checks the player's stored data, from stats and decks to typed preferences and the repair of old
 * saves. Tests put values straight into the static maps of userData or into the engine's
 * preferences, call the function in question and read the result back. Loads and repairs are
 * tasks, so they go to Finish as a callable that starts them. In decks and slots, -1 stands for an
 * empty place.
 */
#include "player/store/userData.h"

#include <map>

#include "platform/preferences/Preferences.h"
#include "player/PlayerTest.h"
#include "player/clock/TimeManager_stamp.h"
#include "player/keys.h"
#include "player/persistence/UniqueIds.h"
#include "player/persistence/prefs.h"
#include "player/persistence/userData_fix.h"
#include "player/store/userData_myItems.h"
#include "player/store/userData_post.h"

namespace orvanthal {
namespace {

using Ids = userData::Ids;

class PlayerStoreTest : public PlayerTest {
protected:
    // The record is filed under the same number that it carries as unique_id; id is the row in the
    // content tables, so several items may share one.
    static void Give(const char* category, int uniqueId, int id) {
        Record item;
        item.Set("id", id);
        item.Set("unique_id", uniqueId);
        userData::data_myItems[category].Set(uniqueId, item);
    }
    // Clears the mark of a finished repair first, since some tests call this more than once to
    // imitate later starts.
    static void Repair() {
        userData_fix::isFixed = false;
        const auto fix = [] { return userData_fix::Fix(); };
        Finish(fix);
    }
};

}  // namespace

TEST_F(PlayerStoreTest, FindsStatsUnderTheirOldNames) {
    userData::data_player_stats = {{"COUNT_BATTLE", 3}, {"Mixed_Case", 4}};
    EXPECT_EQ(userData::GetValue("COUNT_BATTLE"), 3);
    EXPECT_EQ(userData::GetValue("Mixed_Case"), 4);
    const engine::OrderedMap<int> moved{{"count_battle", 3}, {"mixed_case", 4}};
    EXPECT_EQ(userData::data_player_stats, moved);
    userData::data_player_stats = {{"COUNT_BATTLE", 3}};
    // Only the old spelling is in the map here, so the write has to replace that entry; adding a
    // second one would make the size 2.
    userData::SetValue("count_battle", 5);
    EXPECT_EQ(userData::data_player_stats.size(), 1u);
    userData::ClearValue("COUNT_BATTLE");
    EXPECT_EQ(userData::GetValue("count_battle"), 0);
}

TEST_F(PlayerStoreTest, BuildsTheFirstDeckFromTheFirstTowers) {
    // Six towers for five places: the deck takes them in order, and 20 is left out.
    for (const int id : {3, 7, 9, 12, 13, 20}) Give("unit", id, 0);
    EXPECT_EQ(userData::towerUniqueIds_currentDeck(), (Ids{3, 7, 9, 12, 13}));
    userData_myItems::Remove(9, "unit");
    EXPECT_EQ(userData::towerUniqueIds_currentDeck(), (Ids{3, 7, -1, 12, 13}));
    userData::Set_selected_deck_id("unit", 1);
    EXPECT_EQ(userData::towerUniqueIds_currentDeck(), Ids(5, -1));
    // The stored list is shorter than a deck, and its 4 and 5 don't come back: the current part
    // deck has five places, with only 9 in the third.
    userData::data_decks["part"].Set(0, {4, 5});
    userData::Set_partUniqueId_currentDeck(2, 9);
    EXPECT_EQ(userData::Get_partUniqueIds_currentDeck(), (Ids{-1, -1, 9, -1, -1}));
    EXPECT_TRUE(userData::Is_equipped_part(9));
}

TEST_F(PlayerStoreTest, TakesARecordWithoutIdForNoTower) {
    constexpr int first = 3;
    Give("unit", first, 0);
    EXPECT_EQ(userData::towerUniqueIds_currentDeck().at(0), first);
    userData::Get_item_stats("unit", first).Erase("id");
    EXPECT_EQ(userData::Get_itemId("unit", first), -1);
    EXPECT_EQ(userData::towerUniqueIds_currentDeck().at(0), -1);
}

TEST_F(PlayerStoreTest, SetsStonesIntoTheLifeStone) {
    // A slot key is the tower slot and the stone's place in it: "3_0" is place 0 of tower slot 3.
    userData::SetMagicstoneUniqueId_toSlotKey(12, "3_0");
    userData::SetMagicstoneUniqueId_toSlotKey(-1, "3_1");
    EXPECT_EQ(userData::GetEmptyMagicstoneSlotId_byTowerSlot(3), 1);
    EXPECT_EQ(userData::GetMagicstoneUniqueIdsAll_byTowerSlot(3), (Ids{12, -1, -1, -1, -1}));
    EXPECT_EQ(userData::Get_slotKey_byUniqueId(12), "3_0");
    userData::SetEmpty_bySlotKey("3_0");
    EXPECT_FALSE(userData::IsEquippedMagicstoneUniqueId(12));
}

TEST_F(PlayerStoreTest, GivesMissionRewardsOnce) {
    EXPECT_TRUE(userData::Set_isRewarded_dailyMission(1));
    EXPECT_FALSE(userData::Set_isRewarded_dailyMission(1));
    EXPECT_TRUE(userData::Set_isRewarded_weeklyMission(1));
    userData::ResetQuest_dailyMission();
    EXPECT_TRUE(userData::Set_isRewarded_dailyMission(1));
    EXPECT_FALSE(userData::Set_isRewarded_weeklyMission(1));
}

TEST_F(PlayerStoreTest, BeginsAnOfferAnewWhenItOpensAgain) {
    userData::Add_conditionShopKey("offer");
    // Moves the start 3000 seconds back, which would leave about 600 of 3600. More than 3500 left
    // shows that adding the offer again restarted its clock, without listing the key twice.
    TimeManager_stamp::Check("offer", -3000);
    userData::Add_conditionShopKey("offer");
    EXPECT_EQ(userData::Get_conditionShopKeys().size(), 1u);
    EXPECT_GT(TimeManager_stamp::leftSec("offer", 3600), 3500);
    EXPECT_TRUE(userData::Remove_conditionShopKey("offer"));
    EXPECT_FALSE(userData::Remove_conditionShopKey("offer"));
    EXPECT_FALSE(TimeManager_stamp::isKey("offer"));
}

TEST_F(PlayerStoreTest, RemembersTheLastThirtyPosts) {
    Record resource, box;
    resource.Set("item_type", "resource");
    resource.Set("id", 7);
    box.Set("item_type", "box");
    box.Set("amount", 3);
    // Makes 31 posts, titled 0 to 30, where 30 are kept: the oldest one, "0", drops out at the
    // front.
    for (int i = 0; i <= 30; ++i)
        userData_post::Add_consume(std::to_string(i), earliestDateTime, {resource, box});
    ASSERT_EQ(userData::data_post.size(), 30u);
    EXPECT_EQ(userData::data_post.front().Text("title"), "1");
    // A reward is kept as type, id and amount. The resource has no amount and gets 1, the box has
    // no id and gets -1.
    EXPECT_EQ(userData::data_post.back().List("rewards"), (Record::Texts{"resource_7_1", "box_-1_3"}));
}

TEST_F(PlayerStoreTest, KeepsTheSettingsOfTheDevice) {
    const auto load = [] { return userData::Load_system(); };
    Finish(load);
    EXPECT_TRUE(userData::isSfx() && userData::isMinimap() && userData::is_damageNum());
    EXPECT_FALSE(userData::isVsync() || userData::isGridBtn());
    userData::Set_isMinimap(false);
    userData::Set_is_damageNum(false);
    userData::Set_totalKillCount(70);
    userData::Set_language("vn");
    userData::Save_system();
    // Empties the settings in memory, so that the next load can only find what Save_system wrote.
    userData::data_sys.Clear();
    Finish(load);
    EXPECT_FALSE(userData::isMinimap() || userData::is_damageNum());
    EXPECT_EQ(userData::totalKillCount(), 70);
    EXPECT_EQ(keys::STRS(), "LVN");
    userData::Set_language("xx");
    EXPECT_EQ(userData::language(), "en");
}

TEST_F(PlayerStoreTest, StartsWithDamagedPreferences) {
    // These values carry the mark of a packed preference but can't be unpacked. Loading has to go
    // on with the defaults: sound on, and a guest account.
    for (const char* key : {"data_sys", "data_log", "info_account"})
        engine::Preferences::Set(key, "com#{H4sI");
    const auto load = [] { return userData::Load_system(); };
    Finish(load);
    EXPECT_TRUE(userData::isSfx());
    userData::Load_info_account();
    EXPECT_EQ(userData::providerId_firebase(), "guest");
    engine::Preferences::Set("info_account", R"({"openid":"a\"b","n":5,"t":true})");
    userData::Load_info_account();
    EXPECT_EQ(userData::openid(), "a\"b");
    EXPECT_EQ(userData::info_account.At("n") + userData::info_account.At("t"), "5True");
}

TEST_F(PlayerStoreTest, KeepsTypedPreferences) {
    prefs::Set_data("flag", "bool", true);
    EXPECT_EQ(engine::Preferences::GetText("flag"), "com#H4sIAAAAAAAAA0vKz8+pCQEAaJmYIgYAAAA=");
    EXPECT_EQ(prefs::Get_data<bool>("flag"), true);
    EXPECT_EQ(prefs::Get_data<int>("flag"), std::nullopt);
    engine::Preferences::Set("plain", "int|42");
    EXPECT_EQ(prefs::Get_data<int>("plain"), 42);
    // The bar that parts kind and value also ends a text, so only the part before it comes back.
    prefs::Set_data("text", "string", std::string("a|b"));
    EXPECT_EQ(prefs::Get_data<std::string>("text"), "a");
    // Floats are cut after two decimals, not rounded: 1.239 gives 1.23, where rounding would give
    // 1.24.
    prefs::Set_data("share", "float", 1.239f);
    EXPECT_FLOAT_EQ(*prefs::Get_data<float>("share"), 1.23f);
    const engine::IdMap<Ids> nested{{7, {1, 2}}, {-3, {}}};
    prefs::Set_data("nested", "dic_int_list_int", nested);
    EXPECT_EQ(prefs::Get_data<engine::IdMap<Ids>>("nested"), nested);
}

TEST_F(PlayerStoreTest, GivesStoredRecordsTheirKinds) {
    // Flags and the id stand as texts here, and the key decides the kind: equipped becomes a bool,
    // id an int, hp a float, and buff_type stays text.
    engine::Preferences::Set("items",
                             "dic_string_dic_int_dic_string_object|"
                             R"({"u":{"3":{"equipped":"true","id":"7","buff_type":"x","hp":2}}})");
    Record item;
    item.Set("equipped", true);
    item.Set("id", 7);
    item.Set("buff_type", "x");
    item.Set("hp", 2.0f);
    EXPECT_EQ(prefs::Get_data<userData::ItemsByCategory>("items")->At("u").At(3), item);

    item.Set("hp", 1.23456f);
    // This way of saving keeps less: equipped is dropped, the text in buff_type turns into 0, and
    // hp is rounded from 1.23456 to 1.235.
    prefs::Set_dicInt_dicString_object("rows", "dic_int_dic_string_object", {{3, item}});
    Record row;
    row.Set("id", 7);
    row.Set("buff_type", 0);
    row.Set("hp", 1.235f);
    EXPECT_EQ(prefs::Get_dicInt_dicString_object("rows").At(3), row);
    prefs::Set_dicInt_dicString_object("rows", "dic_int_dic_string_object", {});
    EXPECT_FALSE(prefs::Is("rows"));
    EXPECT_TRUE(prefs::Get_dicString_dicString_object("rows").empty());
}

TEST_F(PlayerStoreTest, KeepsMapsOfDates) {
    // 11045 seconds are 3 hours, 4 minutes and 5 seconds, the 03:04:05 in the stored text below.
    const DateTime moment =
        std::chrono::sys_days{std::chrono::year{2024} / 1 / 2} + std::chrono::seconds(11045);
    prefs::Set_dicString_dateTime("seen", {{"a", moment}});
    EXPECT_EQ(prefs::Get_dicString_dateTime("seen").At("a"), moment);
    using Diary = engine::OrderedMap<std::map<DateTime, std::string>>;
    const Diary diary{{"a", {{moment, "b"}}}};
    prefs::Set_data("diary", "dic_string_dic_datetime_string", diary);
    EXPECT_EQ(prefs::Load_string("diary").at(1), R"({"a":{"2024-01-02T03:04:05Z":"b"}})");
    EXPECT_EQ(prefs::Get_data<Diary>("diary"), diary);
}

// The flags are in the other file than the items, and may be lost without them.
TEST_F(PlayerStoreTest, DoublesNothingWhenTheRepairsRunAgain) {
    Give("unit", 6, 6);
    Give("artifact", 2, 2);
    Record waiting;
    waiting.Set("id", 7);
    // Items that wait outside the inventory, one tower and one artifact. The repair moves each
    // over once, which makes two of each kind.
    userData::data_myItems_temp["unit"].Set(40, waiting);
    userData::data_myItems_temp["artifact"].Set(41, waiting);
    for (int start = 0; start < 3; ++start) {
        // Forgets which repairs were done, so that they run again; moving the waiting items a
        // second time would give three.
        userData::data_player_stats.Clear();
        UniqueIds::Pre();
        Repair();
        EXPECT_EQ(userData::Get_towerUniqueIdsAll_inMyItems().size(), 2u);
        EXPECT_EQ(userData::Get_artifactUniqueIdsAllinInventory().size(), 2u);
    }
}

TEST_F(PlayerStoreTest, RepairsAnOldSave) {
    // Items under the ids of their table rows, as the first versions kept them.
    for (const int id : {2, 18, 33}) Give("unit", id, id);
    // Shares unique id 18 with a tower, as artifact 2 does with tower 2; the repair has to give
    // out ids that are unique over all categories.
    Give("lifetower", 18, 100);
    Give("artifact", 2, 2);
    userData::data_decks["unit"].Set(0, {18, 2, -1, -1, -1});
    userData::data_timeStamps = {{"never", "00010101000000"}, {"once", "20260101000000"}};
    userData::SetMagicstoneUniqueId_toSlotKey(70, "0_0");
    // Makes the category exist but hold nothing, so stone 70 in slot 0_0 belongs to no owned item
    // and has to leave the slot.
    userData::data_myItems["magicstone"];
    Repair();

    std::set<int> ids;
    for (const auto& [category, items] : userData::data_myItems) {
        for (const auto& [uniqueId, item] : items) {
            EXPECT_TRUE(ids.insert(uniqueId).second) << category << " " << uniqueId;
            EXPECT_EQ(item.Int("unique_id"), uniqueId);
        }
    }
    EXPECT_EQ(ids.size(), 4u);
    EXPECT_FALSE(userData::HasTowerId(18));
    EXPECT_EQ(userData::data_myItems.At("unit").begin()->second.Float("cool_produce"), 1.5f);
    EXPECT_EQ(std::count(userData::data_decks.At("unit").At(0).begin(),
                         userData::data_decks.At("unit").At(0).end(), -1),
              3);
    EXPECT_EQ(userData::data_timeStamps.size(), 1u);
    EXPECT_FALSE(userData::IsStone_inSlotKey("0_0"));

    const userData::ItemsByCategory items = userData::data_myItems;
    Repair();
    EXPECT_EQ(userData::data_myItems, items);
}

TEST_F(PlayerStoreTest, LeavesTheTowersOfANewPlayerAlone) {
    Play();
    std::vector<Record> before;
    // Keeps the towers by place and not by unique id, because the repair may give new ids. That
    // one field is adopted before the comparison; all others must be equal.
    for (const auto& tower : userData::data_myItems.At("unit")) before.push_back(tower.second);
    Repair();
    size_t place = 0;
    for (const auto& tower : userData::data_myItems.At("unit")) {
        before[place].Set("unique_id", tower.first);
        EXPECT_EQ(tower.second, before[place++]);
    }
    EXPECT_EQ(place, 5u);
    EXPECT_TRUE(userData::HasLifeTowerUniqueId(userData::selected_lifeTowerId()));
}

TEST_F(PlayerStoreTest, GoesOnAfterARepairThatFails) {
    userData::data_player_stats.Set("fix20260122", 0);
    Give("unit", 1, 33);
    json_unit::data = Table<UnitRow>("unit");  // the bug house's row is gone: its repair can't work
    // Work for another repair: that the stamp disappears shows that the failing one didn't stop
    // the rest.
    userData::data_timeStamps = {{"never", "00010101000000"}};
    Repair();
    EXPECT_TRUE(userData::data_timeStamps.empty());
    EXPECT_EQ(userData::GetValue("fix20260306-3"), 0);  // tried again at the next start
    EXPECT_EQ(userData::GetValue("fix20260215"), 1);
}

}  // namespace orvanthal
