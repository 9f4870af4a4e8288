#include <gtest/gtest.h>

#include "GameClock.h"
#include "app/config/config_time.h"
#include "app/tool/tool.h"
#include "data/json.h"
#include "player/store/userData.h"

using namespace orvanthal;
using namespace std::chrono;

namespace {

DateTime at(int y, unsigned m, unsigned d, int hour = 0, int minute = 0, int second = 0) {
    return sys_days{year{y} / month{m} / day{d}} + hours{hour} + minutes{minute} + seconds{second};
}

}  // namespace

TEST(ToolDates, WritesDatesInEveryLanguage) {
    const std::pair<const char*, std::string> cases[] = {
        {"en", "March 5, 2024 14:07"},      {"kr", "2024년 3월 5일 14:07"},
        {"jp", "2024年3月5日 14:07"},       {"cn", "2024年3月5日 14:07"},
        {"tw", "2024年3月5日 14:07"},       {"de", "5. März 2024 14:07"},
        {"fr", "5 mars 2024 14:07"},        {"ru", "5 марта 2024 14:07"},
        {"id", "5 Maret 2024 14.07"},       {"es", "5 de marzo de 2024 14:07"},
        {"pt", "5 de março de 2024 14:07"}, {"vn", "5 tháng 3, 2024 14:07"},
        {"th", "5 มีนาคม 2567 14:07"}};
    for (const auto& [language, text] : cases) {
        userData::data_sys.Set("language", language);
        EXPECT_EQ(tool::MakeLocalizedDateTime(at(2024, 3, 5, 14, 7, 59)), text);
        EXPECT_EQ(tool::MakeLocalizedDate(at(2024, 3, 5, 14, 7)), text.substr(0, text.size() - 6));
    }
}

TEST(ToolDates, ReadsItsOwnStampsAndTakesBrokenOnesForNow) {
    const DateTime now = at(2025, 6, 1, 12);
    setGameClock(now);
    EXPECT_EQ(tool::DateTimeToStr(at(2024, 3, 5, 4, 7, 9)), "20240305040709");
    EXPECT_EQ(tool::StrToDateTime("20240305040709"), at(2024, 3, 5, 4, 7, 9));
    for (const char* broken : {"", "2024030504070", "20240230000000", "20241301000000", "2024030524000a",
                               "20240305240000", " 2024030504070"}) {
        EXPECT_EQ(tool::StrToDateTime(broken), now) << broken;
        EXPECT_THROW(tool::StrTimeToDateTime(broken), std::invalid_argument) << broken;
    }
}

TEST(ToolDates, CountsTimeByTheGameClock) {
    setGameClock(at(2025, 6, 1, 12));
    EXPECT_EQ(tool::LeftSec(at(2025, 6, 1, 12), 59.9f), 59);
    EXPECT_EQ(tool::LeftSec(at(2025, 6, 1, 11, 58, 20), 60), -40);
    // A cool-down that never began is over, whatever the year.
    for (const int today : {2025, 2075, 2125}) {
        setGameClock(at(today, 6, 1));
        EXPECT_LT(tool::LeftSec(earliestDateTime, 600), 0) << today;
    }
}

TEST(ToolDates, ShowsTheTwoLargestUnitsOfADuration) {
    json::ParsingJson("language", R"({"ui": [{"key": 105, "english": "{d}d {h}h"},
                                             {"key": 9024, "english": "{h}h {m}m"},
                                             {"key": 9025, "english": "{m}m {s}s"},
                                             {"key": 106, "english": "{m}m"},
                                             {"key": 107, "english": "{s}s"}]})");
    const struct {
        int number;
        const char* type;
        const char* text;
    } cases[] = {{59, "SEC", "59s"},        {60, "SEC", "1m 0s"},     {3599, "SEC", "59m 59s"},
                 {86399, "SEC", "23h 59m"}, {90061, "SEC", "1d 1h"},  {-3, "SEC", "-3s"},
                 {59, "MIN", "59m"},        {1439, "min", "23h 59m"}, {1440, "MIN", "1d 0h"}};
    for (const auto& [number, type, text] : cases) EXPECT_EQ(tool::TimeString(number, type), text);
}

TEST(ConfigTime, KnowsTheRoundsOfADay) {
    const struct {
        DateTime today;
        int seasonpass;
        int routineEvent;
    } cases[] = {{at(2025, 9, 9), 1, 3},           {at(2025, 9, 28, 23), 1, 3}, {at(2025, 9, 29), 2, 3},
                 {at(2025, 12, 31), 6, 4},         {at(2025, 9, 1), 1, 3},      {at(2025, 8, 20), 0, 3},
                 {at(2025, 3, 31, 23, 59), -7, 1}, {at(2025, 4, 1), -7, 2},     {at(2026, 1, 5), 6, 1},
                 {at(2024, 12, 31), -11, 1}};
    for (const auto& [today, seasonpass, routineEvent] : cases) {
        setGameClock(today);
        [](int pass, int event) -> engine::Task<> {
            EXPECT_EQ(co_await config_time::Get_seasonpass_roundOfToday(), pass);
            EXPECT_EQ(co_await config_time::Get_chainPackage_roundOfToday(), pass);
            EXPECT_EQ(co_await config_time::Get_routineEvent_roundOfToday(), event);
        }(seasonpass, routineEvent)
                                       .Detach();
    }
}
