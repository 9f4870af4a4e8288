/*
 * Checks the life of nodes and components, the placing of nodes under their parents, and the tasks
 * that run in the loop. Noisy components write their callbacks into one shared list, takeEvents
 * empties it, and the tests compare the order. Awake, enable, disable and destroy handlers are
 * expected from within the call that causes them, start and update from Loop::Step. Several tests
 * call takeEvents early just to drop the entries of their own setup.
 */
#include "platform/scene/Scene.h"

#include <gtest/gtest.h>

#include <algorithm>

#include "platform/base/Log.h"
#include "platform/loop/Loop.h"
#include "platform/tasks/Answer.h"
#include "platform/tasks/Task.h"
#include "platform/tasks/WorkQueue.h"
#include "platform/time/Clock.h"

using namespace engine;

namespace {

// One list for all Noisy components, so that it shows the order between them and not just within
// one.
std::vector<std::string> events;

class Noisy final : public Component {
public:
    explicit Noisy(std::string name) : name(std::move(name)) {}
    void awake() override { events.push_back(name + " awake"); }
    void start() override { events.push_back(name + " start"); }
    void update() override {
        events.push_back(name + " update");
        // Called after the entry is written, so the update is on record even if the callback
        // throws or destroys the node.
        if (onUpdate) onUpdate();
    }
    void onEnable() override { events.push_back(name + " on"); }
    void onDisable() override { events.push_back(name + " off"); }
    void onDestroy() override {
        events.push_back(name + " end");
        if (onEnd) onEnd();
    }

    // Writes its first entry in the call itself and the second after a wait of one second, so a
    // missing second entry shows that the routine was ended on the way.
    Task<> Routine() {
        events.push_back(name + " routine");
        co_await WaitSeconds(1);
        events.push_back(name + " routine done");
    }

    std::string name;
    std::function<void()> onUpdate;
    std::function<void()> onEnd;
};

std::vector<std::string> takeEvents() { return std::exchange(events, {}); }
using List = std::vector<std::string>;

}  // namespace

TEST(Scene, RunsAllStartsOfAFrameBeforeAnyUpdate) {
    Node& a = Scene::Root().AddChild("a");
    // The check for "late" keeps later frames from adding another one.
    a.Add<Noisy>("a").onUpdate = [&a] {
        if (!a.Find("late")) a.AddChild("late").Add<Noisy>("late");
    };
    Scene::Root().AddChild("b").Add<Noisy>("b");
    EXPECT_EQ(takeEvents(), (List{"a awake", "a on", "b awake", "b on"}));
    Loop::Step(0.01f);
    // The late node awakes and is enabled in the middle of a's update. Its start waits for the
    // next frame, where it again comes before all updates.
    EXPECT_EQ(takeEvents(), (List{"a start", "b start", "a update", "late awake", "late on", "b update"}));
    Loop::Step(0.01f);
    EXPECT_EQ(takeEvents(), (List{"late start", "a update", "b update", "late update"}));
}

TEST(Scene, InactiveBranchesStandStillAndAreFound) {
    Node& window = Scene::Root().AddChild("canvas").AddChild("window");
    // Inactive before the component is added, so the component awakes at once, but its enabling,
    // start and update wait until the window is active.
    window.SetActive(false);
    window.AddChild("title").Add<Noisy>("t");
    Loop::Step(0.01f);
    EXPECT_EQ(takeEvents(), List{"t awake"});
    EXPECT_NE(Scene::Find("canvas/window/title"), nullptr);
    // A path may begin below the top, but each further name must be a direct child of the one
    // before, so "canvas/title" finds nothing.
    EXPECT_NE(Scene::Find("window/title"), nullptr);
    EXPECT_EQ(Scene::Find("canvas/title"), nullptr);
    window.SetActive(true);
    Loop::Step(0.01f);
    EXPECT_EQ(takeEvents(), (List{"t on", "t start", "t update"}));
}

TEST(Scene, ADestroyedNodeIsForgottenAtOnceAndStillUsableInItsHandler) {
    Node& window = Scene::Root().AddChild("window");
    Noisy& noisy = window.Add<Noisy>("w");
    const Ref<Node> handle = window;
    const Ref<Noisy> component = noisy;
    // The window is destroyed from within its own component's update. Handles, Find and the child
    // count forget it at once, while the plain reference still has to work until the handler
    // returns.
    noisy.onUpdate = [&window, &handle] {
        window.Destroy();
        EXPECT_FALSE(handle);
        EXPECT_EQ(Scene::Find("window"), nullptr);
        EXPECT_EQ(Scene::Root().ChildCount(), 0);
        EXPECT_EQ(window.Name(), "window");
    };
    Loop::Step(0.01f);
    EXPECT_FALSE(component);
    try {
        // Using an empty handle throws, and the message has to name the node it once held.
        component->SetEnabled(false);
        FAIL() << "an empty handle was used without an error";
    } catch (const std::exception& error) {
        EXPECT_NE(std::string(error.what()).find("window"), std::string::npos) << error.what();
    }
}

