#pragma once

#include "platform/scene/Component.h"

namespace orvanthal {

// Says "miss" over its node's child "pos_damageNum" when the node appears. In templates: <Fx_miss/>
class Fx_miss final : public engine::Component {
public:
    void start() override;
};

}  // namespace orvanthal
