// The slowest frame while 500 boxes are opened at once by a player who has 500 towers, without drawing, as a
// share of a tenth of a second, and how often the items are saved for them: as often as for a single box.

#include <algorithm>
#include <cstdio>
#include <optional>
#include <utility>

#include "app/tool/tool.h"
#include "bench/Measure.h"
#include "items/generators/ItemManager_generator.h"
#include "lobby/Lobby.h"
#include "lobby/inventory/Lobby_inventory_boxes.h"
#include "progress/rewards/Rewards.h"
#include "start/GameRun.h"

using namespace orvanthal;

namespace {

struct Opening {
    double slowestFrame = 0;
    int writes = 0;
};

// Of tower boxes, the costliest to roll. Nothing when the towers don't come.
std::optional<Opening> openBoxes(int count) {
    const size_t before = userData::Get_uniqueIdsAll_inInventory("unit").size();
    const auto stocking = Resource::PutAll_server({{"box_unit", count}});
    if (!GameRun::Until([&] { return stocking.IsDone(); })) return {};
    Lobby::Press_menu("inventory");
    GameRun::Pass(1);

    tool::messages.clear();
    Opening opening{bench::timeOf([] { Lobby_inventory_boxes::Process_openBox_all().Detach(); })};
    for (int frame = 0; !Rewards::isShow() || !Rewards::que_forUI.empty(); ++frame) {
        if (frame > 100'000) return {};
        const double time = bench::timeOf([] { engine::Loop::Step(GameRun::frame); });
        opening.slowestFrame = std::max(opening.slowestFrame, time);
        for (const std::string& line : std::exchange(tool::messages, {}))
            opening.writes += line.starts_with("LOCAL SAVED : items");
    }
    Rewards::Press_close();
    if (userData::Get_uniqueIdsAll_inInventory("unit").size() != before + static_cast<size_t>(count))
        return {};
    return opening;
}

}  // namespace

int main() {
    constexpr int count = 500;
    const GameRun game;
    if (!GameRun::EnterLobby()) return 1;
    for (int i = 0; i < count; ++i) {
        const Record tower = ItemManager_generator::new_unit_stats();
        userData::Add_myItem("unit", tower.Int("unique_id"), tower);
    }
    const auto many = openBoxes(count);
    const auto one = openBoxes(1);
    if (!many || !one || one->writes == 0) return 1;
    std::printf("slowest_frame_of_500_boxes_to_a_tenth_of_a_second %.2f 1\n", many->slowestFrame / 0.1);
    std::printf("saves_written_for_500_boxes_to_one_box %.2f 1\n",
                static_cast<double>(many->writes) / one->writes);
}
