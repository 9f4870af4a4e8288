#include "player/clock/LeftTimer.h"

#include "data/json.h"
#include "platform/time/WorldTime.h"
#include "player/PlayerTest.h"
#include "player/clock/TimeManager_stamp.h"
#include "player/clock/UI_leftTime.h"

namespace orvanthal {
namespace {

class CountdownTest : public PlayerTest {
protected:
    CountdownTest() {
        json::ParsingJson("language",
                          R"({"ui": [{"key": 7002, "english": "Left"}, {"key": 107, "english": "{s}s"}]})");
        // A stamp tells whole seconds: begin with one.
        engine::WorldTime::Set(std::chrono::sys_days{std::chrono::year{2026} / 1 / 6});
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
    EXPECT_EQ(label.GetText(), "Left: <color=#FFB324>3s</color>");
    Seconds(5);
    EXPECT_FALSE(node.IsActive());
    EXPECT_EQ(node.Find<LeftTimer>(), nullptr);
}

TEST_F(CountdownTest, AsksASlowEventOnceAndSurvivesItsErrors) {
    int asked = 0;
    LeftTimer::SetEvent("NEXT_SEASONPASS", [&]() -> engine::Task<int> {
        ++asked;
        co_await engine::WaitRealSeconds(1);
        if (asked == 1) throw std::runtime_error("no line");
        co_return 42;
    });
    node.Add<LeftTimer>().Init(label, "NEXT_SEASONPASS", 0);
    Seconds(0.9f);
    EXPECT_EQ(asked, 1);
    Seconds(1.5f);
    EXPECT_EQ(label.GetText(), "Left: <color=#FFFFFF>42s</color>");
    node.Destroy();  // the window is closed while the next answer is on its way
    Seconds(2);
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
