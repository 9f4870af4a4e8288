#pragma once

#include "platform/scene/Component.h"

namespace orvanthal {

// The parting shot of a dying enemy, on its way to a tower.
class Enemy_bullet16 final : public engine::Component {
public:
    void Init(float bullet_speed, float damage, int uniqueId);

    void update() override;

    float bulletSpeed = 0;
    float atk = 0;
    int target_unique_id = -1;  // the tower's battle id
};

}  // namespace orvanthal
