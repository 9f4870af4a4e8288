/*
 * Runs small widgets on bare scene nodes and steps the engine's loop by hand, so time passes in
 * hundredths of a second without a real clock. Each test hangs a node of its own below the scene's
 * root, gives the widget something to do, lets time go by through pass and looks at the result. No
 * game is started for it.
 */
#include <gtest/gtest.h>

#include "app/widgets/ButtonHold.h"
#include "app/widgets/ExpBar.h"
#include "app/widgets/FillAmount_animator.h"
#include "app/widgets/ScrollItem_hider.h"
#include "platform/loop/Loop.h"
#include "platform/scene/Scene.h"
#include "platform/ui/Image.h"

using namespace orvanthal;

namespace {

void pass(float seconds) {
    // The float steps leave rounding errors that add up; the margin of 0.001 keeps such a rest
    // from causing one more step, so pass(0.5f) makes 50 steps.
    for (float left = seconds; left > 0.001f; left -= 0.01f) engine::Loop::Step(0.01f);
}

}  // namespace

TEST(Widgets, AHeldButtonGoesOnPressing) {
    auto& button = engine::Scene::Root().AddChild("plus").Add<ButtonHold>();
    button.OnPointerDown();
    EXPECT_EQ(button.presses, 1);
    pass(0.5f);
    button.OnPointerUp();
    EXPECT_EQ(button.presses, 4);
    pass(0.5f);
    EXPECT_EQ(button.presses, 4);
    button.OnPointerDown();
    pass(0.2f);
    button.OnPointerUp();
    pass(0.5f);
    // A new hold counts from the start again, and 0.2 seconds are too short for a first repeat.
    EXPECT_EQ(button.presses, 1);
}

TEST(Widgets, BarsGlideToTheirValueAndAreLeftAlone) {
    engine::Node& node = engine::Scene::Root().AddChild("bar");
    auto& bar = node.Add<engine::Image>();
    bar.SetFill(0.7f);
    node.Add<ExpBar>().SetToValue(0.4f);
    EXPECT_EQ(bar.Fill(), 0);
    pass(5);
    EXPECT_FLOAT_EQ(bar.Fill(), 0.4f);
    EXPECT_EQ(node.Find<ExpBar>(), nullptr);

    node.Add<FillAmount_animator>().Init(bar, 0, 1);
    pass(0.75f);
    // 1 - 0.25 * 0.25 = 0.9375 fits a glide that slows down over one second; a straight one would
    // stand at 0.75 here.
    EXPECT_NEAR(bar.Fill(), 0.9375f, 0.02f);
    pass(1);
    EXPECT_EQ(bar.Fill(), 1);
    EXPECT_EQ(node.Find<FillAmount_animator>(), nullptr);
}

TEST(Widgets, RowsHideBeyondTheirList) {
    engine::Node& list = engine::Scene::Root().AddChild("list");
    list.AddChild("pos_top").SetPosition({0, 100});
    list.AddChild("pos_bottom").SetPosition({0, -100});
    engine::Node& content = list.AddChild("viewport").AddChild("content");
    engine::Node& row = content.AddChild("row");
    engine::Node& layout = row.AddChild("layout");
    row.SetPosition({0, 100});
    row.Add<ScrollItem_hider>().Init();
    EXPECT_TRUE(layout.IsActive()) << "the edge still belongs to the list";
    row.SetPosition({0, 101});
    pass(0.5f);
    EXPECT_FALSE(layout.IsActive());
    row.SetPosition({0, 0});
    pass(0.5f);
    EXPECT_TRUE(layout.IsActive());
}
