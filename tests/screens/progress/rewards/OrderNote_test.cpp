#include "progress/rewards/OrderNote.h"

#include <gtest/gtest.h>

#include <string>

#include "player/persistence/JsonReader.h"
#include "player/persistence/JsonWriter.h"

using namespace orvanthal;

namespace {

std::string written(const OrderNote& order) { return JsonWriter::Write(order.Write()); }
OrderNote read(const std::string& text) { return OrderNote::Read(JsonReader::Read<Record>(text)); }

}  // namespace

// Players' devices hold such notes: who changes a key takes from them what they have paid for.
TEST(OrderNote, KeepsItsKeys) {
    constexpr const char* notes[] = {
        // A won battle, with its price and what it has earned.
        R"({"number":268435470,"former":268435460,"source":"battle_result",)"
        R"("items":{"0":{"item_type":"unit","stats":{"type":"unit","id":3,"unique_id":12}}},)"
        R"("resources":{"0":{"item_type":"resource","item_id":6,"amount":40}},)"
        R"("prices":{"stone_death":1},"earned":true,"map":"boss","result":"clear",)"
        R"("marks":"{\"stats\":{\"made\":{\"exp\":4},\"former\":{}}}"})",
        // An upgrade.
        R"({"number":268435480,"former":268435470,"source":"upgrade","items":{},"resources":{},)"
        R"("prices":{"stone_energy":30,"gem":5},"earned":false,"kind":"unit","id":6,"stat":"level_id","value":2})",
        // What was paid at the store.
        R"({"number":268435485,"former":268435480,"source":"shop","items":{},)"
        R"("resources":{"0":{"item_type":"resource","item_id":2,"amount":100}},"prices":{},)"
        R"("receipt":"kqjz","earned":false,"marks":"{\"stats\":{\"made\":{\"count_purchase\":1},\"former\":{}}}"})",
        // Items that were given for others.
        R"({"number":268435490,"former":268435480,"source":"merge","items":{},"resources":{},"prices":{},)"
        R"("earned":false,"category":"part","spent":{"14":{"id":3,"grade_id":0},"12":{"id":3,"grade_id":0}}})",
    };
    for (const std::string note : notes) EXPECT_EQ(written(read(note)), note);
}

TEST(OrderNote, IsReadWithWhatItHas) {
    const OrderNote order = read(R"({"source":"shop","number":500})");
    EXPECT_EQ(order.number, 500);
    EXPECT_FALSE(order.HasItemsShare());
}
