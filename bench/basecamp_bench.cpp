// The base camp with 1,000 towers: a tab's opening and a press, each with the frame that shows it, as shares
// of a frame at 60 Hz; and a frame of scrolling against one with 20 towers.

#include <algorithm>
#include <cstdio>
#include <vector>

#include "battle/BattleRun.h"
#include "bench/Measure.h"
#include "data/battle/json_unit.h"
#include "items/generators/ItemManager_generator.h"
#include "lobby/Lobby.h"
#include "lobby/basecamp/Lobby_basecamp.h"
#include "platform/drawing/Display.h"
#include "platform/drawing/GeometryPainter.h"
#include "platform/drawing/GraphicsDevice.h"
#include "platform/drawing/SceneDrawing.h"
#include "platform/ui/Button.h"
#include "platform/ui/ScrollView.h"

namespace {

using namespace engine;
using namespace orvanthal;

void ownTowers(size_t count) {
    userData::Items& towers = userData::data_myItems["unit"];
    while (towers.size() < count) {
        const int towerId = json_unit::ids_unit[towers.size() % json_unit::ids_unit.size()];
        const Record tower =
            ItemManager_generator::get_unit_stats(towerId, static_cast<int>(towers.size() % 5));
        towers.Set(tower.Int("unique_id"), tower);
    }
}

// The middle of many: a deed, the frame's turn, and its drawing calls.
template <class Deed>
double frameWith(int frames, Deed deed) {
    GeometryPainter painter(GraphicsDevice::Renderer());
    SceneDrawing scene(painter);
    std::vector<double> times;
    for (int i = 0; i < frames; ++i) {
        times.push_back(bench::workOf([&] {
            deed(i);
            Loop::Step(GameRun::frame);
            painter.Begin(Display::Size(), 1);
            scene.Draw();
            painter.End();
        }));
    }
    return bench::median(times);
}

// Down the list, at the pace of a quick swipe.
double scrolling() {
    Lobby::Press_menu("base");
    auto& scroll = Lobby_basecamp::trTap("unit").Get<ScrollView>("items");
    const float end = scroll.Content().Size().y - scroll.GetNode().Size().y;
    return frameWith(300, [&](int i) {
        scroll.SetOffset({0, std::min(static_cast<float>(i) * 40, std::max(end, 0.0f))});
    });
}

}  // namespace

int main() {
    const GameRun game;
    if (!BattleRun::EnterLobby()) return 1;
    GameRun::Pass(3);  // the title fades

    ownTowers(20);
    const double few = scrolling();
    ownTowers(1000);
    const double many = scrolling();
    const double opening = frameWith(21, [](int) { Lobby::Press_menu("base"); });
    auto& filter = Lobby_basecamp::trTap("unit").Get<Button>("count/btn_filter");
    const double press = frameWith(21, [&](int) { filter.Press(); });

    std::fprintf(stderr, "scrolling 20 towers %.3f ms, 1000 towers %.3f ms\n", few * 1000, many * 1000);
    std::printf("opening_a_tab_of_1000_items_to_frame %.2f 2\n", opening / GameRun::frame);
    std::printf("press_on_a_tab_of_1000_items_to_frame %.2f 2\n", press / GameRun::frame);
    std::printf("scrolling_1000_items_to_20 %.2f 2\n", many / few);
}
