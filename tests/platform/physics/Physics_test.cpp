/*
 * Checks collider queries, separation of shapes, trigger events and the gliding of bodies on nodes
 * hung under the shared scene root. The query tests move nodes and ask at once, with no step
 * between, so an answer from stale places fails. The trigger tests change places first and then
 * call physicsStep, because new contacts are expected after a step, while deactivation and
 * destruction end them without one. Ear components gather the events as text, and Take empties
 * them, so an expectation covers what was heard since the last Take.
 */
#include "platform/physics/Physics.h"

#include <gtest/gtest.h>

#include <algorithm>
#include <functional>

#include "platform/loop/Loop.h"
#include "platform/physics/Body.h"
#include "platform/physics/BoxCollider.h"
#include "platform/physics/CircleCollider.h"
#include "platform/physics/PolygonCollider.h"
#include "platform/scene/Scene.h"
#include "platform/time/Clock.h"

using namespace engine;

namespace {

using List = std::vector<std::string>;

// Notes what its node's colliders meet.
class Ear final : public Component {
public:
    void onTriggerEnter(Collider& other) override { Note("enter ", other); }
    void onTriggerStay(Collider& other) override { Note("stay ", other); }
    void onTriggerExit(Collider& other) override { Note("exit ", other); }

    // Sorts everything heard since the last call, not one step's worth. After two steps without a
    // Take the order in time is lost: "exit shot" comes before "stay shot" although the stay was
    // heard first.
    List Take() {
        std::sort(heard.begin(), heard.end());  // within a step the order is open
        return std::exchange(heard, {});
    }
    // Runs for enter, stay and exit alike, after the event has been noted.
    std::function<void(Collider&)> onEvent;

private:
    // The other node's name is copied before onEvent runs, so the entry stands even if the
    // callback destroys that node.
    void Note(const std::string& what, Collider& other) {
        heard.push_back(what + other.GetNode().Name());
        if (onEvent) onEvent(other);
    }
    List heard;
};

// The layer defaults to "enemy", so a query or a heard-layer filter has to name that layer to find
// such a circle.
Node& addCircle(const std::string& name, Vec2 position, float radius, std::string_view layer = "enemy") {
    Node& node = Scene::Root().AddChild(name);
    node.SetPosition(position);
    auto& collider = node.Add<CircleCollider>();
    collider.SetRadius(radius);
    collider.SetLayer(layer);
    return node;
}

// Sorted, so that expectations don't depend on the order in which a query returns its colliders.
List namesOf(const std::vector<Collider*>& colliders) {
    List names;
    for (const Collider* collider : colliders) names.push_back(collider->GetNode().Name());
    std::sort(names.begin(), names.end());
    return names;
}

// A thousandth more than one fixed step, so that float rounding can't leave the time just short of
// it. Over 200 calls the surplus comes to a mere 0.2 of a step.
void physicsStep() { Loop::Step(Clock::fixedStep * 1.001f); }

}  // namespace

TEST(Physics, QueriesSeeThePlacesOfThisMoment) {
    Node& parent = Scene::Root().AddChild("parent");
    parent.SetScale(10);
    Node& tower = parent.AddChild("tower");
    auto& box = tower.Add<BoxCollider>();
    // The parent's scale of 10 makes this 20 by 10 in the world: -10 to 10 across and -5 to 5 up.
    // So {9, 4} lies inside and {4, 9} above the top edge.
    box.SetSize({2, 1});
    box.SetLayer("unit");
    EXPECT_EQ(namesOf(Physics::OverlapPoint({9, 4}, "unit")), List{"tower"});
    EXPECT_EQ(namesOf(Physics::OverlapPoint({4, 9}, "unit")), List{});
    // A quarter turn swaps the extents to -5 to 5 across and -10 to 10 up, which brings {4, 9}
    // inside.
    parent.SetRotation(90);
    EXPECT_EQ(namesOf(Physics::OverlapPoint({4, 9}, {"nav", "unit"})), List{"tower"});
    EXPECT_EQ(namesOf(Physics::OverlapPoint({4, 9}, "nav")), List{});
    parent.SetPosition({500, 0});
    EXPECT_EQ(box.Bounds().Center(), (Vec2{500, 0}));  // a look in between must not hide the move
    EXPECT_EQ(namesOf(Physics::OverlapPoint({4, 9}, "unit")), List{});
    // The turned box now spans x from 495 to 505. A circle around x 490 needs a radius of 5 to
    // reach it, so 4.9 misses and 5.1 hits.
    EXPECT_EQ(namesOf(Physics::OverlapCircle({490, 0}, 4.9f, "unit")), List{});
    EXPECT_EQ(namesOf(Physics::OverlapCircle({490, 0}, 5.1f, "unit")), List{"tower"});
    EXPECT_EQ(namesOf(Physics::RayCast({400, -50}, {600, 50}, "unit")), List{"tower"});
    // The ray ends at its second point, here 5 short of the box, and doesn't go on beyond it.
    EXPECT_EQ(namesOf(Physics::RayCast({400, -50}, {490, 0}, "unit")), List{});
    tower.SetActive(false);
    // Moved while inactive: Bounds follows at once, queries skip the box, and after reactivation
    // it must be found at the new place.
    parent.SetPosition({0, 0});
    EXPECT_EQ(box.Bounds().Center(), (Vec2{0, 0}));
    EXPECT_EQ(namesOf(Physics::OverlapPoint({0, 0}, "unit")), List{});
    tower.SetActive(true);
    EXPECT_EQ(namesOf(Physics::OverlapPoint({0, 0}, "unit")), List{"tower"});
    box.SetLayer("touch");
    EXPECT_EQ(namesOf(Physics::OverlapPoint({0, 0}, "unit")), List{});
    EXPECT_EQ(namesOf(Physics::OverlapPoint({0, 0}, "touch")), List{"tower"});
}

