// A tower placed in a full battle: the mesh is cut and every enemy plans anew, all within one frame.

#include <cstdio>
#include <stdexcept>

#include "bench/Crowd.h"
#include "platform/loop/Loop.h"

// Only the lambdas given to workOf are measured; building the battle, clearing up and raising the
// wall stay outside them.
int main() {
    using namespace bench;
    buildBattle();
    Loop::Step(frame);
    constexpr int places = 60;
    double time = 0;
    for (int i = 0; i < places; ++i) {
        // Ten columns 20 apart and six rows 40 apart, so that no two of the 60 places are the
        // same: i = 23 gives x = 3 * 20 - 80 + 5 = -15 and y = 2 * 40 - 80 + 5 = 5.
        const Vec2 place{static_cast<float>(i % 10 * 20 - 80) + 5, static_cast<float>(i / 10 * 40 - 80) + 5};
        time += workOf([&] {
            addTower(place);
            replan();
        });
        Node& towers = Scene::Get("towers");
        // The newest child goes again and a frame passes before the next round, so that towers
        // don't pile up from one measurement to the next.
        towers.Child(towers.ChildCount() - 1).Destroy();
        Loop::Step(frame);
    }
    // The way is walled off: every enemy turns on the tower next to it.
    for (int i = 0; i < 20; ++i) addTower({static_cast<float>(i * 10 - 95), 115});
    const double turn = workOf([] {
        for (Agent* agent : Scene::Get("enemies").FindAllBelow<Agent>()) {
            agent->SetDestination(base);
            // A complete path would mean that the enemy can still reach the base, and the number
            // below would then measure something else than a walled-off crowd.
            if (agent->GetPath().IsComplete()) throw std::logic_error("the wall has a gap");
            const Vec2 here = agent->NextPosition();
            const auto towers = Physics::OverlapCircle(here, 100, "unit");
            agent->SetDestination((*std::min_element(towers.begin(), towers.end(),
                                                     [&](Collider* a, Collider* b) {
                                                         return a->Bounds().Center().Distance(here) <
                                                                b->Bounds().Center().Distance(here);
                                                     }))
                                      ->GetNode()
                                      .WorldPosition());
        }
    });
    // The average for one placement as a share of a frame: 1 means that it fills the whole frame.
    std::printf("obstacle_and_replan_to_frame %.2f 1\n", time / places / frame);
    std::printf("wall_and_turn_on_towers_to_frame %.2f 1\n", turn / frame);
}
