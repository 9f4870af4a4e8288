/*
 * Checks the game's clock and the stamps that cooldowns and the daily, weekly and monthly resets
 * go by. A time once told by a web server outranks that of the device and is carried on from the
 * moment of the answer. Stamps are texts of year, month, day, hour, minute and second; those that
 * can't be right are replaced when they are read, so reading may change the saved data. The tests
 * therefore set the clock before they write stamps.
 */
#include "player/clock/time.h"

#include "WebServer.h"
#include "platform/settings/Settings.h"
#include "platform/time/Clock.h"
#include "platform/time/WorldTime.h"
#include "player/PlayerTest.h"
#include "player/clock/TimeManager_stamp.h"
#include "player/clock/TimeScaler.h"
#include "player/clock/Timeback.h"
#include "start/GameRun.h"

namespace orvanthal {
namespace {

using namespace std::chrono;

constexpr DateTime at(int y, unsigned m, unsigned d, int hour = 0, int minute = 0, int second = 0) {
    return sys_days{year{y} / month{m} / day{d}} + hours(hour) + minutes(minute) + seconds(second);
}

class ClockTest : public PlayerTest {
protected:
    static void SetClock(DateTime now) {
        // Sets the time of the device, then waits until the game's clock has asked the web server.
        // What the clock shows after that is the given time only if no server has told another.
        engine::WorldTime::Set(time_point_cast<system_clock::duration>(now));
        const auto sync = []() -> engine::Task<> { co_await states::time->getUtcNowFromWeb(); };
        Finish(sync);
    }
};

}  // namespace

TEST(Calendar, KnowsItsBorders) {
    // 5 January 2026 is a Monday. It counts as its own last Monday, while the next one is a full
    // week away, not zero days.
    EXPECT_EQ(time::GetLastMonday(at(2026, 1, 5, 23, 59)), at(2026, 1, 5));
    EXPECT_EQ(time::GetLastMonday(at(2026, 1, 11, 12)), at(2026, 1, 5));
    EXPECT_EQ(time::GetFirstDayOfNextMonth(at(2025, 12, 31, 5)), at(2026, 1, 1));
    EXPECT_EQ(time::GetFirstDayOfNextMonth(at(2026, 1, 31)), at(2026, 2, 1));
    EXPECT_EQ(time::GetTimeUntilNextMonday(at(2026, 1, 5)), days(7));
    EXPECT_EQ(time::GetTimeUntilNextMonday(at(2026, 1, 11, 23)), hours(1));
    EXPECT_EQ(time::GetTimeUntilTomorrow(at(2026, 1, 5)), hours(24));
}

// Once a server has answered, the clock runs on by itself. Until then the device's must do.
TEST_F(ClockTest, FollowsTheWebServerNotTheDevice) {
    engine::WorldTime::FollowFrames();
    time::url = "http://127.0.0.1:9/";
    SetClock(at(2026, 2, 2));
    EXPECT_EQ(states::time->getToday(), at(2026, 2, 2));
    EXPECT_FALSE(states::time->IsTold());
    const WebServer server({{.header = "Date: Tue, 06 Jan 2026 08:49:37 GMT\r\n"}});
    time::url = server.url;
    SetClock(at(2040, 1, 1));
    EXPECT_EQ(states::time->getNow(), at(2026, 1, 6, 8, 49, 37));
    EXPECT_TRUE(states::time->IsTold());
    time::url = "http://127.0.0.1:9/";
    Seconds(60);
    // The device says 2 February, but the clock goes on from the last answer: 08:49:37 and 60
    // seconds make 08:50:37.
    SetClock(at(2026, 2, 2));
    EXPECT_NEAR(duration<double>(states::time->getNow() - at(2026, 1, 6, 8, 50, 37)).count(), 0, 2);
}

TEST_F(ClockTest, DoesNotWaitLongForASilentServer) {
    const WebServer silent({});
    time::url = silent.url;
    const double begin = engine::Clock::RealNow();
    SetClock(at(2026, 2, 2));
    EXPECT_LT(engine::Clock::RealNow() - begin, 4);
    EXPECT_EQ(states::time->getToday(), at(2026, 2, 2));
}

// The day of the last visit is the first thing that the start notes, and the resets go by such days.
TEST(Start, WaitsForTheTime) {
    const WebServer server({{.header = "Date: Tue, 06 Jan 2026 08:49:37 GMT\r\n"}});
    // Has to come before the game is started, because the start asks this address for the time.
    engine::Settings::Replace("time_address", server.url);
    const GameRun run;
    ASSERT_TRUE(run.UntilShown("dialog_agreement"));
    EXPECT_EQ(userData::data_sys.At("last_logined_date").substr(0, 8), "20260106");
}

TEST_F(ClockTest, GoesOnOnlyWhilePlaying) {
    SetClock(at(2026, 1, 6));
    const DateTime begin = states::time->getNow();
    Seconds(10);
    EXPECT_EQ(states::time->getNow(), begin);
    states::isPlay = true;
    // A game scale of 0 doesn't stop the clock, which goes by real time.
    engine::Clock::SetScale(0);
    Seconds(10);
    EXPECT_NEAR(duration<double>(states::time->getNow() - begin).count(), 10, 0.1);
    // A sync after ten seconds of play must not add them again, which would make 20.
    SetClock(begin + seconds(10));  // what has passed until then counts once
    EXPECT_NEAR(duration<double>(states::time->getNow() - begin).count(), 10, 0.1);
}

TEST_F(ClockTest, RepairsImpossibleStamps) {
    SetClock(at(2026, 1, 6));
    userData::data_timeStamps = {
        {"old", "00010101000000"}, {"ahead", "20290101000000"}, {"good", "20260105120000"}};
    EXPECT_FALSE(TimeManager_stamp::isKey("none"));
    for (const char* key : {"none", "old", "ahead"}) {
        // A stamp that is missing, far too old or years ahead becomes the present less 100 hours,
        // which is four days and four hours: from 6 January, 00:00, back to 1 January, 20:00. It
        // is also written to the saved data, even for a key that didn't exist.
        EXPECT_EQ(TimeManager_stamp::GetStamp(key), at(2026, 1, 6) - hours(100)) << key;
        EXPECT_EQ(userData::data_timeStamps.At(key), "20260101200000");
    }
    EXPECT_EQ(TimeManager_stamp::GetStamp("good"), at(2026, 1, 5, 12));
    EXPECT_EQ(TimeManager_stamp::leftSec("good", 12 * 3600 + 7), 7);
    EXPECT_TRUE(TimeManager_stamp::isFinish("good", 12 * 3600));
    userData::data_timeStamps.Set("ancient", "19500101000000");
    EXPECT_TRUE(TimeManager_stamp::isFinish("ancient", 600));
}

// Set by a clock that was ahead and is right again.
TEST_F(ClockTest, NoCooldownHasMoreLeftThanItsLength) {
    SetClock(at(2026, 1, 6));
    // The first stamp is half an hour ahead. Without a limit 3600 seconds would be left instead of
    // 1800, so the stamp is moved to the present.
    for (const char* stamp : {"20260106003000", "20260107120000", "20260801000000"}) {
        userData::data_timeStamps.Set("refill", stamp);
        EXPECT_EQ(TimeManager_stamp::leftSec("refill", 1800), 1800) << stamp;
        EXPECT_EQ(userData::data_timeStamps.At("refill"), "20260106000000");
    }
}

TEST_F(ClockTest, AWrongClockHoldsUpNoReset) {
    SetClock(at(2026, 1, 6));
    const auto stamps = [](const char* stamp) {
        for (const char* key : {"LASTTIME_CHECKED_DAILY", "LASTTIME_CHECKED_WEEKLY", "package"})
            userData::data_timeStamps.Set(key, stamp);
    };
    stamps("20260106230000");  // set back by less than a day: nothing comes again
    EXPECT_TRUE(TimeManager_stamp::IsCheckedToday("LASTTIME_CHECKED_DAILY"));
    EXPECT_FALSE(TimeManager_stamp::HasClockGoneBack());
    stamps("20260801000000");
    EXPECT_FALSE(TimeManager_stamp::IsCheckedToday("LASTTIME_CHECKED_DAILY"));
    EXPECT_TRUE(TimeManager_stamp::IsCheckedThisWeek("LASTTIME_CHECKED_WEEKLY"));
    EXPECT_TRUE(TimeManager_stamp::HasClockGoneBack());
    TimeManager_stamp::BringBack();
    EXPECT_EQ(TimeManager_stamp::GetStamp("package"), at(2026, 1, 6));
    EXPECT_FALSE(TimeManager_stamp::HasClockGoneBack());
}

// The server that tells the date may be slow: meanwhile the year is 1.
TEST_F(ClockTest, NothingIsAheadOfAClockThatWasNotSet) {
    SetClock(at(2026, 1, 6));
    TimeManager_stamp::Check("LASTTIME_CHECKED_DAILY");
    // This clock hasn't been synced, so the stamp of 2026 lies far ahead of it. The stamp must
    // neither be taken for a wrong one nor be rewritten.
    states::time = engine::Scene::Root().AddChild("late").Add<time>();
    EXPECT_TRUE(TimeManager_stamp::IsCheckedToday("LASTTIME_CHECKED_DAILY"));
    EXPECT_FALSE(TimeManager_stamp::isFinish("LASTTIME_CHECKED_DAILY", 600));
    EXPECT_EQ(userData::data_timeStamps.At("LASTTIME_CHECKED_DAILY"), "20260106000000");
}

TEST_F(ClockTest, KnowsWhetherTheResetsHaveRun) {
    SetClock(at(2026, 1, 5));  // a Monday
    const auto daily = [](bool isExpected) {
        const auto ask = [=]() -> engine::Task<> {
            EXPECT_EQ(co_await TimeManager_stamp::IsCheckedToday_daily(), isExpected);
        };
        Finish(ask);
    };
    daily(false);
    // Puts the stamp on 4 January, 23:59:59. As the clock stands at midnight on a Monday, this one
    // second divides both days and weeks.
    TimeManager_stamp::Check("LASTTIME_CHECKED_DAILY", -1);  // Sunday, one second before midnight
    daily(false);
    EXPECT_FALSE(TimeManager_stamp::IsCheckedThisWeek("LASTTIME_CHECKED_DAILY"));
    TimeManager_stamp::Check("LASTTIME_CHECKED_DAILY");
    daily(true);
    EXPECT_TRUE(TimeManager_stamp::IsCheckedThisWeek("LASTTIME_CHECKED_DAILY"));
}

TEST_F(ClockTest, WhatNeverHappenedIsDueEachDayAndEarlyInTheWeekAndTheMonth) {
    const auto isThisMonth = [] {
        bool isChecked = false;
        const auto ask = [&]() -> engine::Task<> {
            isChecked = co_await TimeManager_stamp::IsCheckedThisMonth_monthly();
        };
        Finish(ask);
        return isChecked;
    };
    // The times follow from the 100 hours taken off for a missing stamp: Friday, 04:00, less 100
    // hours is Monday, 00:00, and so in this week; a minute earlier leads to Sunday. Likewise 5
    // January, 04:00, leads back to 1 January, 00:00, and 03:59 to December.
    const struct {
        DateTime now;
        bool isThisWeek, isThisMonth;
    } cases[] = {{at(2026, 1, 5, 3, 59), false, false},  // a Monday
                 {at(2026, 1, 5, 4), false, true},
                 {at(2026, 1, 9, 3, 59), false, true},
                 {at(2026, 1, 9, 4), true, true}};
    for (const auto& c : cases) {
        SetClock(c.now);
        // Reading a missing stamp stores one, so each case has to begin without any.
        userData::data_timeStamps.Clear();
        EXPECT_FALSE(TimeManager_stamp::IsCheckedToday("none"));
        EXPECT_EQ(TimeManager_stamp::IsCheckedThisWeek("none"), c.isThisWeek);
        EXPECT_EQ(isThisMonth(), c.isThisMonth);
    }
}

TEST_F(ClockTest, CallsBackInRealOrGameTime) {
    int real = 0, game = 0;
    engine::Node& node = engine::Scene::Root().AddChild("timers");
    node.Add<Timeback>().Set(2, true, [&] { ++real; });
    node.Add<Timeback>().Set(2, false, [&] { ++game; });
    engine::Clock::SetScale(0);
    Seconds(3);
    EXPECT_EQ(real, 1);
    EXPECT_EQ(game, 0);
    node.Add<TimeScaler>().Set(1, 3, 0.3f);
    Seconds(0.15f);
    // Halfway from 1 to 3 in 0.3 seconds; the margin covers nearly two frames, each worth about
    // 0.13.
    EXPECT_NEAR(engine::Clock::Scale(), 2, 0.25);
    Seconds(1);
    EXPECT_EQ(engine::Clock::Scale(), 3);
    // The game timer stood still at scale 0 and gets its 2 seconds only once the scale has risen.
    EXPECT_EQ(game, 1);
    EXPECT_EQ(node.Find<TimeScaler>(), nullptr);
    EXPECT_EQ(node.Find<Timeback>(), nullptr);
}

}  // namespace orvanthal
