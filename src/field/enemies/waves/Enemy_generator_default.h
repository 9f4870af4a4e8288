#pragma once

#include <vector>

#include "enemies/waves/EnemyGenerator.h"

namespace orvanthal {

// Sends the rank and file of a wave, each picked by chance. While there are tombs, half of them rise from
// those.
class Enemy_generator_default final : public EnemyGenerator {
public:
    void Init(std::vector<int> ids, int count, Enemies& director);

    std::vector<int> enemyIds_toSpawn;  // one that is listed twice comes twice as often

private:
    void Spawn() override;
    engine::Vec2 Start_position(engine::Vec2 spawnPoint) const override;
};

}  // namespace orvanthal
