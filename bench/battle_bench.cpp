// The game's own work for a frame of a full battle, without drawing, as shares of a frame at 60 Hz.

#include <algorithm>
#include <cstdio>
#include <vector>

#include "bench/FullBattle.h"
#include "bench/Measure.h"

namespace {

using namespace bench;
using namespace orvanthal;

double workOfAFrame(FullBattle& battle) {
    constexpr int frames = 600;
    return workOf([&] {
               for (int i = 0; i < frames; ++i) battle.Step();
           }) /
           frames;
}

// Of the frame in which a tower is built and every enemy plans anew: the slowest of some. The last ones wall
// the way off, and the whole crowd turns on the towers.
double workOfBuilding(FullBattle& battle) {
    double slowest = 0;
    for (const float x : {-70.f, -50.f, -10.f, 10.f, 50.f, 70.f, -90.f, 90.f, -30.f, 30.f}) {
        slowest = std::max(slowest, workOf([&] {
                               BattleRun::Build(10, {x, -80});
                               battle.Step();
                           }));
        for (int i = 0; i < 30; ++i) battle.Step();
    }
    return slowest;
}

// What a frame costs at normal speed when the core's own caches hold other things, as after drawing a
// picture. A small battle that stays there would seem to cost less for each enemy than a large one, which
// doesn't fit in.
double workAfterOthers(size_t enemyCount) {
    constexpr int frames = 180;
    FullBattle battle(enemyCount);
    Battle::Set_speed(1);
    std::vector<char> others(16 << 20);
    double work = 0;
    for (int i = 0; i < frames; ++i) {
        for (size_t place = 0; place < others.size(); place += 64) ++others[place];
        work += workOf([&] { battle.Step(); });
    }
    Battle::Process_giveup();
    return work / frames;
}

double growthOfWork() {
    std::vector<double> ratios;  // the machine has moments when its memory is slow
    for (int round = 0; round < 7; ++round) {
        const double of300 = workAfterOthers(300);
        ratios.push_back(workAfterOthers(600) / of300);
    }
    return median(ratios);
}

}  // namespace

int main() {
    const GameRun game;
    if (!BattleRun::EnterLobby()) return 1;

    FullBattle crowd(300);
    const double of300 = workOfAFrame(crowd);
    const double building = workOfBuilding(crowd);
    Battle::Process_giveup();

    std::printf("battle_of_300_at_3x_to_frame %.2f 0.25\n", of300 / FullBattle::frame);
    std::printf("building_a_tower_to_frame %.2f 1\n", building / FullBattle::frame);
    std::printf("battle_of_600_to_that_of_300 %.2f 2.3\n", growthOfWork());
}
