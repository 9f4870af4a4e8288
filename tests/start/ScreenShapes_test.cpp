#include <gtest/gtest.h>

#include "account/settings/Setting.h"
#include "app/tool/v.h"
#include "platform/resources/Resources.h"
#include "platform/ui/Button.h"
#include "platform/ui/ScreenRoot.h"
#include "start/GameRun.h"

namespace {

struct Shape {
    const char* name;
    int width;
    int height;
};

void PrintTo(const Shape& shape, std::ostream* out) { *out << shape.name; }

class ScreenShapes : public testing::TestWithParam<Shape> {
protected:
    static engine::Rect Screen() { return {{0, 0}, engine::Display::Size()}; }
    static void ExpectOnScreen(std::initializer_list<const char*> parts) {
        for (const char* path : parts) {
            const engine::Rect part = engine::ScreenRoot::PixelsOf(engine::Scene::Get(path));
            EXPECT_EQ(Screen().Intersection(part), part) << path;
        }
    }
    static void TakePicture(const std::string& name) {
        GameRun::Pass(1);
        GameRun::TakePicture("shape_" + name + "_" + GetParam().name);
    }
};

}  // namespace

// Nothing that can be pressed leaves the screen, and no edge of the background shows.
TEST_P(ScreenShapes, ShowWholeWindows) {
    GameRun run(GetParam().width, GetParam().height);
    ASSERT_TRUE(run.UntilShown("dialog_agreement"));
    TakePicture("title");
    ExpectOnScreen({"dialog_agreement/layout", "title/layout/img_title", "title/layout/t_ver"});
    const engine::Rect view = engine::ScreenRoot::PixelsOf(engine::Scene::Get("title/view"));
    EXPECT_LE(view.min.x, 1);
    EXPECT_GE(view.max.x, Screen().max.x - 1);
    EXPECT_LE(view.min.y, 1);
    EXPECT_GE(view.max.y, Screen().max.y - 1);

    ASSERT_TRUE(run.Consent());
    ASSERT_TRUE(run.Until([] { return orvanthal::states::isPlay; }));
    orvanthal::Setting::Show();
    TakePicture("settings");
    ExpectOnScreen({"dialog_setting/layout", "dialog_setting/layout/btns/btn_close"});
}

INSTANTIATE_TEST_SUITE_P(All, ScreenShapes,
                         testing::Values(Shape{"tall", 720, 1600}, Shape{"narrow", 720, 1680},
                                         Shape{"tablet", 1200, 1600}),
                         [](const auto& shape) { return std::string(shape.param.name); });
