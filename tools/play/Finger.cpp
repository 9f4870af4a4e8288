#include "Finger.h"

#include <algorithm>
#include <utility>

#include "Player.h"
#include "platform/input/Input.h"
#include "platform/loop/Loop.h"
#include "platform/ui/Arrival.h"
#include "platform/ui/ScreenRoot.h"
#include "platform/ui/TouchRouter.h"

using namespace engine;

namespace {

// A player sees the window come up, and taps when it stands.
void expectStanding(const Node& wanted) {
    Player::Expect(!Arrival::IsUnderWay(&wanted),
                   "the window of \"" + wanted.Path() + "\" is still coming up");
}

void expectWithinReach(const Node& wanted, Vec2 place) {
    const Node* top = TouchRouter::TopmostAt(place);
    for (const Node* node = top; node; node = node->Parent()) {
        if (node == &wanted) return;
    }
    throw std::runtime_error("\"" + wanted.Path() + "\" can't be touched: " +
                             (top ? "\"" + top->Path() + "\" lies over it" : "it is off the screen"));
}

}  // namespace

void Finger::Down(Vec2 to) {
    Input::FeedTouch(0, Input::Phase::Down, place = to);
    Loop::Step(Player::frame);
}

void Finger::Move(Vec2 to, float seconds) {
    const Vec2 from = std::exchange(place, to);
    for (float passed = 0; passed < seconds;) {
        passed += Player::frame;
        const Vec2 between = from + (to - from) * std::min(1.0f, passed / seconds);
        Input::FeedTouch(0, from == to ? Input::Phase::Held : Input::Phase::Moved, between);
        Loop::Step(Player::frame);
    }
}

void Finger::Up() {
    Input::FeedTouch(0, Input::Phase::Up, place);
    Player::Pass(2 * Player::frame);
}

void Finger::Touch(Vec2 from, Vec2 to, float seconds) {
    Down(from);
    Move(to, seconds);
    Up();
}

Vec2 Finger::CenterOf(const Node& node) {
    Player::Expect(ScreenRoot::Above(node) != nullptr, "\"" + node.Path() + "\" is not a part of the screen");
    return ScreenRoot::PixelsOf(node).Center();
}

Vec2 Finger::AimAt(const std::string& path) {
    Vec2 aim;
    Player::WaitUntil([&] {
        const Node& wanted = Player::Shown(path);
        const Vec2 before = std::exchange(aim, CenterOf(wanted));
        Player::Expect(before.Distance(aim) <= 1, "\"" + path + "\" does not stand still");
        expectWithinReach(wanted, aim);
        expectStanding(wanted);
        Player::Expect(TouchRouter::TakesPress(aim), "a tap has just closed a window over \"" + path + "\"");
    });
    return aim;
}