TEST(Scene, WhatJoinsADestroyedNodeNeverRuns) {
    Node& window = Scene::Root().AddChild("window");
    window.Destroy();
    // The plain reference is still usable before the next step, but handles made from it are empty
    // from the start.
    const Ref<Node> lateHandle = window;
    const Ref<Noisy> late = window.Add<Noisy>("late");
    const Ref<Noisy> below = window.AddChild("child").Add<Noisy>("below");
    Node& moved = Scene::Root().AddChild("moved");
    moved.Add<Noisy>("moved");
    // This component was already running, so it gets its disable and destroy calls when it joins
    // the destroyed parent; the two added after the destruction never awake.
    moved.SetParent(window);
    EXPECT_FALSE(lateHandle || late || below);
    for (int i = 0; i < 3; ++i) Loop::Step(0.01f);
    EXPECT_EQ(takeEvents(), (List{"moved awake", "moved on", "moved off", "moved end"}));
}

TEST(Scene, AnEndingComponentMayDestroyItsWindowAndWhatLiesAround) {
    Node& layer = Scene::Root().AddChild("layer");
    Node& window = layer.AddChild("window");
    window.Add<Noisy>("window");
    // Runs while the window's destruction is under way, and destroys the window a second time and
    // the layer above it.
    window.AddChild("timer").Add<Noisy>("timer").onEnd = [&] {
        window.Destroy();
        layer.Destroy();
    };
    takeEvents();
    window.Destroy();
    Loop::Step(0.01f);
    // The child ends before its parent, and each component once, despite the repeated Destroy.
    EXPECT_EQ(takeEvents(), (List{"timer off", "timer end", "window off", "window end"}));
    EXPECT_EQ(Scene::Root().ChildCount(), 0);
}

TEST(Scene, AnObjectOutOfAPoolHasNothingOfItsLastUse) {
    Node& node = Scene::Root().AddChild("arrow");
    const Ref<Node> lastUse = node;
    node.Add<Noisy>("arrow").Routine().Detach();
    node.DestroyAfter(1);
    node.SetActive(false);
    // Ends the last use: old handles become empty, and neither the detached routine nor the
    // pending DestroyAfter reaches the node any more.
    node.ForgetHandles();
    node.SetActive(true);
    const Ref<Node> thisUse = node;
    // Steps of 2.5 seconds in all, well past the one second of both the routine and the timed
    // destruction.
    for (int i = 0; i < 5; ++i) Loop::Step(0.5f);
    EXPECT_FALSE(lastUse);
    EXPECT_TRUE(thisUse);
    EXPECT_EQ(std::ranges::count(takeEvents(), "arrow routine done"), 0);

    // Without ForgetHandles the timer stays with the node and destroys it even while it is
    // inactive.
    node.DestroyAfter(1);
    node.SetActive(false);
    for (int i = 0; i < 3; ++i) Loop::Step(0.5f);
    EXPECT_FALSE(thisUse);
}

TEST(Scene, AnExceptionInOneComponentLeavesTheOthersAlone) {
    Scene::Root().AddChild("bad").Add<Noisy>("bad").onUpdate = [] { throw std::runtime_error("oh"); };
    Scene::Root().AddChild("good").Add<Noisy>("good");
    Loop::Step(0.01f);
    Loop::Step(0.01f);
    EXPECT_EQ(takeEvents().back(), "good update");
}

TEST(Scene, AMissingNodeIsNamedOnceAndMadeOnTheSpot) {
    int errors = 0;
    Log::SetListener([&](Log::Level level, std::string_view text) {
        if (level != Log::Level::Error) return;
        ++errors;
        EXPECT_NE(text.find("layout/btn_ok"), std::string_view::npos) << text;
    });
    Node& window = Scene::Root().AddChild("window");
    window.AddChild("layout");
    // The first Get logs the gap and makes the node. The second finds that node, so the address is
    // the same and the error count stays at 1.
    Node& made = window.Get("layout/btn_ok");
    EXPECT_EQ(&window.Get("layout/btn_ok"), &made);
    EXPECT_EQ(errors, 1);
    Log::SetListener({});
}

TEST(Scene, CopiesAreWholeAndStartAnew) {
    Node& list = Scene::Root().AddChild("list");
    Node& item = list.AddChild("item");
    item.SetActive(false);
    item.AddChild("icon").Add<Noisy>("icon");
    takeEvents();
    Node& copy = item.CloneInto(list);
    copy.SetActive(true);
    // The copy's icon gets an awake of its own, although the original's had already been called.
    EXPECT_EQ(takeEvents(), (List{"icon awake", "icon on"}));
    EXPECT_EQ(copy.Name(), "item");
    EXPECT_FALSE(item.IsActive());
}

