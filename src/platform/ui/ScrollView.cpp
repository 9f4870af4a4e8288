/*
 * Moves a content node inside a viewport, by an offset that is 0 where their upper left corners
 * meet. While a finger holds the list, Drag moves the content at once and adds up the way, from
 * which update works out a speed. After Release, update lets that speed run down and draws the
 * content back from beyond an end. SetOffset keeps no limits itself; Show and Wheel apply Limited
 * first.
 */
#include "platform/ui/ScrollView.h"

#include <algorithm>
#include <cmath>
#include <utility>

#include "platform/scene/Attributes.h"
#include "platform/scene/Node.h"
#include "platform/time/Clock.h"
#include "platform/ui/Mask.h"

namespace engine {
namespace {

constexpr float pullBeyondEnd = 0.35f;  // the share of a finger's way that counts beyond the ends
constexpr float slowing = 2.2f;         // how quickly a list that was let go comes to rest
constexpr float springBack = 12;        // how quickly it returns from beyond an end
constexpr float wheelStep = 160;

// The content's rectangle in the viewport's units.
Rect areaOf(const Node& content) {
    const Rect own = content.LocalRect();
    return {content.Position() + own.min * content.Scale(), content.Position() + own.max * content.Scale()};
}

}  // namespace

Node& ScrollView::Viewport() const { return GetNode().Get("viewport"); }
Node& ScrollView::Content() const { return Viewport().Get(contentName); }

void ScrollView::start() { Viewport().GetOrAdd<Mask>(); }

Vec2 ScrollView::Along(Vec2 way) const { return {MovesAcross() ? way.x : 0, MovesUpright() ? way.y : 0}; }

Vec2 ScrollView::Offset() const {
    const Rect view = Viewport().LocalRect();
    const Rect area = areaOf(Content());
    return Along({area.min.x - view.min.x, area.max.y - view.max.y});
}

void ScrollView::SetOffset(Vec2 offset) {
    Node& content = Content();
    // Moved by the difference, since the content's position need not be 0 at offset 0.
    content.SetPosition(content.Position() + Along(offset - Offset()));
}

void ScrollView::ScrollToStart() {
    // Otherwise update would carry the list on from its start.
    speed = {};
    SetOffset({});
}

Vec2 ScrollView::Limited(Vec2 offset) const {
    const Vec2 hidden = areaOf(Content()).Size() - Viewport().LocalRect().Size();
    // A content 1000 high in a view 600 high may move up by 0 to 400; one lower than the view
    // stays at 0.
    return {std::clamp(offset.x, std::min(0.0f, -hidden.x), 0.0f),
            std::clamp(offset.y, 0.0f, std::max(0.0f, hidden.y))};
}

void ScrollView::Show(const Node& node) {
    const Affine toView = Viewport().World().Inverse() * node.World();
    const Rect shown{toView.Point(node.LocalRect().min), toView.Point(node.LocalRect().max)};
    const Rect view = Viewport().LocalRect();
    Vec2 way;
    if (shown.max.x > view.max.x) way.x = view.max.x - shown.max.x;
    // The left edge is settled after the right one, and the upper after the lower, so a node
    // larger than the view shows its beginning.
    if (shown.min.x + way.x < view.min.x) way.x = view.min.x - shown.min.x;
    if (shown.min.y < view.min.y) way.y = view.min.y - shown.min.y;
    if (shown.max.y + way.y > view.max.y) way.y = view.max.y - shown.max.y;
    speed = {};
    SetOffset(Limited(Offset() + Along(way)));
}

bool ScrollView::CanMove(Vec2 way) const {
    // The larger part of the way decides; equal parts count as upright.
    return std::abs(way.x) > std::abs(way.y) ? MovesAcross() : MovesUpright();
}

void ScrollView::Hold() { isHeld = true; }

void ScrollView::Drag(Vec2 way) {
    const Vec2 before = Offset();
    const Vec2 beyond = before - Limited(before);
    way = Along(way);
    // Harder to pull the further it is beyond an end; the way back is free.
    if (beyond.x * way.x > 0) way.x *= pullBeyondEnd;
    if (beyond.y * way.y > 0) way.y *= pullBeyondEnd;
    // The shortened way is added, so the speed fits what the content did, not the finger.
    dragged += way;
    SetOffset(before + way);
}

void ScrollView::Release() { isHeld = false; }

void ScrollView::Wheel(float turn) {
    speed = {};
    const float way = turn * wheelStep;
    SetOffset(Limited(Offset() + (MovesUpright() ? Vec2{0, -way} : Vec2{way, 0})));
}

void ScrollView::update() {
    const float seconds = Clock::RealDelta();
    // The time is a divisor below.
    if (seconds <= 0) return;
    if (isHeld) {
        // Over a few frames: a finger that rests before it lets go leaves the list where it is.
        speed = speed * 0.6f + std::exchange(dragged, {}) * (0.4f / seconds);
        return;
    }
    dragged = {};
    const Vec2 offset = Offset();
    const Vec2 beyond = offset - Limited(offset);
    if (speed == Vec2{} && beyond == Vec2{}) return;
    // Exponential, so that the pace doesn't depend on the frame rate: a frame of 1/60 s takes back
    // about 18 percent.
    const float back = 1 - std::exp(-springBack * seconds);
    speed = speed * std::exp(-(beyond == Vec2{} ? slowing : springBack) * seconds);
    // Decay alone would never reach 0, and the early return above needs it.
    if (speed.Length() < 8) speed = {};
    const bool isHome = beyond.Length() < 0.5f;
    SetOffset(offset + speed * seconds - beyond * (isHome ? 1 : back));
}

void ScrollView::Read(const Attributes& attributes) {
    direction = attributes.Choice("direction", {"vertical", "horizontal", "both"}, direction);
    if (attributes.Has("content")) contentName = attributes.Text("content");
}

}  // namespace engine
