/*
 * Plays a soldier's states from an XML file that each test writes anew, and checks what the
 * animator does to the child node "body". The values set on the animator choose a state by its
 * "when", and Play starts one by name. Tracks come on top of what others gave the node: moves are
 * added to its position and scales multiply its scale. Time passes only through Loop::Step, so
 * each expected pose follows from the keys and the seconds passed.
 */
#include "platform/animation/Animator.h"

#include <gtest/gtest.h>

#include <filesystem>
#include <fstream>

#include "TemporaryFolder.h"
#include "platform/loop/Loop.h"
#include "platform/resources/Resources.h"
#include "platform/scene/Attributes.h"
#include "platform/scene/Scene.h"
#include "platform/time/Clock.h"
#include "platform/ui/Fade.h"

using namespace engine;

namespace {

// A soldier that stands, walks or throws.
class Animations : public testing::Test {
protected:
    // The file must be there before Read asks for it by name, and the soldier becomes active only
    // once its animator knows its states.
    void SetUp() override {
        std::filesystem::create_directories(folder.path / "animations");
        std::ofstream(folder.path / "animations/soldier.xml") << R"(<animation>
            <state name="idle" repeat="true" when="stateId 0"><scale node="body" keys="0 1; 0.5 1.1; 1 1"/></state>
            <state name="run" repeat="true" when="stateId 1"><move node="body" keys="0 0 0; 1 0 10" ease="none"/></state>
            <state name="shoot"><turn node="body" keys="0 0; 0.5 90" ease="none"/></state>
            <state name="gone" next="idle"><fade keys="0 0; 0.5 1"/><active node="body" keys="0 1; 0.5 0"/></state>
            </animation>)";
        Resources::SetFolder(folder.path);
        animator.Read(Attributes("test", {{"file", "soldier"}}));
        soldier.SetActive(true);
    }
    static void Pass(float seconds) {
        // Ten frames instead of one long one: Pass(0.5f) makes steps of 0.05 seconds.
        for (int i = 0; i < 10; ++i) Loop::Step(seconds / 10);
    }

    const TemporaryFolder folder;
    // Members are initialised in this order, and body and animator below need the soldier with its
    // child.
    Node& soldier = [&]() -> Node& {
        Node& node = Scene::Root().AddChild("soldier");
        node.SetActive(false);
        node.AddChild("body").SetPosition({3, 4});
        return node;
    }();
    Node& body = soldier.Child(0);
    Animator& animator = soldier.Add<Animator>();
};

}  // namespace

TEST_F(Animations, ReturnToTheStateThatTheValuesAskFor) {
    EXPECT_EQ(animator.State(), "idle");
    animator.SetWhole("stateId", 1);
    EXPECT_EQ(animator.State(), "run");
    Pass(0.5f);
    // Half of the one second gives 5 of the 10, on top of the 4 where the body stood.
    EXPECT_NEAR(body.Position().y, 9, 0.01);
    animator.Play("shoot");
    EXPECT_EQ(body.Position(), (Vec2{3, 4})) << "what a state has no track for stands by itself";
    Pass(0.25f);
    animator.Play("shoot");  // goes on
    // 0.25 of 0.5 seconds is half of 90 degrees; a second Play that began anew would give 0.
    EXPECT_NEAR(body.Rotation(), 45, 0.1);
    animator.SetWhole("stateId", 0);
    EXPECT_EQ(animator.State(), "shoot") << "a throw is not cut short";
    animator.Play("shoot", true);
    EXPECT_EQ(body.Rotation(), 0);
    // The throw lasts 0.5 seconds and doesn't repeat, so after 0.6 the waiting stateId 0 brings
    // back idle, which has no turn.
    Pass(0.6f);
    EXPECT_EQ(animator.State(), "idle");
    EXPECT_EQ(body.Rotation(), 0);
}

TEST_F(Animations, DepartFromWhereOthersPutTheNode) {
    animator.SetWhole("stateId", 1);
    Pass(0.5f);
    body.SetPosition({50, 60});
    body.SetScale({-1, 1});
    Pass(0.1f);
    // At 0.6 seconds the track gives 6, now on top of the new 60.
    EXPECT_NEAR(body.Position().y, 66, 0.01);
    animator.Play("idle");
    EXPECT_EQ(body.Position(), (Vec2{50, 60}));
    Pass(0.5f);
    // Idle is at its peak of 1.1 after 0.5 seconds, and the factor keeps the sign of a mirrored
    // node.
    EXPECT_NEAR(body.Scale().x, -1.1, 0.01);
    body.SetScale({2, 2});
    // No time passes, so the factor is still 1.1, but it applies to the new scale: 2 * 1.1 = 2.2.
    Loop::Step(0);
    EXPECT_NEAR(body.Scale().x, 2.2, 0.01) << "in the same pose, too";
    soldier.SetActive(false);
    EXPECT_EQ(body.Scale(), (Vec2{2, 2}));
}

TEST_F(Animations, LeaveTheirNodesToOthersWhileTheyStand) {
    animator.SetWhole("stateId", 1);
    Pass(0.5f);
    animator.SetSpeed(0);
    body.SetPosition({50, 60});
    Pass(0.1f);
    EXPECT_EQ(body.Position(), (Vec2{50, 60}));
    animator.SetSpeed(1);
    Pass(0.1f);
    EXPECT_NEAR(body.Position().y, 66, 0.01);
    animator.Play("shoot");
    animator.Finish();
    EXPECT_EQ(body.Rotation(), 90) << "as it would end";
    // A finished state no longer writes to its node, so this 5 survives a whole second.
    body.SetRotation(5);
    Pass(1);
    EXPECT_EQ(body.Rotation(), 5);
    animator.Play("idle");
    Pass(0.5f);
    EXPECT_NEAR(body.Scale().x, 1.1, 0.01);
}

TEST_F(Animations, RunInGameTimeInTheWorldAndStopWithIt) {
    animator.Play("gone");
    EXPECT_EQ(soldier.Find<Fade>()->GetColor().a, 0);
    Clock::SetScale(0);
    Pass(1);
    EXPECT_EQ(soldier.Find<Fade>()->GetColor().a, 0);
    animator.SetRealTime(true);
    Pass(0.4f);
    EXPECT_TRUE(body.IsActive());
    // 0.4 and 0.2 seconds lead past the last key at 0.5. The state then goes on to idle, yet the
    // body stays inactive and the fade stays at 1, unlike a turn, which is taken back.
    Pass(0.2f);
    EXPECT_FALSE(body.IsActive());
    EXPECT_EQ(animator.State(), "idle");
    EXPECT_EQ(soldier.Find<Fade>()->GetColor().a, 1);
}
