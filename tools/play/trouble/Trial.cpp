#include "Trial.h"

#include <sstream>
#include <stdexcept>

#include "../Player.h"
#include "SideBySide.h"
#include "Timeline.h"
#include "platform/device/Network.h"
#include "platform/loop/Loop.h"
#include "player/store/userData.h"

namespace {

using Trouble = Outside::Trouble;
using Values = Possessions::Values;

const char* const atTheEnd = "killed at the end";
constexpr float secondsToWrite = 3;  // once there is room again
constexpr float secondsLate = 45;    // the resets, and the upload after them

// The game counts for how long it is played, and how often it saves.
std::string linger() {
    for (int i = 0; i < 3; ++i) {
        Player::Pass(1);
        orvanthal::userData::SaveAll();
    }
    return "";
}

// A message that ends the run is read, and then the run ends. Otherwise the lobby is free again, or whoever
// is signed out stands before the sign-in window.
void goOn() {
    try {
        Flow::DoStep({"lobby"});
    } catch (const std::exception&) {
        if (engine::Loop::IsQuitting() || Player::FindShown("dialog_login")) return;
        if (!Player::FindShown("dialog_system")) throw;
        Player::Do({"tap", "dialog_system/layout/btns/btn_ok"});
        Player::Do({"quits"});
    }
}

// Each point has another one of those by which a start mends things. What comes before them only reads.
size_t eventOfStart(const Trial::Point& point) { return 19 + point.event * 7 % 45; }

}  // namespace

Trial::Trial(const Flow& newFlow, bool newIsShared, int processes) : flow(newFlow), isShared(newIsShared) {
    const bool isReady = flow.Prepare(prepared) && (!isShared || flow.Link(prepared));
    if (!isReady) throw std::runtime_error("the preparation fails");
    Learn(processes);
}

// All runs but the first have other luck, and one more start on the way: what counts depends on neither.
void Trial::Learn(int processes) {
    constexpr size_t runs = 3;
    const auto play = [&](size_t run) {
        Lives::looksForLeaks = run == 0;
        Timeline timeline(flow, prepared, static_cast<uint32_t>(run + 1));
        if (run > 0) timeline.Live(linger);
        const std::string first = timeline.LiveFlow([&] { return PlayWithTrouble({}); });
        return timeline.Live([this] { return LookOnly(); }) + first;
    };
    std::vector<Values> before, after;
    for (const std::string& text : SideBySide(runs, processes, play)) {
        std::istringstream lines(text);
        after.push_back(Possessions::Read(lines));
        before.push_back(Possessions::Read(lines));
        if (before.size() == 1) FindPoints(lines);
    }
    change = Change(before, after);
    if (change.Text().empty()) throw std::runtime_error("the flow changes nothing that the player has");
}

void Trial::FindPoints(std::istream& events) {
    size_t event = 0;
    for (std::string text; std::getline(events, text); ++event) {
        if (text.starts_with("call to ")) AddPoint(Trouble::Refused, "refused", event, text + " refused");
        if (Outside::CanLoseAnswer(text))
            AddPoint(Trouble::Unanswered, "unanswered", event, text + " done, its answer lost");
        if (Outside::IsWrite(text)) {
            AddPoint(Trouble::Full, "full", event, "no room for a while from " + text + " on");
            AddPoint(Trouble::Full, "stuffed", event, "no room from " + text + " on, and killed later", true);
        }
        AddPoint(Trouble::Killed, "killed", event, "killed before " + text);
    }
    AddPoint(Trouble::Killed, "killed", event, atTheEnd);
    if (isShared) AddPoint(Trouble::None, "asleep", event, "asleep at the end");
}

void Trial::AddPoint(Trouble trouble, const char* name, size_t event, const std::string& text,
                     bool isKilledLater) {
    points.push_back({trouble, event, name + ("-" + std::to_string(event + 1)), text, isKilledLater});
}

// What only the device counts is another number on each.
Values Trial::Now() const {
    const Values all = Possessions::Now();
    if (!isShared) return all;
    Values shared;
    for (const auto& [name, value] : all) {
        if (!name.starts_with("device ")) shared.Set(name, value);
    }
    return shared;
}

// Others have come into the lobby before this life.
std::string Trial::LookOnly() const {
    Lives::looksForLeaks = false;
    return Possessions::ToText(Now());
}

// Gives back what the player has before, and then what happens outside, a line an event.
std::string Trial::PlayWithTrouble(const Point& point) const {
    std::string text = Possessions::ToText(Now());
    {
        const Outside outside(point.trouble, point.event);
        try {
            flow.Play();
        } catch (const std::exception&) {
            if (!outside.HasStruck()) throw;
        }
        if (point.text == atTheEnd) Lives::Kill();
        if (point.trouble != Trouble::None) {
            Player::Expect(outside.HasStruck(), "the flow went another way than before");
            goOn();
        }
        if (point.isKilledLater) Lives::Kill();
        for (const std::string& event : outside.Events()) text += event + "\n";
    }
    if (point.trouble == Trouble::Full) Player::Pass(secondsToWrite);
    return text;
}

// Back on a slow line, or on none.
std::string Trial::PlayAndComeBack(const Point& point, const Timeline& timeline) const {
    const std::string text = PlayWithTrouble(point);
    if (engine::Loop::IsQuitting()) return text;
    timeline.SleepLong();
    Player::Foresee("");
    engine::Network::SetDelay(1);
    engine::Network::SetCut(point.event % 2 == 0);
    Player::Pass(secondsLate);
    return text;
}

// Whoever has nothing of it gets it now.
std::string Trial::PlayAgain() const {
    if (isShared) Timeline::TakeDeedElsewhere();
    const Values now = Now();
    if (change.IsAsAfter(now)) return "";
    Player::Expect(change.IsAsBefore(now), change.Explain(now));
    flow.Play();
    return "";
}

std::string Trial::ExpectAll() const {
    Lives::looksForLeaks = false;
    const Values now = Now();
    Player::Expect(change.IsAsAfter(now), change.Explain(now));
    return "";
}

std::string Trial::FaultAt(const Point& point) const {
    Timeline timeline(flow, prepared);
    std::string life = "in that life";
    try {
        timeline.LiveFlow(
            [&] { return isShared ? PlayAndComeBack(point, timeline) : PlayWithTrouble(point); });
        life = isShared ? "on another device" : "at a start that is killed";
        if (isShared) {
            timeline.LiveElsewhere();
            life = "when the first device comes back";
            timeline.Wake();
        } else {
            timeline.DieEarly(eventOfStart(point));
        }
        life = "at the next start";
        timeline.Live([&] { return PlayAgain(); });
        life = "at the start after that";
        timeline.Live([&] { return ExpectAll(); });
        return "";
    } catch (const std::exception& problem) {
        return life + ": " + problem.what();
    }
}
