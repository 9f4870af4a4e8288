#pragma once

#include <vector>

#include "platform/scene/Node.h"

namespace orvanthal {

class Enemy;
class Enemy_buff_slow;
class Unit;

// The area of a swamp. Each who comes in gets a slow of this swamp's own, which ends when it leaves or the
// swamp goes.
class Unit_tower_swamp_collider_collector final : public engine::Component {
public:
    explicit Unit_tower_swamp_collider_collector(Unit& swamp) : unit(swamp) {}

    void onTriggerEnter(engine::Collider& other) override;
    void onTriggerExit(engine::Collider& other) override;
    void onDestroy() override;

private:
    struct Wader {
        engine::Ref<Enemy> enemy;
        engine::Ref<Enemy_buff_slow> slow;
    };

    void Set_speed_slow(Enemy& enemy);
    void Set_speed_normal(const Enemy& enemy);

    engine::Ref<Unit> unit;
    std::vector<Wader> overlap_enemies;
};

}  // namespace orvanthal
