#include <gtest/gtest.h>

#include "app/GameRun.h"
#include "app/v.h"
#include "platform/resources/Resources.h"
#include "platform/ui/ScreenRoot.h"

namespace {

struct Shape {
    const char* name;
    int width;
    int height;
};

void PrintTo(const Shape& shape, std::ostream* out) { *out << shape.name; }

class ScreenShapes : public testing::TestWithParam<Shape> {};

}  // namespace

// Nothing that can be pressed leaves the screen, and no edge of the background shows.
TEST_P(ScreenShapes, ShowTheWholeTitle) {
    GameRun run(GetParam().width, GetParam().height);
    ASSERT_TRUE(run.UntilShown("dialog_agreement"));
    run.Pass(1);
    engine::Display::SavePicture(engine::Resources::Folder().parent_path() / "pictures" /
                                 (std::string("shape_") + GetParam().name + ".png"));
    const engine::Rect screen{{0, 0}, engine::Display::Size()};
    for (const char* path : {"dialog_agreement/layout", "title/layout/img_title", "title/layout/t_ver"}) {
        const engine::Rect part = engine::ScreenRoot::PixelsOf(engine::Scene::Get(path));
        EXPECT_EQ(screen.Intersection(part), part) << path;
    }
    const engine::Rect view = engine::ScreenRoot::PixelsOf(engine::Scene::Get("title/view"));
    EXPECT_LE(view.min.x, 1);
    EXPECT_GE(view.max.x, screen.max.x - 1);
    EXPECT_LE(view.min.y, 1);
    EXPECT_GE(view.max.y, screen.max.y - 1);
}

INSTANTIATE_TEST_SUITE_P(All, ScreenShapes,
                         testing::Values(Shape{"tall", 720, 1600}, Shape{"narrow", 720, 1680},
                                         Shape{"tablet", 1200, 1600}),
                         [](const auto& shape) { return std::string(shape.param.name); });
