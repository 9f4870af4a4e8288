#include <gtest/gtest.h>

#include "platform/scene/Attributes.h"
#include "platform/ui/LayoutGroup.h"
#include "platform/ui/Screen.h"
#include "platform/ui/ScreenRoot.h"
#include "platform/ui/Text.h"

using namespace engine;
using screen::add;

namespace {

using Settings = std::vector<std::pair<std::string, std::string>>;

Node& addGroup(Node& parent, Vec2 size, const Settings& settings) {
    Node& node = add(parent, "group", {0, 0}, size);
    node.Add<LayoutGroup>().Read(Attributes("test", settings));
    return node;
}

float topOf(const Node& node) { return node.Position().y + node.LocalRect().max.y; }

}  // namespace

TEST(Layout, LeavesNoGapForHiddenAndDestroyedChildren) {
    Node& list = addGroup(screen::root(), {400, 500}, {{"spacing", "10"}, {"padding", "0 20 0 0"}});
    Node& a = add(list, "a", {0, 0}, {100, 50});
    Node& b = add(list, "b", {0, 0}, {100, 50});
    Node& c = add(list, "c", {0, 0}, {100, 50});
    screen::step();
    EXPECT_EQ(topOf(a), 230);
    EXPECT_EQ(topOf(c), 110);
    b.SetActive(false);
    screen::step();
    EXPECT_EQ(topOf(c), 170);
    a.Destroy();
    screen::step();
    EXPECT_EQ(topOf(c), 230);
    b.SetActive(true);
    b.SetAsLast();
    screen::step();
    EXPECT_EQ(topOf(b), 170);
}

TEST(Layout, GrowsWithWrappedTextsThroughNestedGroups) {
    Node& list =
        addGroup(screen::root(), {400, 0}, {{"fitHeight", "true"}, {"stretch", "true"}, {"spacing", "10"}});
    Node& row =
        addGroup(list, {100, 0}, {{"fitHeight", "true"}, {"stretch", "true"}, {"padding", "20 5 20 5"}});
    auto& text = add(row, "t", {0, 0}, {100, 10}).Add<Text>();
    text.SetText("short");
    Node& after = add(list, "after", {0, 0}, {100, 50});
    screen::step();
    const float oneLine = text.GetNode().Size().y;
    EXPECT_NEAR(text.GetNode().Size().x, 360, 0.1);
    EXPECT_NEAR(list.Size().y, oneLine + 10 + 10 + 50, 0.1);

    text.SetText(
        "a text that is so long that it takes several lines in a row of this width, as some languages do");
    screen::step();
    EXPECT_GT(text.GetNode().Size().y, 2 * oneLine);
    EXPECT_NEAR(row.Size().y, text.GetNode().Size().y + 10, 0.1);
    EXPECT_NEAR(topOf(after), topOf(row) - row.Size().y - 10, 0.1);
    EXPECT_FALSE(Scene::Root().NeedsLayout());

    // A narrower list wraps the text anew, though nothing below it was touched.
    const float before = row.Size().y;
    list.SetSize({250, list.Size().y});
    screen::step();
    EXPECT_GT(row.Size().y, before);
    EXPECT_NEAR(list.Size().y, row.Size().y + 60, 0.1);
}

TEST(Layout, FillsGridsRowByRow) {
    Node& grid = addGroup(screen::root(), {350, 100},
                          {{"kind", "grid"},
                           {"cell", "100 80"},
                           {"spacing", "10"},
                           {"align", "center"},
                           {"fitHeight", "true"}});
    std::vector<Node*> cells;
    for (int i = 0; i < 4; ++i) cells.push_back(&add(grid, "cell", {0, 0}, {5, 5}));
    screen::step();
    EXPECT_EQ(grid.Size(), (Vec2{350, 170}));
    EXPECT_EQ(cells[0]->Size(), (Vec2{100, 80}));
    EXPECT_EQ(cells[0]->Position(), (Vec2{-110, 45}));
    EXPECT_EQ(cells[2]->Position(), (Vec2{110, 45}));
    EXPECT_EQ(cells[3]->Position(), (Vec2{-110, -45}));
    cells[3]->Destroy();
    cells[2]->Destroy();
    screen::step();
    EXPECT_EQ(cells[0]->Position(), (Vec2{-55, 0})) << "two cells stand in the middle";
}

TEST(Layout, KnowsWhichCellsOfALongListCanBeSeen) {
    Node& list = addGroup(screen::root(), {400, 0}, {{"spacing", "10"}, {"fitHeight", "true"}});
    for (int i = 0; i < 100; ++i) add(list, std::to_string(i), {0, 0}, {100, 90});
    screen::step();
    const auto namesIn = [&](Rect part) {
        const auto seen = list.Find<LayoutGroup>()->ChildrenIn(part);
        return seen.empty() ? "none" : seen.front()->Name() + " to " + seen.back()->Name();
    };
    // From the top of the list down; a cell more on each side leaves room for what stands out.
    const float top = list.LocalRect().max.y;
    EXPECT_EQ(namesIn({{-200, top - 590}, {200, top}}), "0 to 6");
    EXPECT_EQ(namesIn({{-200, top - 2590}, {200, top - 2000}}), "19 to 26");
    EXPECT_EQ(namesIn({{-200, top - 20000}, {200, top - 19000}}), "none");
}

TEST(ScreenRoot, SaysWhereANodeIsInPixels) {
    Node& turned = add(screen::root(), "turned", {100, -200}, {200, 100});
    turned.SetScale(2);
    EXPECT_EQ(ScreenRoot::PixelsOf(turned), (Rect{{440, 660}, {840, 860}}));
    turned.SetRotation(90);
    EXPECT_NEAR(ScreenRoot::PixelsOf(turned).Width(), 200, 0.01);
    EXPECT_EQ(ScreenRoot::PixelsOf(Scene::Root().AddChild("enemy")), Rect{});
}
