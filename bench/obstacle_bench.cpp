// A tower placed in a full battle: the mesh is cut and every enemy plans anew, all within one frame.

#include <cstdio>

#include "bench/Crowd.h"
#include "platform/loop/Loop.h"

int main() {
    using namespace bench;
    buildBattle();
    Loop::Step(frame);
    constexpr int places = 60;
    double time = 0;
    for (int i = 0; i < places; ++i) {
        const Vec2 place{static_cast<float>(i % 10 * 20 - 80) + 5, static_cast<float>(i / 10 * 40 - 80) + 5};
        time += seconds([&] {
            addTower(place);
            replan();
        });
        Node& towers = Scene::Get("towers");
        towers.Child(towers.ChildCount() - 1).Destroy();
        Loop::Step(frame);
    }
    std::printf("obstacle_and_replan_to_frame %.2f 1\n", time / places / frame);
}
