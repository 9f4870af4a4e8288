/*
 * Follows each finger from going down to leaving. begin finds the topmost node and stores in a
 * Finger what lies on the way up from it; move and end serve those stored widgets and search again
 * only to see whether the finger is still on them. Once a list takes the finger, its button, area
 * and field are let go. Callbacks may destroy widgets, so these are held by Ref and listeners are
 * copied before the call. closingTap outlives the fingers and keeps a second tap from pressing
 * what a closed window uncovered.
 */
#include "platform/ui/TouchRouter.h"

#include <algorithm>
#include <vector>

#include "platform/base/Errors.h"
#include "platform/drawing/Display.h"
#include "platform/input/Input.h"
#include "platform/scene/Scene.h"
#include "platform/time/Clock.h"
#include "platform/ui/Arrival.h"
#include "platform/ui/Button.h"
#include "platform/ui/Image.h"
#include "platform/ui/InputField.h"
#include "platform/ui/Mask.h"
#include "platform/ui/PointerArea.h"
#include "platform/ui/ScreenRoot.h"
#include "platform/ui/ScrollView.h"

namespace engine {
namespace {

// How far a finger moves, in units of the screen, before it scrolls rather than presses.
constexpr float scrollStart = 24;

// What a finger went down on. Any of it may be gone before the finger leaves.
struct Finger {
    int id;
    Vec2 start;  // pixels
    Ref<ScreenRoot> screen;
    Ref<Button> button;
    Ref<PointerArea> area;
    Ref<InputField> field;
    std::vector<Ref<ScrollView>> lists;  // the innermost one first
    Ref<ScrollView> scrolled;
};

// The last tap that has taken away what it was for.
struct ClosingTap {
    Vec2 place;  // pixels
    // Further back than the longest pause before time 0, so that an early touch isn't taken for a
    // second tap.
    double time = -1;
};
ClosingTap closingTap;

std::vector<Finger>& fingers() {
    // Never destroyed, so it outlasts other statics at exit. Adding or removing a finger
    // invalidates references to the entries.
    static std::vector<Finger>& instance = *new std::vector<Finger>;
    return instance;
}

bool contains(const Node& node, Vec2 world) {
    return node.LocalRect().Contains(node.World().Inverse().Point(world));
}

template <class T>
T* findRunning(const Node& node) {
    T* found = node.Find<T>();
    // One that isn't running counts as absent, so a search goes on past it.
    return found && found->IsRunning() ? found : nullptr;
}

bool takesTouch(const Node& node) {
    if (const auto* image = findRunning<Image>(node); image && image->TakesTouch()) return true;
    return findRunning<Button>(node) || findRunning<PointerArea>(node) || findRunning<InputField>(node) ||
           findRunning<ScrollView>(node);
}

// Against the drawing order: what is drawn last is tried first.
Node* topmost(Node& node, Vec2 world) {
    if (!node.IsActiveInScene()) return nullptr;
    // A mask cuts off touches as it cuts off drawing, for everything below it.
    if (findRunning<Mask>(node) && !contains(node, world)) return nullptr;
    // Children come before their node, and without a mask they are found outside its rectangle
    // too.
    for (int i = node.ChildCount() - 1; i >= 0; --i) {
        if (Node* found = topmost(node.Child(i), world)) return found;
    }
    return takesTouch(node) && contains(node, world) ? &node : nullptr;
}

struct Hit {
    ScreenRoot* screen = nullptr;
    Node* node = nullptr;
};

Hit hitAt(Vec2 pixels) {
    const auto screens = Scene::Root().FindAllBelow<ScreenRoot>();
    for (auto screen = screens.rbegin(); screen != screens.rend(); ++screen) {
        // From pixels to the units of this screen, then to the world, in which topmost compares.
        const Vec2 world = (*screen)->GetNode().World().Point((*screen)->FromPixels(pixels));
        if (Node* node = topmost((*screen)->GetNode(), world)) return {*screen, node};
    }
    return {};
}

// The same for a finger that goes down, for which a node may make way.
Hit touchAt(Vec2 pixels) {
    const Hit hit = hitAt(pixels);
    const auto* area = hit.node ? findRunning<PointerArea>(*hit.node) : nullptr;
    const auto makesWay = area ? area->makesWay : nullptr;  // it may destroy the area
    bool isGone = false;
    if (makesWay) Errors::Guard([&] { return std::string("a touch"); }, [&] { isGone = makesWay(pixels); });
    // Making way may have changed the tree, so the place is looked up afresh. The node found then
    // isn't asked in its turn.
    return isGone ? hitAt(pixels) : hit;
}

// The button that a touch of a node belongs to: its own or the closest above it.
template <class T>
T* findAbove(Node* node) {
    for (; node; node = node->Parent()) {
        if (T* found = findRunning<T>(*node)) return found;
    }
    return nullptr;
}

void tell(const Ref<PointerArea>& area, const std::function<void(Vec2)> PointerArea::* listener,
          Vec2 position) {
    if (!area) return;
    const auto called = (*area).*listener;  // it may destroy the area
    if (called) Errors::Guard([&] { return std::string("a touch"); }, [&] { called(position); });
}

void press(Button& button, Vec2 place) {
    Node* const window = Arrival::WindowOf(button.GetNode());
    // The press may destroy the window. Afterwards the bare pointer only tells that there was one,
    // and the Ref whether it is still there.
    const Ref<Node> left(window);
    button.Press();
    const bool isOpen = left && left->IsActiveInScene();
    if (window && !isOpen) TouchRouter::ExpectSecondTap(place);
}

void begin(const Input::Touch& touch) {
    Finger finger{touch.id, touch.position, {}, {}, {}, {}, {}, {}};
    const Hit hit = touchAt(touch.position);
    finger.screen = hit.screen;
    const bool isSecondTap = !TouchRouter::TakesPress(touch.position);
    if (isSecondTap) closingTap.time = Clock::RealNow();  // a hammering finger has a third one
    // Such a touch gets no button, area or field, but can still hold and scroll lists.
    bool isTaken = isSecondTap || Arrival::IsUnderWay(hit.node);
    // The closest node with a button, area or field takes the touch. Lists are gathered all the
    // way up, also beyond that node, so that a finger on a button can still scroll.
    for (Node* node = hit.node; node; node = node->Parent()) {
        if (auto* list = findRunning<ScrollView>(*node)) {
            finger.lists.emplace_back(list);
            list->Hold();
        }
        if (isTaken) continue;
        finger.button = findRunning<Button>(*node);
        finger.area = findRunning<PointerArea>(*node);
        finger.field = findRunning<InputField>(*node);
        isTaken = finger.button || finger.area || finger.field;
    }
    InputField* typing = InputField::Focused();
    // Touching anything but the focused field ends the typing.
    if (typing && !(finger.field == typing)) typing->Unfocus();
    fingers().push_back(finger);
    if (finger.button) finger.button->SetHeld(true);
    if (hit.screen) tell(finger.area, &PointerArea::onDown, hit.screen->FromPixels(touch.position));
}

// Gives the finger to a list that it moves; the button under it is not pressed.
void startScrolling(Finger& finger, Vec2 way, Vec2 position) {
    for (const auto& list : finger.lists) {
        // The innermost list that moves in this direction wins: a sideways finger on an upright
        // list inside a sideways one goes to the outer. If none can, the widget keeps the finger.
        if (!list || !list->CanMove(way)) continue;
        // Dragging begins with the next move; the way up to here isn't made up for.
        finger.scrolled = list;
        if (finger.button) finger.button->SetHeld(false);
        finger.button = nullptr;
        finger.field = nullptr;
        // Taken out before the listener is told, so that the area hears of going up only once.
        const Ref<PointerArea> area = std::exchange(finger.area, nullptr);
        tell(area, &PointerArea::onUp, position);
        return;
    }
}

bool isOn(const Ref<Button>& button, Vec2 pixels) {
    if (!button) return false;
    button->Unsqueeze();
    // The hit may be a picture inside the button, so the closest button above it counts. Another
    // widget lying on top makes this false.
    return findAbove<Button>(hitAt(pixels).node) == button.Get();
}

void move(size_t index, const Input::Touch& touch) {
    Finger& finger = fingers()[index];
    if (!finger.screen) return;
    const ScreenRoot& screen = *finger.screen;
    const Vec2 position = screen.FromPixels(touch.position);
    // Subtracting two converted places leaves only the scale, without the shift to the centre.
    const Vec2 moved = position - screen.FromPixels(touch.position - touch.moved);
    if (finger.scrolled) {
        // The list may be scaled or turned against the screen, so the way is put into its own
        // units.
        const Affine toList = finger.scrolled->GetNode().World().Inverse() * screen.GetNode().World();
        finger.scrolled->Drag(toList.Direction(moved));
        return;
    }
    const Vec2 way = position - screen.FromPixels(finger.start);
    if (way.Length() > scrollStart && !finger.lists.empty()) startScrolling(finger, way, position);
    if (finger.button) finger.button->SetHeld(isOn(finger.button, touch.position));
    const Ref<PointerArea> area = finger.area;
    // Does nothing once a list has taken the finger, as the area is empty then.
    tell(area, &PointerArea::onDrag, position);
}

void end(size_t index, const Input::Touch& touch) {
    // Copied and removed before anyone is told, so that callbacks meet a list without this finger.
    const Finger finger = fingers()[index];
    fingers().erase(fingers().begin() + static_cast<std::ptrdiff_t>(index));
    for (const auto& list : finger.lists) {
        if (list) list->Release();
    }
    if (finger.screen) tell(finger.area, &PointerArea::onUp, finger.screen->FromPixels(touch.position));
    // A lost finger still releases its lists and tells its area, but presses and focuses nothing.
    const bool isLost = touch.phase == Input::Phase::Lost;
    if (finger.field && !isLost && findAbove<InputField>(hitAt(touch.position).node) == finger.field.Get()) {
        finger.field->Focus();
    }
    if (!finger.button) return;
    const bool isPressed = !isLost && isOn(finger.button, touch.position);
    finger.button->SetHeld(false);
    // The press comes last, as it may destroy the button and its window.
    if (isPressed) press(*finger.button, touch.position);
}

void turnWheel() {
    if (Input::Wheel() == 0) return;
    // The innermost running list under the pointer gets the wheel, even when it is at its end.
    auto* list = findAbove<ScrollView>(hitAt(Input::Pointer()).node);
    if (list) list->Wheel(Input::Wheel());
}

}  // namespace

void TouchRouter::Run() {
    const auto touches = Input::Touches();
    for (const Input::Touch& touch : touches) {
        auto& all = fingers();
        // Looked up for each touch, since begin and end change the list and shift the places in
        // it.
        const auto found =
            std::find_if(all.begin(), all.end(), [&](const Finger& finger) { return finger.id == touch.id; });
        const auto index = static_cast<size_t>(found - all.begin());
        if (touch.phase == Input::Phase::Down) {
            begin(touch);
        } else if (found != all.end()) {
            // A touch that moved and left in the same frame is moved first, so the widgets get its
            // last way before the end.
            if (touch.phase == Input::Phase::Moved || touch.moved != Vec2{}) move(index, touch);
            if (touch.HasLeft()) end(index, touch);
        }
    }
    turnWheel();
}

Node* TouchRouter::TopmostAt(Vec2 pixels) { return hitAt(pixels).node; }

void TouchRouter::ExpectSecondTap(Vec2 pixels) { closingTap = {pixels, Clock::RealNow()}; }

bool TouchRouter::TakesPress(Vec2 pixels) {
    constexpr double longestPause = 0.3;  // between the taps of a double tap
    const float fingertip = Display::Size().x / 10;
    // A long frame keeps touches waiting: this one may have been made as early as that began.
    const double earliest = Clock::RealNow() - Clock::RealDelta();
    // With a tap at 10.0 s, now at 10.6 s and a frame of 0.5 s, the pause counts as 0.1 s, and a
    // touch close by is refused. Close means a tenth of the display's width: 108 pixels of 1080.
    return earliest - closingTap.time > longestPause || closingTap.place.Distance(pixels) > fingertip;
}

}  // namespace engine
