#include <gtest/gtest.h>

#include "app/config/config_system.h"
#include "app/tool/tool.h"
#include "platform/base/Log.h"

using namespace orvanthal;

namespace {

std::vector<std::string> logged;

void listen() {
    engine::Log::SetListener([](engine::Log::Level, std::string_view text) { logged.emplace_back(text); });
}

}  // namespace

TEST(ToolLog, KeepsTheLastTwentyLinesAsTheyCame) {
    listen();
    for (int i = 1; i <= 25; ++i) tool::tshow("!" + tool::StrN(i));
    EXPECT_EQ(tool::messages.size(), 20u);
    EXPECT_EQ(tool::messages.front(), "!6");
    EXPECT_EQ(tool::messages.back(), "!25");
    EXPECT_TRUE(logged.empty());
}

TEST(ToolLog, ColoursLinesByTheirFirstLetter) {
    config_system::data.Set("isLog", true);
    listen();
    for (const char* line : {"!Save failed", "#a#b", "plain #1", ""}) tool::tshow(line);
    tool::tshow_error("@x");
    const std::vector<std::string> expected{"<color=#FF1F1F>Save failed</color>", "<color=#00B5FF>ab</color>",
                                            "plain #1", "", "||||||||||||||||||  <color=#FFB324>x</color>"};
    EXPECT_EQ(logged, expected);
}

TEST(ToolLog, ShortensErrorsForTheScreen) {
    EXPECT_EQ(tool::GetStrCodeError_forUI("invalid key"), "ER:INVAL");
    EXPECT_EQ(tool::GetStrCodeError_forUI("abc"), "ER:ABC");
    EXPECT_EQ(tool::GetStrCodeError_forUI(""), "ER:");
}
