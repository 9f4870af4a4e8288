#include "player/persistence/userData_dataConverter.h"

#include "player/PlayerTest.h"
#include "player/persistence/data_convert_myItems.h"

namespace orvanthal {
namespace {

using Converter = userData_dataConverter;

Record tower(int id) {
    Record record;
    record.Set("type", "unit");
    record.Set("id", id);
    record.Set("level_id", 3.0f);  // a whole number that became a fraction on its way
    record.Set("atk", 12.25f);
    record.Set("part_slot_0", -1);
    record.Set("equipped", true);
    record.Set("buff_type_0", "hp");
    return record;
}

void fillStore() {
    userData::data_player_stats = {{"level_id", 3}, {"general", 12}, {"COUNT_X", -1}};
    userData::data_isNews.Set("is_new_part", {4, 7});
    userData::data_decks["unit"].Set(0, {5, -1, 2});
    userData::data_quest = {{12, -1}, {3, 4}};
    userData::data_timeStamps.Set("package_2", "20260102030405");
    userData::conditionShopKeys = {"a\"b\\c\n", "한국어"};
    Record post;
    post.Set("title", "Hello ||||| you");  // not a sign of packed data
    post.Set("rewards", Record::Texts{"resource_7_100"});
    userData::data_post = {post};
    userData::data_myItems["unit"].Set(41, tower(6));
    userData::data_myItems["part"];
    userData::data_myItems_temp["unit"].Set(42, tower(7));
}

}  // namespace

TEST(SaveBlob, KeepsTheWholeStore) {
    fillStore();
    const std::string process = Converter::Get_saveData_compressed("process");
    const std::string items = Converter::Get_saveData_compressed("data_items");
    const engine::OrderedMap<int> stats = userData::data_player_stats;
    const std::vector<Record> post = userData::data_post;
    const std::vector<std::string> offers = userData::conditionShopKeys;
    const engine::OrderedMap<std::set<int>> news = userData::data_isNews;
    const userData::Decks decks = userData::data_decks;

    userData::data_player_stats.Clear();
    userData::data_post.clear();
    userData::conditionShopKeys.clear();
    userData::data_isNews.Clear();
    userData::data_decks.Clear();
    userData::data_myItems.Clear();
    userData::data_myItems_temp.Clear();
    EXPECT_TRUE(Converter::Set_loadData("process_force", Converter::Decompress(process)));
    EXPECT_TRUE(Converter::Set_loadData("items", Converter::Decompress(items)));

    EXPECT_EQ(userData::data_player_stats, stats);
    EXPECT_EQ(userData::data_post, post);
    EXPECT_EQ(userData::conditionShopKeys, offers);
    EXPECT_EQ(userData::data_isNews, news);
    EXPECT_EQ(userData::data_decks, decks);
    EXPECT_TRUE(userData::data_myItems.Contains("part"));
    EXPECT_EQ(userData::data_myItems_temp.At("unit").At(42).Int("id"), 7);
    const Record& loaded = userData::data_myItems.At("unit").At(41);
    EXPECT_EQ(loaded.Int("level_id"), 3);
    EXPECT_EQ(loaded.Float("atk"), 12.25f);
    EXPECT_TRUE(loaded.Bool("equipped"));
    EXPECT_EQ(loaded.Text("buff_type_0"), "hp");
}

// Players' saves of all versions have this form: it may never change.
TEST(SaveBlob, HasItsFixedForm) {
    userData::data_player_stats = {{"level_id", 3}, {"general", 12}};
    EXPECT_EQ(Converter::MakeSaveData("process"), R"({"player_stats":"{\"LI\":3,\"MG\":12}"})");
    userData::data_myItems["unit"].Set(41, tower(6));
    EXPECT_EQ(Converter::MakeSaveData("items"),
              R"({"my_items":"{\"unit\":{\"41\":{\"TY\":\"unit\",\"id\":6,\"LI\":3,\"AT\":12.25,)"
              R"(\"part_slot_0\":-1,\"EQ\":true,\"buff_type_0\":\"HP\"}}}"})");
    EXPECT_EQ(Converter::MakeSaveData("other"), "");
    userData::data_player_stats.Clear();
    EXPECT_EQ(Converter::Get_saveData_compressed("process"), "|||||H4sIAAAAAAAAA6uuBQBDv6ajAgAAAA==");
}

TEST(SaveBlob, ReadsNumbersFromTexts) {
    const auto items = Converter::ChgMyItemDic(data_convert_myItems::Chg_toLoad(
        R"({"unit":{"7":{"GI":"2","unique_id":7,"AT":"1,5","level_id":"x","TY":"AT","EQ":" TRUE ","id":3.0}}})"));
    const Record& item = items.At("unit").At(7);
    EXPECT_EQ(item.Int("grade_id"), 2);
    EXPECT_EQ(item.Float("atk"), 1.5f);
    EXPECT_EQ(item.Int("level_id"), 0);
    EXPECT_EQ(item.Text("type"), "atk");
    EXPECT_TRUE(item.Bool("equipped"));
    EXPECT_EQ(item.Int("id"), 3);
}

TEST(SaveBlob, StaysReadableWithABrokenLetterInIt) {
    Record post;
    post.Set("title", std::string("한국어").substr(0, 4));
    userData::data_post = {post};
    EXPECT_TRUE(Converter::IsReadable("process", Converter::Get_saveData_compressed("process")));
}

TEST(SaveBlob, ChangesNothingWhenAnyOfItIsDamaged) {
    userData::data_enhance.Set("hp", 4);
    userData::data_quest.Set(1, 1);
    EXPECT_THROW(Converter::Set_loadData("process", R"({"enhance":"{\"hp\":9}","quest":"{\"x\":1}"})"),
                 std::exception);
    EXPECT_EQ(userData::data_enhance.At("hp"), 4);
    EXPECT_FALSE(Converter::Set_loadData("process", "|||||H4sI"));
    std::string cut = Converter::Get_saveData_compressed("process");
    EXPECT_TRUE(Converter::IsReadable("process", cut));
    cut.resize(cut.size() / 8 * 4 + 1);
    EXPECT_FALSE(Converter::IsReadable("process", cut));
    EXPECT_TRUE(Converter::Set_loadData("process", R"({"enhance":"{\"hp\":5}","unknown":"1"})"));
    EXPECT_EQ(userData::data_enhance.At("hp"), 5);
    EXPECT_EQ(userData::data_quest.At(1), 1);  // not in the blob: stays
}

}  // namespace orvanthal
