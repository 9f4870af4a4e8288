// A list of 1,000 cells against one of 20, both while they are scrolled: what can't be seen must cost
// (almost) nothing.

#include <cstdio>
#include <vector>

#include "bench/Measure.h"
#include "platform/drawing/Display.h"
#include "platform/drawing/GeometryPainter.h"
#include "platform/drawing/GraphicsDevice.h"
#include "platform/drawing/SceneDrawing.h"
#include "platform/loop/EngineComponents.h"
#include "platform/loop/Loop.h"
#include "platform/scene/Scene.h"
#include "platform/scene/Templates.h"
#include "platform/ui/ScreenRoot.h"
#include "platform/ui/ScrollView.h"
#include "platform/ui/Text.h"

using namespace engine;

namespace {

ScrollView& makeList(int cells) {
    Scene::Clear();
    Node& canvas = Scene::Root().AddChild("canvas");
    canvas.Add<ScreenRoot>();
    Node& list = Templates::Make("kit/scroll_grid", canvas);
    list.SetSize({780, 620});
    auto& scroll = list.Get<ScrollView>();
    for (int i = 0; i < cells; ++i) {
        Node& cell = Templates::Make("kit/cell", scroll.Content());
        cell.Get<Text>("t").SetText(std::to_string(i % 50));
    }
    Loop::Step(1 / 60.0f);
    return scroll;
}

// The middle time of a frame: turn, layout and drawing calls.
double frameTime(int cells) {
    ScrollView& scroll = makeList(cells);
    GeometryPainter painter(GraphicsDevice::Renderer());
    SceneDrawing scene(painter);
    std::vector<double> times;
    for (int i = 0; i < 400; ++i) {
        times.push_back(bench::workOf([&] {
            scroll.SetOffset({0, static_cast<float>(i % 100 * 2)});
            Loop::Step(1 / 60.0f);
            painter.Begin(Display::Size(), 1);
            scene.Draw();
            painter.End();
        }));
    }
    return bench::median(times);
}

}  // namespace

int main() {
    EngineComponents::Register();
    frameTime(20);  // pictures and letters are made once
    const double few = frameTime(20);
    const double many = frameTime(1000);
    std::fprintf(stderr, "20 cells %.3f ms, 1000 cells %.3f ms\n", few * 1000, many * 1000);
    std::printf("scroll_1000_cells_to_20 %.2f 2\n", many / few);
}