TEST(Node, KeepsItsPlaceInTheWorldWhenItMoves) {
    Node& turned = Scene::Root().AddChild("turned");
    turned.SetPosition({10, 5});
    turned.SetRotation(90);
    turned.SetScale(2);
    Node& child = Scene::Root().AddChild("child");
    child.SetPosition({3, 4});
    // The local values are worked out anew so that the child stays put: under a parent scaled by 2
    // its own scale becomes 0.5. Moving the parent by 1 afterwards moves the child by 1 in the
    // world, from x 3 to 4.
    child.SetParent(turned);
    EXPECT_NEAR(child.WorldPosition().x, 3, 1e-4);
    EXPECT_NEAR(child.WorldPosition().y, 4, 1e-4);
    EXPECT_NEAR(child.WorldRotation(), 0, 1e-3);
    EXPECT_NEAR(child.Scale().x, 0.5, 1e-4);
    turned.SetPosition({11, 5});
    EXPECT_NEAR(child.WorldPosition().x, 4, 1e-4);
}

TEST(Node, FramesFollowTheirParentsCorners) {
    Node& screen = Scene::Root().AddChild("screen");
    screen.SetSize({1000, 2000});
    Node& bar = screen.AddChild("bar");
    // Both anchors lie on the screen's top edge, at y 1000 as the screen is centred on the origin.
    // The offsets leave 1000 - 20 - 20 = 960 of width and a height from 900 to 1000, so the middle
    // is at 950.
    bar.SetFrame({{0, 1}, {1, 1}, {20, -100}, {-20, 0}, {0.5f, 0.5f}});
    EXPECT_EQ(bar.Size(), (Vec2{960, 100}));
    EXPECT_EQ(bar.WorldPosition(), (Vec2{0, 950}));
    screen.SetSize({500, 1000});
    EXPECT_EQ(bar.Size(), (Vec2{460, 100}));
    // A set position counts from the parent's middle, no longer from the anchored top edge.
    bar.SetPosition({5, 0});
    EXPECT_EQ(bar.WorldPosition(), (Vec2{5, 0}));
}

TEST(Tasks, RunToTheFirstWaitAtOnceAndResumeInTheLoop) {
    List steps;
    // The coroutines read their captures through these lambda objects, which therefore have to
    // live until the last step has run.
    const auto inner = [&]() -> Task<int> {
        steps.push_back("inner");
        co_await WaitRealSeconds(0.05f);
        co_return 7;
    };
    const auto outer = [&]() -> Task<> {
        const int value = co_await inner();
        steps.push_back("got " + std::to_string(value));
        const auto step = [value] { return value + 1; };
        const int fromWorker = co_await WorkQueue::Shared().Run(step);
        steps.push_back("worker " + std::to_string(fromWorker));
    };
    Clock::SetScale(0);  // real time goes on in a pause
    outer().Detach();
    EXPECT_EQ(steps, List{"inner"});
    // Ten steps of 0.02 make 0.2 seconds: enough for the wait of 0.05, with steps left over in
    // which the worker's answer can come back.
    for (int i = 0; i < 10; ++i) Loop::Step(0.02f);
    EXPECT_EQ(steps, (List{"inner", "got 7", "worker 8"}));
}

TEST(Tasks, AnErrorReachesItsWaiterOrTheLog) {
    const auto failing = []() -> Task<int> {
        co_await NextFrame();
        throw std::runtime_error("disk full");
    };
    std::string caught;
    const auto careful = [&]() -> Task<> {
        try {
            co_await failing();
        } catch (const std::exception& error) {
            caught = error.what();
        }
    };
    careful().Detach();
    std::string logged;
    // In time for both tasks, since neither throws before the next frame. The first error is
    // caught by its waiter, the second has no waiter and goes to the log.
    Log::SetListener([&](Log::Level, std::string_view text) { logged = text; });
    failing().Detach();
    Loop::Step(0.01f);
    EXPECT_EQ(caught, "disk full");
    EXPECT_NE(logged.find("disk full"), std::string::npos);
    Log::SetListener({});
}

TEST(Tasks, RoutinesOfAComponentEndWithIt) {
    Noisy& noisy = Scene::Root().AddChild("a").Add<Noisy>("a");
    noisy.Routine().Detach();
    noisy.GetNode().Destroy();
    takeEvents();
    for (int i = 0; i < 5; ++i) Loop::Step(0.5f);
    EXPECT_EQ(takeEvents(), List{});
}

TEST(Tasks, AnAnswerMayComeBeforeOrAfterTheQuestion) {
    const Answer<int> early;
    early.Set(1);
    // The first answer counts, so the sum below is 1 and not 2.
    early.Set(2);
    const Answer<int> late;
    int sum = 0;
    const auto asker = [&]() -> Task<> {
        sum += co_await early;
        sum += co_await late;
    };
    asker().Detach();
    EXPECT_EQ(sum, 1);
    // Resumes the waiting task within the call; no loop step is needed.
    late.Set(10);
    EXPECT_EQ(sum, 11);
}
