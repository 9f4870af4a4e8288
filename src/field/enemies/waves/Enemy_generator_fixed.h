#pragma once

#include "enemies/waves/EnemyGenerator.h"

namespace orvanthal {

// Sends the special enemies that a stage names for a wave, after a warning sound.
class Enemy_generator_fixed final : public EnemyGenerator {
public:
    void Init(int enemy_id, int count, Enemies& director);

    int targetItemId = -1;

private:
    void Spawn() override;
};

}  // namespace orvanthal
