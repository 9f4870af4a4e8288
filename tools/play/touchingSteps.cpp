// The steps of a finger and of the keys.

#include <algorithm>

#include "Player.h"
#include "StepKind.h"
#include "platform/input/Input.h"
#include "platform/loop/Loop.h"
#include "platform/ui/Button.h"
#include "platform/ui/ScreenRoot.h"
#include "platform/ui/TouchRouter.h"

using namespace engine;

namespace {

constexpr float frame = Player::frame;

Node& waitFor(const std::string& path) {
    Player::WaitUntil([&] { Player::Shown(path); });
    return Player::Shown(path);
}

Vec2 centerOf(const Node& node) {
    Player::Expect(ScreenRoot::Above(node) != nullptr, "\"" + node.Path() + "\" is not a part of the screen");
    return ScreenRoot::PixelsOf(node).Center();
}

void touch(Vec2 from, Vec2 to, float seconds) {
    Input::FeedTouch(0, Input::Phase::Down, from);
    Loop::Step(frame);
    for (float passed = 0; passed < seconds; passed += frame) {
        const Vec2 place = from + (to - from) * std::min(1.0f, passed / seconds);
        Input::FeedTouch(0, from == to ? Input::Phase::Held : Input::Phase::Moved, place);
        Loop::Step(frame);
    }
    Input::FeedTouch(0, Input::Phase::Up, to);
    Player::Pass(2 * frame);
}

void expectWithinReach(const Node& wanted, Vec2 place) {
    const Node* top = TouchRouter::TopmostAt(place);
    for (const Node* node = top; node; node = node->Parent()) {
        if (node == &wanted) return;
    }
    throw std::runtime_error("\"" + wanted.Path() + "\" can't be touched: " +
                             (top ? "\"" + top->Path() + "\" lies over it" : "it is off the screen"));
}

// Windows move in: a player taps when the button stands still and can be reached.
void tap(const Words& w) {
    Vec2 place;
    Player::WaitUntil([&] {
        const Node& wanted = Player::Shown(w[1]);
        const Vec2 before = std::exchange(place, centerOf(wanted));
        Player::Expect(before.Distance(place) <= 1, "\"" + w[1] + "\" does not stand still");
        expectWithinReach(wanted, place);
    });
    touch(place, place, 0.05f);
}

void press(const Words& w) { waitFor(w[1]).Get<Button>().Press(); }

void hold(const Words& w) {
    const Vec2 place = centerOf(waitFor(w[1]));
    touch(place, place, toNumber(w[2]));
}

void drag(const Words& w) {
    const Vec2 from = centerOf(waitFor(w[1]));
    touch(from, centerOf(waitFor(w[2])), 0.5f);
}

void key(const Words& w) {
    if (w[0] == "type") Input::FeedText(w[1]);
    if (w[0] == "erase") Input::FeedErase();
    if (w[0] == "return") Input::FeedReturn();
    if (w[0] == "back") Input::FeedBack();
    Player::Pass(2 * frame);
}

}  // namespace

std::span<const StepKind> touchingSteps() {
    static constexpr StepKind kinds[] = {
        {"tap NODE", tap},        {"press NODE", press}, {"hold NODE SECONDS", hold},
        {"drag NODE NODE", drag}, {"type WORDS", key},   {"erase", key},
        {"return", key},          {"back", key},
    };
    return kinds;
}