TEST(Physics, ABoxHoldsThePointsOnItsDiagonals) {
    Node& lawn = Scene::Root().AddChild("lawn");
    lawn.SetPosition({-10, 10});
    // Half of 40.2 is 20.1, so the box spans x from -30.1 to 10.1. The diagonal points go at most
    // 15 from the middle and stay inside, while x 10.2 is just outside.
    lawn.Add<BoxCollider>().SetSize({40.2f, 40.2f});
    for (const float way : {-15, -5, 0, 5, 15}) {
        EXPECT_TRUE(lawn.Find<BoxCollider>()->Contains({-10 + way, 10 + way})) << way;
        EXPECT_TRUE(lawn.Find<BoxCollider>()->Contains({-10 + way, 10 - way})) << way;
    }
    EXPECT_FALSE(lawn.Find<BoxCollider>()->Contains({10.2f, 10}));
}

TEST(Physics, TellsHowShapesStandToEachOther) {
    Node& wall = Scene::Root().AddChild("wall");
    auto& box = wall.Add<BoxCollider>();
    box.SetSize({20, 100});
    struct Case {
        Vec2 ball;
        float distance;
        Vec2 normal;
    };
    // The wall spans x from -10 to 10 and y from -50 to 50, and the ball's radius is 3. At x 18
    // the gap is 18 - 10 - 3 = 5, at x 12 it is 2 - 3 = -1. A middle 1 inside an edge gives -1 - 3
    // = -4. The normal points from the wall towards the ball, through the nearest edge.
    const Case cases[] = {
        {{18, 5}, 5, {1, 0}},   // apart
        {{12, 5}, -1, {1, 0}},  // overlapping, the ball's middle outside
        {{9, 5}, -4, {1, 0}},   // the ball's middle inside: the nearest way out
        {{-2, -49}, -4, {0, -1}},
    };
    Node& ball = addCircle("ball", {}, 3);
    const auto& circle = *ball.Find<CircleCollider>();
    for (const Case& c : cases) {
        ball.SetPosition(c.ball);
        const auto separation = box.SeparationTo(circle);
        EXPECT_NEAR(separation.distance, c.distance, 1e-3) << c.ball.x;
        EXPECT_NEAR(separation.normal.Distance(c.normal), 0, 1e-3) << c.ball.x;
        EXPECT_EQ(box.IsTouching(circle), c.distance <= 0) << c.ball.x;
    }
    auto& corner = ball.Add<PolygonCollider>();
    // The triangle reaches 10 to the right of its node. From x -15 it gets to -5, inside the
    // wall's left edge at -10; from x -21 it ends at -11 and misses by 1.
    corner.SetPoints({{0, 0}, {10, 0}, {0, 10}});
    ball.SetPosition({-15, 0});
    EXPECT_TRUE(corner.IsTouching(box));
    ball.SetPosition({-21, 0});
    EXPECT_FALSE(corner.IsTouching(box));
}

