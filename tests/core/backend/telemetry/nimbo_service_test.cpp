/*
 * Turns hand-made records into telemetry form fields and compares them with the exact fields
 * expected. One test sends single records through Get_convertedData; the other passes lists to
 * Get_form, which leaves one record as plain fields but wraps none or several as Base64 JSON.
 */
#include "backend/telemetry/nimbo_service.h"

#include <gtest/gtest.h>

#include "data/shop/json_product.h"
#include "platform/codec/Base64.h"

namespace orvanthal {
namespace {

using Fields = nimbo_service::Fields;

Record record(std::initializer_list<std::pair<const char*, const char*>> values) {
    Record record;
    for (const auto& [key, value] : values) record.Set(key, value);
    return record;
}

}  // namespace

TEST(EventLog, WritesRecordsInTheirShortForm) {
    // The "seasonpass" case below relies on these entries: its expected value pass_1 is this row's
    // code, and the price is keyed by the same code.
    ProductRow pass;
    pass.code = "pass_1";
    json_product::data.Add("seasonpass", pass);
    json_product::prices_byCode.Add("pass_1", {0, "iap", 0});

    Record merged = record({{"type", "sink"}, {"value", "P12"}, {"source", "part_merge"}, {"RAR", "3"}});
    // Lists go in through Set, since the helper takes only pairs of C strings. FPT is expected
    // joined as "P1|P2" inside extra_item, while the empty FMT leaves no entry.
    merged.Set("FPT", Record::Texts{"P1", "P2"});
    merged.Set("FMT", Record::Texts{});
    const std::pair<Record, Fields> cases[] = {
        {record({{"type", "source"},
                 {"value", "gem"},
                 {"delta", "100"},
                 {"before", "0"},
                 {"after", "100"},
                 {"source", "shop"},
                 {"player_level", "4"}}),
         {{"type", "source"},
          {"value", "GE"},
          {"delta", "100"},
          {"before", "0"},
          {"after", "100"},
          {"source", "FSH"}}},
        {record({{"type", "source"}, {"value", "seasonpass"}}), {{"type", "purchase"}, {"value", "pass_1"}}},
        {merged,
         {{"type", "sink"},
          {"value", "P12"},
          {"source", "FPA"},
          {"extra_item", R"({"RAR":"3","FPT":"P1|P2"})"}}},
        {record({{"type", "source"}, {"value", "T3"}, {"source", "Battle"}}),
         {{"type", "source"}, {"value", "T3"}}},
    };
    for (const auto& [one, expected] : cases) EXPECT_EQ(nimbo_service::Get_convertedData(one), expected);
}

TEST(EventLog, PacksSeveralRecordsIntoOneField) {
    const Record clear = record({{"type", "SCR"}, {"value", "MIN"}});
    const Fields one{{"type", "SCR"}, {"value", "MIN"}};
    EXPECT_EQ(nimbo_service::Get_form({clear}), one);
    // An empty list still gets the logs wrapper, with nothing between its brackets.
    const Fields none{{"logs_b64", engine::Base64::Encode(R"({"logs":[]})")}};
    EXPECT_EQ(nimbo_service::Get_form({}), none);
    const Fields two{
        {"logs_b64",
         engine::Base64::Encode(R"({"logs":[{"type":"SCR","value":"MIN"},{"type":"SCR","value":"MIN"}]})")}};
    EXPECT_EQ(nimbo_service::Get_form({clear, clear}), two);
}

}  // namespace orvanthal
