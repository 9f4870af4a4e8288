#include <gtest/gtest.h>

#include "app/tool/tool.h"
#include "player/store/userData.h"

using namespace orvanthal;

TEST(ToolNumbers, RoundsTheSevenDigitsThatAFloatHolds) {
    const struct {
        std::string (*write)(float);
        float number;
        const char* text;
    } cases[] = {
        {tool::StrF2, 2.675f, "2.68"},
        {tool::StrF2, 0.125f, "0.13"},
        {tool::StrF2, -0.125f, "-0.13"},
        {tool::StrF0, 0.5f, "1"},
        {tool::StrF0, 1234567.9f, "1234568"},
        {tool::StrF0, 2e10f, "20000000000"},
        {tool::StrF1, 3.0f, "3"},
        {tool::StrF1, -1.0f, "-1"},
        {tool::StrF1, 2.5f, "2.5"},
        {tool::StrF1, 2.96f, "3"},
        {tool::StrF1, 9.95f, "10"},
        {tool::StrF1, 0.04f, "0"},
        {tool::StrF1, -0.04f, "0"},
        {tool::StrF1, 99.96f, "100"},
        {tool::StrF3, 0.001f, "0.001"},
        {tool::StrF3, 0, "0.000"},
        {tool::StrF5, 1e-6f, "0.00000"},
        {tool::StrF4, 12.34565f, "12.3457"},
        {tool::TrimFloatToStr, 2.79f, "2.7"},
        {tool::TrimFloatToStr, -0.01f, "-0.1"},
    };
    for (const auto& [write, number, text] : cases) EXPECT_EQ(write(number), text) << number;
}

TEST(ToolNumbers, WritesDecimalsAsTheLanguageDoes) {
    const struct {
        const char* language;
        std::string (*write)(float);
        float number;
        const char* text;
    } cases[] = {
        {"en", tool::ToLocalizedF1, 2.25f, "2.2"},  {"en", tool::ToLocalizedF1, 2.35f, "2.4"},
        {"en", tool::ToLocalizedF1, 0.05f, "0"},    {"en", tool::ToLocalizedF1, -2.25f, "-2.2"},
        {"en", tool::ToLocalizedF1, 1.45f, "1.4"},  {"en", tool::ToLocalizedF1, -2.35f, "-2.4"},
        {"en", tool::ToLocalizedF4, 0.12f, "0.12"}, {"fr", tool::ToLocalizedF2, 0.125f, "0,12"},
        {"fr", tool::ToLocalizedF2, 1.25f, "1,25"}, {"de", tool::ToLocalizedF1, 1.5f, "1,5"},
        {"de", tool::ToLocalizedF1, 2.0f, "2"},     {"id", tool::ToLocalizedF1, 1.5f, "1,5"},
        {"vn", tool::ToLocalizedF1, 1.5f, "1,5"},   {"es", tool::ToLocalizedF1, 1.5f, "1,5"},
        {"ru", tool::ToLocalizedF1, 1.5f, "1,5"},   {"pt", tool::ToLocalizedF1, 1.5f, "1,5"},
        {"th", tool::ToLocalizedF1, 1.5f, "1.5"},   {"kr", tool::ToLocalizedF1, 1.5f, "1.5"},
    };
    for (const auto& [language, write, number, text] : cases) {
        userData::data_sys.Set("language", language);
        EXPECT_EQ(write(number), text) << language << " " << number;
    }
}

TEST(ToolNumbers, ShortensLargeCounts) {
    const std::pair<int, const char*> cases[] = {{999, "999"},     {1000, "1K"},    {1999, "1K"},
                                                 {999999, "999K"}, {2500000, "2M"}, {-5000, "-5000"}};
    for (const auto& [count, text] : cases) EXPECT_EQ(tool::ToStrK(count), text);
}

TEST(ToolNumbers, ReadsCellsByOneSetOfRules) {
    const std::pair<const char*, float> decimals[] = {
        {"12", 12},  {"1,5", 1.5f}, {"1,000.5", 0}, {" 7 ", 7}, {"+.5", 0.5f}, {"1e3", 1000},
        {"-2.", -2}, {"abc", 0},    {"", 0},        {"nan", 0}, {"1e99", 0},   {"+-1", 0}};
    for (const auto& [text, number] : decimals) EXPECT_EQ(tool::ToFloat(text), number) << text;

    const std::pair<const char*, int> wholes[] = {{"12", 12}, {" +7\t", 7},      {"-3", -3}, {"1.5", 0},
                                                  {"abc", 0}, {"2147483648", 0}, {"", 0},    {"1 2", 0}};
    for (const auto& [text, number] : wholes) EXPECT_EQ(tool::ToInt(text), number) << text;

    EXPECT_EQ(tool::getSheetValueToFloat(""), -1);
    EXPECT_EQ(tool::getSheetValueToFloat("25%"), 25 * 0.01f);
    EXPECT_EQ(tool::getSheetValueToInt(""), -1);
    EXPECT_EQ(tool::getSheetValueToInt("abc"), 0);
    EXPECT_TRUE(tool::getSheetValueToBool("0"));
}