TEST(Triggers, MovingTriggersMeetAndPart) {
    Node& shot = addCircle("shot", {0, 0}, 1, "default");
    Node& enemy = Scene::Root().AddChild("enemy");
    auto& hitbox = enemy.AddChild("hitbox").Add<BoxCollider>();
    hitbox.SetSize({4, 4});
    enemy.SetPosition({10, 0});
    Ear& shotEar = shot.Add<Ear>();
    Ear& enemyEar = enemy.Add<Ear>();  // hears for its child
    physicsStep();
    EXPECT_EQ(shotEar.Take(), List{});
    // The hitbox spans x from 8 to 12, so a shot of radius 1 at x 8 overlaps it, while from x 0 it
    // reached no further than 1.
    shot.SetPosition({8, 0});
    physicsStep();
    EXPECT_EQ(shotEar.Take(), List{"enter hitbox"});
    EXPECT_EQ(enemyEar.Take(), List{"enter shot"});
    // Between these two moves the shapes are apart, since the shot starts at x 17 and the hitbox
    // still ends at 12. Contacts are taken at the step, so this gives a stay and no exit.
    shot.SetPosition({18, 0});
    enemy.SetPosition({18, 0});
    physicsStep();
    EXPECT_EQ(shotEar.Take(), List{"stay hitbox"});
    enemy.SetPosition({30, 0});
    physicsStep();
    EXPECT_EQ(shotEar.Take(), List{"exit hitbox"});
    // This ear wasn't emptied after the step before, so it holds the events of two steps.
    EXPECT_EQ(enemyEar.Take(), (List{"exit shot", "stay shot"}));
}

TEST(Triggers, DeactivationAndDestructionEndAContactAtOnce) {
    Ear& swamp = addCircle("swamp", {}, 10).Add<Ear>();
    Node& sleeper = addCircle("sleeper", {1, 0}, 1);
    Node& victim = addCircle("victim", {2, 0}, 1);
    physicsStep();
    EXPECT_EQ(swamp.Take(), (List{"enter sleeper", "enter victim"}));
    sleeper.SetActive(false);
    // No step runs before this look: the exit is told from within SetActive, and below from within
    // Destroy.
    EXPECT_EQ(swamp.Take(), List{"exit sleeper"});
    victim.Destroy();
    EXPECT_EQ(swamp.Take(), List{"exit victim"});
    sleeper.SetActive(true);
    physicsStep();
    EXPECT_EQ(swamp.Take(), List{"enter sleeper"});
    // The ear hears the exit although it is its own node that goes inactive.
    swamp.GetNode().SetActive(false);
    EXPECT_EQ(swamp.Take(), List{"exit sleeper"});
    physicsStep();
    EXPECT_EQ(swamp.Take(), List{});
}

TEST(Triggers, ASwampHearsOnlyOfThoseThatItAskedFor) {
    Node& swamp = addCircle("swamp", {}, 10);
    swamp.Get<CircleCollider>().SetHeard(Layers("enemy"));
    auto& ear = swamp.Add<Ear>();
    addCircle("wader", {1, 0}, 1, "enemy");
    // At the same place and of the same size as the wader, so the layer alone decides that it
    // isn't heard.
    addCircle("shot", {1, 0}, 1, "default");
    physicsStep();
    EXPECT_EQ(ear.Take(), List{"enter wader"});
}

TEST(Triggers, AHandlerMayDestroyEverybody) {
    std::vector<Ref<Node>> enemies;
    for (int i = 0; i < 5; ++i) {
        enemies.push_back(addCircle("enemy" + std::to_string(i), {}, 5));
        enemies.back()->Add<Ear>();
    }
    Node& bomb = addCircle("bomb", {}, 5);
    Ear& ear = bomb.Add<Ear>();
    // All six circles lie on one spot, so the first event destroys every node of the step that is
    // still telling events, the bomb with its running handler included. Later events may find
    // handles already empty, hence the check.
    ear.onEvent = [&](Collider&) {
        for (const auto& enemy : enemies) {
            if (enemy) enemy->Destroy();
        }
        bomb.Destroy();
    };
    const Ref<Node> handle = bomb;
    physicsStep();
    physicsStep();
    EXPECT_FALSE(handle);
    EXPECT_EQ(Scene::Root().ChildCount(), 0);
    EXPECT_EQ(namesOf(Physics::OverlapPoint({}, Layers::All())), List{});
}

TEST(Body, GlidesSlowsDownAndTakesItsCollidersAlong) {
    Node& enemy = addCircle("enemy", {}, 2);
    Body& body = enemy.Add<Body>();
    body.ApplyImpulse({60, 0});
    EXPECT_EQ(body.Velocity(), (Vec2{60, 0}));
    int steps = 0;
    for (; body.Velocity().Length() > 1; ++steps) {
        // Lets a body that never slows down fail the test instead of looping forever.
        ASSERT_LT(steps, 200);
        physicsStep();
    }
    EXPECT_GT(steps, 10);
    const Vec2 end = enemy.WorldPosition();
    EXPECT_GT(end.x, 5);
    // The circle's radius is 2 and the end lies beyond x 5, so a collider left behind at the start
    // wouldn't be found here.
    EXPECT_EQ(namesOf(Physics::OverlapPoint(end, "enemy")), List{"enemy"});
}
