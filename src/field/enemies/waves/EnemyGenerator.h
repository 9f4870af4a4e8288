#pragma once

#include "platform/base/Vec2.h"
#include "platform/scene/Component.h"

namespace orvanthal {

class Enemies;

// What the two spawners of a wave share: they spread a number of arrivals over the wave, the first at once,
// and then remove themselves.
class EnemyGenerator : public engine::Component {
public:
    void Stop() { Destroy(); }
    void update() override;

    int targetCount = 0;  // arrivals to come; a group is one
    float interval = 0;
    engine::Ref<Enemies> enemies;

protected:
    void Begin(int count, Enemies& director);
    virtual void Spawn() = 0;
    // One enemy or its whole group, at one of the spawn points.
    void Send(int enemy_id);
    virtual engine::Vec2 Start_position(engine::Vec2 spawnPoint) const { return getRandomPos(spawnPoint); }
    static engine::Vec2 getRandomPos(engine::Vec2 spawnPoint);

private:
    float elapsed = 0;
};

}  // namespace orvanthal
