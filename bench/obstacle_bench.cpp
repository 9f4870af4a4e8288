// A tower placed in a full battle: the mesh is cut and every enemy plans anew, all within one frame.

#include <cstdio>

#include "bench/Crowd.h"
#include "platform/loop/Loop.h"

int main() {
    using namespace bench;
    buildBattle();
    Loop::Step(frame);
    std::vector<double> times;
    std::vector<double> carve;
    for (int i = 0; i < 60; ++i) {
        const Vec2 place{static_cast<float>(i % 10 * 20 - 80) + 5, static_cast<float>(i / 10 * 40 - 80) + 5};
        times.push_back(seconds([&] {
            carve.push_back(seconds([&] {
                addTower(place);
                Navigation::IsOnGround(place);
            }));
            replan();
        }));
        Node& towers = Scene::Get("towers");
        towers.Child(towers.ChildCount() - 1).Destroy();
        Loop::Step(frame);
    }
    std::fprintf(stderr, "carve %.3f ms, all %.3f ms\n", median(carve) * 1000, median(times) * 1000);
    std::printf("obstacle_and_replan_to_frame %.2f 1\n", median(times) / frame);
}
