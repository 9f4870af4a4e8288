// The slowest frame while 500 boxes are opened at once by a player who has 500 towers, without drawing, as a
// share of a tenth of a second.

#include <algorithm>
#include <cstdio>

#include "app/GameRun.h"
#include "bench/Measure.h"
#include "lobby/Lobby.h"
#include "lobby/inventory/Lobby_inventory_boxes.h"
#include "progress/rewards/ItemManager_generator.h"
#include "progress/rewards/Rewards.h"

using namespace orvanthal;

int main() {
    constexpr int count = 500;
    const GameRun game;
    if (!GameRun::EnterLobby()) return 1;
    for (int i = 0; i < count; ++i) {
        const Record tower = ItemManager_generator::new_unit_stats();
        userData::Add_myItem("unit", tower.Int("unique_id"), tower);
    }
    const size_t before = userData::Get_uniqueIdsAll_inInventory("unit").size();
    const auto stocking = Resource::PutAll_server({{"box_unit", count}});  // the costliest to roll
    if (!GameRun::Until([&] { return stocking.IsDone(); })) return 1;
    Lobby::Press_menu("inventory");
    GameRun::Pass(1);

    double slowest = bench::timeOf([] { Lobby_inventory_boxes::Process_openBox_all().Detach(); });
    for (int frame = 0; !Rewards::isShow || !Rewards::que_forUI.empty(); ++frame) {
        if (frame > 100'000) return 1;
        slowest = std::max(slowest, bench::timeOf([] { engine::Loop::Step(GameRun::frame); }));
    }
    if (userData::Get_uniqueIdsAll_inInventory("unit").size() != before + count) return 1;
    std::printf("slowest_frame_of_500_boxes_to_a_tenth_of_a_second %.2f 1\n", slowest / 0.1);
}
