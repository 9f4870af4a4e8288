/*
 * Checks the labels that show how much time is left, for cooldowns counted from a stamp and for
 * events with fixed dates. A test adds a timer to a node, lets frames pass and reads the label.
 * The clock starts at midnight on Tuesday, 6 January 2026, and the days and hours expected are
 * reckoned from there.
 */
#include "player/clock/LeftTimer.h"

#include "app/state/states.h"
#include "data/json.h"
#include "platform/time/WorldTime.h"
#include "player/PlayerTest.h"
#include "player/clock/TimeManager_stamp.h"
#include "player/clock/UI_leftTime.h"
#include "player/clock/timer_leftTime_weekly.h"

namespace orvanthal {
namespace {

class CountdownTest : public PlayerTest {
protected:
    CountdownTest() {
        json::ParsingJson(
            "language",
            R"({"ui": [{"key": 7002, "english": "Left"}, {"key": 107, "english": "{s}s"}, {"key": 105, "english": "{d}d {h}h"}, {"key": 9024, "english": "{h}h {m}m"}]})");
        // A stamp tells whole seconds: begin with one.
        engine::WorldTime::Set(std::chrono::sys_days{std::chrono::year{2026} / 1 / 6});
        // The game's clock takes over the time just set; it then runs on only while isPlay is
        // true.
        states::time->Sync_time();
        states::isPlay = true;
    }

    engine::Node& node = engine::Scene::Root().AddChild("lock");
    engine::Text& label = node.AddChild("t").Add<engine::Text>();
};

}  // namespace

TEST_F(CountdownTest, HidesItsNodeWhenTheCooldownIsOver) {
    TimeManager_stamp::Check("challenge_part");
    node.Add<LeftTimer>().Init(label, "challenge_part", 5);
    Seconds(1.5f);
    // About 3.5 of 5 seconds are left, and the part of a second is dropped.
    EXPECT_EQ(label.GetText(), "Left: <color=#FFB324>3s</color>");
    Seconds(5);
    EXPECT_FALSE(node.IsActive());
    EXPECT_EQ(node.Find<LeftTimer>(), nullptr);
}

TEST_F(CountdownTest, CountsToTheNextRoundOfEachEvent) {
    // Six rounds of 20 days end on 7 January, a day away. To 1 April it is 85 days, so the text
    // reads 84d 23h once a moment has passed.
    const struct {
        const char* key;
        const char* window;
        const char* left;
    } cases[]{
        {"NEXT_SEASONPASS", "DIALOG_SEASONPASS", "23h 59m"},  // rounds of 20 days since 9 September 2025
        {"NEXT_CHAINPACKAGE", "DIALOG_CHAINPACKAGE", "23h 59m"},
        {"NEXT_ROUTINEEVENT", "DIALOG_ROUTINEEVENT", "84d 23h"},  // 1 April
        {"NEXT_MONTH", "DIALOG_SEASONPASS", "25d 23h"},
        {"TOMORROW", "DIALOG_ROUTINEEVENT", "23h 59m"}};
    for (const auto& c : cases) {
        label.SetText("");
        node.GetOrAdd<LeftTimer>().Init(label, c.key, 0);
        // With its window closed the timer writes nothing.
        EXPECT_EQ(label.GetText(), "") << c.key;
        states::openedWindows.Add(c.window);
        Seconds(0.3f);
        EXPECT_NE(label.GetText().find(c.left), std::string::npos) << c.key << " " << label.GetText();
        states::openedWindows.Remove(c.window);
    }
}

TEST_F(CountdownTest, EndsWithTheWindowOfTheCoupon) {
    TimeManager_stamp::Check("timestamp_invalid_coupon_tried");
    states::openedWindows.Add("dialog_input");
    node.Add<LeftTimer>().Init(label, "timestamp_invalid_coupon_tried", 30);
    EXPECT_EQ(label.GetText(), "Left: <color=#FFB324>30s</color>");  // never a frame with an old text
    states::openedWindows.Remove("dialog_input");
    Seconds(0.3f);
    EXPECT_EQ(node.Find<LeftTimer>(), nullptr);
    // Closing the window removes the timer but leaves the node shown, unlike a cooldown that has
    // run out.
    EXPECT_TRUE(node.IsActive());
}

TEST_F(CountdownTest, CountsToMonday) {
    node.Add<timer_leftTime_weekly>().Init(label);
    Seconds(0.6f);
    // Monday, 12 January, is six days away, less the moment that has passed.
    EXPECT_EQ(label.GetText(), "Left: <color=#FFFFFF>5d 23h</color>");
}

TEST_F(CountdownTest, CallsBackOnceAtTheEnd) {
    int calls = 0;
    TimeManager_stamp::Check("LASTTIME_UPLOAD_DATA");
    node.Add<UI_leftTime>().Init(label, "LASTTIME_UPLOAD_DATA", 2, [&] { ++calls; });
    Seconds(0.5f);
    EXPECT_EQ(label.GetText(), "1s");
    Seconds(5);
    EXPECT_EQ(calls, 1);
}

}  // namespace orvanthal
