/*
 * Runs lives one after another, each through Run, which moves the world clock on by two minutes,
 * hands the life to Lives and reads its text from a Message. What a life changes in this object
 * stays in its own process, so the flags and the time passed that later lives rely on are set
 * here, outside the life. A life that rests leaves its Message in `dream`, and Wake must be called
 * to learn how it ended.
 */
#include "Timeline.h"

#include <unistd.h>

#include <chrono>
#include <stdexcept>

#include "../Player.h"
#include "Message.h"
#include "Outside.h"
#include "app/state/Ingame.h"
#include "app/state/states.h"
#include "platform/random/Random.h"
#include "platform/time/WorldTime.h"
#include "player/clock/TimeManager_stamp.h"
#include "player/store/userData.h"

using engine::WorldTime;
using orvanthal::Ingame;
using orvanthal::states;
using orvanthal::TimeManager_stamp;
using orvanthal::userData;

namespace {

constexpr std::chrono::minutes betweenLives(2);  // from one life to the next: no flow takes longer
constexpr float startSeconds = 12;               // that a start takes on the line of a trial
constexpr unsigned hangSeconds = 60;             // real ones, that no life takes
const char* const deedElsewhere = "played_elsewhere";

void openAccount() {
    Player::Do({"veteran"});
    Player::Do({"sign-in", "google"});
    Player::Do({"tap", "accounts/layout/list/account_0"});
    Player::Do({"tap", "dialog_notice/layout/btns/btn_ok"});
    Player::Do({"wait", "title"});
    Player::Do({"gone", "waiting"});
}

// A failed life has written the words of its exception where its text would stand, so the same
// Message serves both. A killed one doesn't throw, for that is an ending which a trial may want.
std::string endOf(const Lives::Ending& ending, Message& message) {
    if (ending.kind == Lives::Ending::Crashed) throw std::runtime_error("the game crashed: " + ending.reason);
    if (ending.kind == Lives::Ending::Failed) throw std::runtime_error(message.Read());
    return message.Read();
}

void untilTitle() {
    Player::WaitUntil([] {
        Player::Expect(
            Player::FindShown("title/layout/btns/btn_start") || Player::FindShown("dialog_agreement"),
            "the game does not begin");
    });
}

}  // namespace

Timeline::Timeline(const Flow& newFlow, const Lives& prepared, uint32_t newSeed)
    : flow(newFlow), lives(prepared), seed(newSeed) {}

std::string Timeline::Live(const std::function<std::string()>& play) {
    return Run(flow.Start(), [&] {
        untilTitle();
        // A device that had to give way has nobody signed in.
        if (isShared && Player::FindShown("dialog_agreement")) openAccount();
        engine::Random::Seed(seed);  // the same luck, whoever has signed in on the way
        flow.Enter();
        engine::Random::Seed(seed);  // and whatever the lobby has drawn
        return play();
    });
}

std::string Timeline::LiveFlow(const std::function<std::string()>& play) {
    const std::string text = Live(play);
    // Set only after the life, which therefore still gets its clock with false; the lives after it
    // get true.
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
    // Set out here and not in the life, so that later calls of Live know that they may have to
    // sign in again.
    isShared = true;
    Run({"start", "on", "tablet"}, [] {
        Player::Foresee("TIME STAMP. FINISH");  // a package whose wallet write never came looks over
        openAccount();
        Player::Do({"lobby"});
        userData::SetValue(deedElsewhere, 1);
        Player::Pass(Flow::secondsToUpload);
        return std::string();
    });
}

void Timeline::TakeDeedElsewhere() {
    Player::Expect(userData::GetValue(deedElsewhere) == 1, "what another device has done is gone");
    userData::ClearValue(deedElsewhere);
}

void Timeline::SleepLong() const {
    // The process stands still in this call; all below happens after Wake. Its `passed` is still
    // the one it began with, since the caller's copy alone has grown.
    Lives::Rest();
    // Two steps, to agree with the caller's clock: if this life began at minute 10, the one
    // elsewhere began at 12, and Wake sets 14.
    WorldTime::Set(began + 2 * betweenLives);  // another life has been lived meanwhile
    flow.SetClock(passed + 2 * betweenLives, true);
    states::time->Sync_time();
    // Without their stamps the daily, weekly and monthly resets are due again, whatever the two
    // clocks say.
    for (const auto& stamp :
         {TimeManager_stamp::daily, TimeManager_stamp::weekly, TimeManager_stamp::monthly})
        userData::data_timeStamps.Erase(stamp);
    userData::Set_seasonpass_round_current(0);
    userData::Set_routineEvent_round_current(0);
    Ingame::lastCheckDate -= std::chrono::days(1);
}

void Timeline::Wake() {
    // Nothing sleeps when the life was killed or ended before it came to rest.
    if (!dream) return;
    // Moved out first, so that `dream` is empty even if the ending throws, and a second call does
    // nothing.
    const std::unique_ptr<Message> message = std::move(dream);
    WorldTime::Set(WorldTime::Now() + betweenLives);
    passed += betweenLives;
    endOf(lives.Wake(), *message);
}

std::string Timeline::Run(const std::vector<std::string>& start, const std::function<std::string()>& life) {
    WorldTime::Set(WorldTime::Now() + betweenLives);  // the next process has the clock of this one
    auto message = std::make_unique<Message>();
    const auto ending = lives.Live(start, [&] {
        // A life that hangs is ended by the system's signal, in real time, as the game's own clock
        // may stand still.
        alarm(hangSeconds);
        try {
            engine::Random::Seed(seed);
            began = WorldTime::Now();
            flow.SetClock(passed, isPlayed);
            message->Write(life());
            return true;
        } catch (const std::exception& problem) {
            message->Write(problem.what());
            return false;
        }
    });
    // Raised after the life has got its clock: the first one starts at 0 minutes, the second at 2,
    // the third at 4.
    passed += betweenLives;
    if (ending.kind != Lives::Ending::Resting) return endOf(ending, *message);
    dream = std::move(message);
    return "";
}
