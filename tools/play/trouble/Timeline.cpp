#include "Timeline.h"

#include <unistd.h>

#include <chrono>
#include <stdexcept>

#include "../Player.h"
#include "Message.h"
#include "Outside.h"
#include "platform/random/Random.h"
#include "platform/time/WorldTime.h"
#include "player/store/userData.h"

using engine::WorldTime;

namespace {

constexpr std::chrono::minutes betweenLives(2);  // from one life to the next: no flow takes longer
constexpr float startSeconds = 12;               // that a start takes on the line of a trial
constexpr float uploadSeconds = 25;              // until the server has what was saved
constexpr unsigned hangSeconds = 60;             // real ones, that no life takes

}  // namespace

Timeline::Timeline(const Flow& newFlow, const Lives& prepared, uint32_t newSeed)
    : flow(newFlow), lives(prepared), seed(newSeed) {}

std::string Timeline::Live(const std::function<std::string()>& play) {
    return Run(flow.Start(), [&] {
        flow.Enter();
        engine::Random::Seed(seed);  // the same luck, whatever the lobby has drawn
        return play();
    });
}

std::string Timeline::LiveFlow(const std::function<std::string()>& play) {
    const std::string text = Live(play);
    isPlayed = true;
    return text;
}

void Timeline::DieEarly(size_t event) {
    Run(flow.Start(), [&] {
        const Outside outside(Outside::Trouble::Killed, event);
        Player::Pass(startSeconds);
        return std::string();
    });
}

void Timeline::LiveElsewhere() {
    Run({"start", "on", "tablet"}, [] {
        Player::Do({"veteran"});
        Player::Do({"sign-in", "google"});
        Player::Do({"tap", "accounts/layout/list/account_0"});
        Player::Do({"tap", "dialog_notice/layout/btns/btn_ok"});
        Player::Do({"wait", "title"});
        Player::Do({"gone", "waiting"});
        Player::Do({"lobby"});
        orvanthal::userData::SaveAll();
        Player::Pass(uploadSeconds);
        return std::string();
    });
}

std::string Timeline::Run(const std::vector<std::string>& start, const std::function<std::string()>& life) {
    WorldTime::Set(WorldTime::Now() + betweenLives);  // the next process has the clock of this one
    Message message;
    const auto ending = lives.Live(start, [&] {
        alarm(hangSeconds);
        try {
            engine::Random::Seed(seed);
            flow.SetClock(passed, isPlayed);
            message.Write(life());
            return true;
        } catch (const std::exception& problem) {
            message.Write(problem.what());
            return false;
        }
    });
    passed += betweenLives;
    if (ending.kind == Lives::Ending::Crashed) throw std::runtime_error("the game crashed: " + ending.reason);
    if (ending.kind == Lives::Ending::Failed) throw std::runtime_error(message.Read());
    return message.Read();
}
