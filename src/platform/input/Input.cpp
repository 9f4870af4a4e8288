#include "platform/input/Input.h"

#include <algorithm>
#include <deque>
#include <map>
#include <utility>

namespace engine {
namespace {

using Phase = Input::Phase;

struct TouchEvent {
    int id;
    Phase phase;
    Vec2 position;
};
struct KeyEvent {
    enum class Kind { Text, Composed, Erase, Return } kind;
    std::string text;
};

// What was fed and had no frame of its own yet.
std::deque<TouchEvent> touchEvents;
std::deque<KeyEvent> keyEvents;
bool isBackFed = false;
float wheelFed = 0;

// The running frame.
std::vector<Input::Touch> touches;
Vec2 pointer;
bool isBack = false;
std::function<void()> backTaker;
float wheel = 0;
std::string typed;
std::string composed;
bool isErase = false;
bool isReturn = false;

Input::Touch* findTouch(int id) {
    const auto found =
        std::find_if(touches.begin(), touches.end(), [id](const auto& t) { return t.id == id; });
    return found == touches.end() ? nullptr : &*found;
}

// False when the finger has had its turn in this frame.
bool take(const TouchEvent& event) {
    Input::Touch* touch = findTouch(event.id);
    if (event.phase == Phase::Down) {
        if (touch) return !touch->HasLeft();
        touches.push_back({event.id, Phase::Down, event.position, {}});
    } else if (touch) {
        if (touch->phase == Phase::Down || touch->HasLeft()) return false;
        touch->moved += event.position - touch->position;
        touch->position = event.position;
        const bool leaves = event.phase == Phase::Up || event.phase == Phase::Lost;
        touch->phase = leaves ? event.phase : Phase::Moved;
    }
    pointer = event.position;
    return true;
}

void takeTouches() {
    std::vector<int> waiting;  // fingers whose further events belong to the next frames
    std::deque<TouchEvent> later;
    for (const TouchEvent& event : std::exchange(touchEvents, {})) {
        const bool waits = std::find(waiting.begin(), waiting.end(), event.id) != waiting.end();
        if (!waits && take(event)) continue;
        if (!waits) waiting.push_back(event.id);
        later.push_back(event);
    }
    touchEvents = std::move(later);
}

// Letters that were typed before an erase or a return count before it.
void takeKeys() {
    for (; !keyEvents.empty(); keyEvents.pop_front()) {
        KeyEvent& event = keyEvents.front();
        if (event.kind == KeyEvent::Kind::Text) {
            typed += event.text;
        } else if (event.kind == KeyEvent::Kind::Composed) {
            composed = std::move(event.text);
        } else {
            break;
        }
    }
    if (!typed.empty() || keyEvents.empty()) return;
    isErase = keyEvents.front().kind == KeyEvent::Kind::Erase;
    isReturn = !isErase;
    keyEvents.pop_front();
}

}  // namespace

const std::vector<Input::Touch>& Input::Touches() { return touches; }
const Input::Touch* Input::Find(int id) { return findTouch(id); }
Vec2 Input::Pointer() { return pointer; }
bool Input::IsBackPressed() { return isBack; }
float Input::Wheel() { return wheel; }
const std::string& Input::Typed() { return typed; }
const std::string& Input::Composed() { return composed; }
std::string Input::TakeComposed() { return std::exchange(composed, {}); }
bool Input::IsErasePressed() { return isErase; }
bool Input::IsReturnPressed() { return isReturn; }

void Input::SetBackTaker(std::function<void()> taker) { backTaker = std::move(taker); }

void Input::FeedTouch(int id, Phase phase, Vec2 position) { touchEvents.push_back({id, phase, position}); }
void Input::FeedAbsence() {
    std::map<int, Vec2> places;  // also of fingers that have left: those lose nothing more
    for (const Touch& touch : touches) places[touch.id] = touch.position;
    for (const TouchEvent& event : touchEvents) places[event.id] = event.position;
    for (const auto& [id, place] : places) FeedTouch(id, Phase::Lost, place);
}
void Input::FeedPointer(Vec2 position) { pointer = position; }
void Input::FeedBack() { isBackFed = true; }
void Input::FeedWheel(float turn) { wheelFed += turn; }
void Input::FeedText(std::string text) { keyEvents.push_back({KeyEvent::Kind::Text, std::move(text)}); }
void Input::FeedComposed(std::string text) {
    keyEvents.push_back({KeyEvent::Kind::Composed, std::move(text)});
}
void Input::FeedErase() { keyEvents.push_back({KeyEvent::Kind::Erase, {}}); }
void Input::FeedReturn() { keyEvents.push_back({KeyEvent::Kind::Return, {}}); }

void Input::Settle() {
    std::erase_if(touches, [](const Touch& touch) { return touch.HasLeft(); });
    for (Touch& touch : touches) {
        touch.phase = Phase::Held;
        touch.moved = {};
    }
    typed.clear();
    isBack = isErase = isReturn = false;
    wheel = 0;
}

void Input::BeginFrame() {
    Settle();
    takeTouches();
    takeKeys();
    isBack = std::exchange(isBackFed, false);
    wheel = std::exchange(wheelFed, 0.0f);
    if (!isBack || !backTaker) return;
    isBack = false;
    const auto taker = backTaker;  // it may give the key back
    taker();
}

}  // namespace engine
