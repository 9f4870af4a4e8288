#include "battle/camera/ScreenZoom.h"

#include <algorithm>
#include <utility>

#include "app/config/config_limit.h"
#include "app/state/states.h"
#include "app/tool/tool.h"
#include "app/tool/v.h"
#include "battle/Battle.h"
#include "battle/hud/HudCover.h"
#include "battle/map/Map.h"
#include "platform/drawing/Camera.h"
#include "platform/drawing/Display.h"
#include "platform/input/Input.h"
#include "platform/time/Clock.h"
#include "platform/ui/ScreenRoot.h"
#include "platform/ui/TouchRouter.h"
#include "progress/tutorial/Tutorial.h"

namespace orvanthal {
namespace {

constexpr float zoomSpeed = 0.1f;  // for each pixel of a pinch on the reference screen
constexpr float wheelPixels = 100;
constexpr float moveSpeed = 6;  // share of the remaining way in a second
constexpr float arrivalDistance = 1;
constexpr double secondsBeforeTouchEndsFocus = 0.2;

constexpr float nearestStart = 150;  // leaves the smallest field its rim of trees

// What has to stand beside the minimap. Nothing does where all gates are in the lower half.
float leftOfGates() {
    const engine::Rect gates = Map::gates();
    return gates.max.y > Map::field().Center().y ? gates.min.x : Map::arena().max.x;
}

// From where all of the arena is in the picture, and no gate under the minimap.
float sizeToSeeAll() {
    const engine::Rect arena = Map::arena();
    const float aspect = v::cam().AspectRatio();
    const float height = arena.Height() / (1 - HudCover::above - HudCover::below);
    const float besideMinimap = (arena.max.x - leftOfGates()) / (aspect - HudCover::left);
    return std::max({height, arena.Width() / aspect, besideMinimap}) / 2;
}

bool mayPlayerSteer() {
    return states::isIngamePlay && !Battle::isPause && !Battle::isFloating &&
           states::openedWindows.Count() == 0 && !Tutorial::isProgress;
}

}  // namespace

void ScreenZoom::Init() {
    field = Map::field();
    isFocusing = isLock = false;
    sizeAtStart = std::clamp(sizeToSeeAll(), nearestStart, config_limit::maxZoomSize);
    v::cam().SetSize(sizeAtStart);
    initialized = true;
    LimitCameraView();
}

void ScreenZoom::End() {
    onComplete = nullptr;
    isFocusing = isLock = initialized = comesCloser = false;
    v::cam().SetSize(config_limit::defaultCameraSize);
    GetNode().Destroy();
}

void ScreenZoom::update() {
    if (!initialized) return;
    const bool isTouched = !engine::Input::Touches().empty() || engine::Input::Wheel() != 0;
    if (isFocusing && isTouched && !Battle::isFinish &&
        engine::Clock::RealNow() - focusStartTime > secondsBeforeTouchEndsFocus) {
        EndFocus();
    }
    if (isFocusing) {
        Glide();
    } else if (!isLock && mayPlayerSteer()) {
        HandleTouchInput();
        HandleMouseInput();
    }
    LimitCameraView();  // always, for a window can change its shape
}

void ScreenZoom::StartFocus(float x, float y, std::function<void()> callback) {
    focusTargetPosition = {x, y};
    onComplete = std::move(callback);
    isFocusing = true;
    comesCloser = false;
    focusStartTime = engine::Clock::RealNow();
}

void ScreenZoom::FocusClosely(engine::Vec2 place) {
    StartFocus(place.x, place.y, {});
    comesCloser = true;
}

void ScreenZoom::Glide() {
    const float share = std::min(1.0f, moveSpeed * engine::Clock::RealDelta());
    if (comesCloser) {
        const float size = v::cam().Size();
        v::cam().SetSize(size + (config_limit::minZoomSize - size) * share);
    }
    const engine::Vec2 target = Reachable(focusTargetPosition);
    const engine::Vec2 from = v::trCam().Position();
    const engine::Vec2 next = from + (target - from) * share;
    const bool hasArrived = !comesCloser && next.Distance(target) < arrivalDistance;
    v::trCam().SetPosition(hasArrived ? target : next);
    if (hasArrived) EndFocus();
}

void ScreenZoom::EndFocus() {
    isFocusing = false;
    if (const auto callback = std::exchange(onComplete, nullptr)) callback();
}

void ScreenZoom::HandleTouchInput() {
    const auto& touches = engine::Input::Touches();
    if (touches.size() == 1) Pan(touches[0].position, touches[0].moved);
    if (touches.size() != 2) return;
    const engine::Input::Touch &a = touches[0], &b = touches[1];
    const float pinched =
        (a.position - a.moved).Distance(b.position - b.moved) - a.position.Distance(b.position);
    Zoom(pinched * engine::ScreenRoot::referenceSize.x / engine::Display::Size().x);
    Pan((a.position + b.position) / 2, (a.moved + b.moved) / 2);
}

// A held button pans as a finger does. Over the HUD the wheel belongs to the hand of cards.
void ScreenZoom::HandleMouseInput() {
    const float turn = engine::Input::Wheel();
    if (turn != 0 && !engine::TouchRouter::TopmostAt(engine::Input::Pointer())) Zoom(-turn * wheelPixels);
}

// The map follows the finger.
void ScreenZoom::Pan(engine::Vec2 position, engine::Vec2 moved) {
    if (moved == v::zero) return;
    const engine::Vec2 way = tool::Pos_screenToWorld(position) - tool::Pos_screenToWorld(position - moved);
    v::trCam().SetPosition(v::trCam().Position() - way);
}

void ScreenZoom::Zoom(float pixels) {
    v::cam().SetSize(std::clamp(v::cam().Size() + pixels * zoomSpeed, config_limit::minZoomSize,
                                config_limit::maxZoomSize));
}

engine::Vec2 ScreenZoom::ViewOf(engine::Vec2 place) const {
    const float size = v::cam().Size();
    if (size < sizeAtStart) return place;
    const engine::Rect arena = Map::arena();
    const float halfWidth = v::cam().AspectRatio() * size;
    const float besideMinimap = leftOfGates() - 2 * size * HudCover::left + halfWidth;
    return {std::max(arena.max.x - halfWidth, std::min(arena.Center().x, besideMinimap)),
            arena.min.y + (1 - 2 * HudCover::below) * size};  // right above the hand of cards
}

void ScreenZoom::LimitCameraView() { v::trCam().SetPosition(Reachable(v::trCam().Position())); }

// The nearest place from which the camera sees nothing beyond the field. What the HUD covers on the left and
// above may lie beyond, so that a gate comes out from under it. A field that is smaller than the view stands
// in its middle, and on its lower edge.
engine::Vec2 ScreenZoom::Reachable(engine::Vec2 point) const {
    if (field.IsEmpty()) return point;
    const float size = v::cam().Size();
    const float spare = field.Width() / 2 - v::cam().AspectRatio() * size;
    const float left = field.Center().x - std::max(0.0f, spare + 2 * size * HudCover::left);
    const float right = field.Center().x + std::max(0.0f, spare);
    const float lowest = field.min.y + size;
    const float highest = std::max(lowest, field.max.y - size + 2 * size * HudCover::above);
    return {std::clamp(point.x, left, right), std::clamp(point.y, lowest, highest)};
}

}  // namespace orvanthal
