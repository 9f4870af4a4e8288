#pragma once

#include <string_view>

#include "platform/scene/Node.h"

namespace orvanthal {

// Shows the pop-up of a gained resource for as long as it takes to read. Only Fx uses it.
class Fx_rewardResource final : public engine::Component {
public:
    void Init(std::string_view type, int value);

    void update() override;

private:
    engine::Ref<engine::Node> fx;
    float timer = 0;
};

}  // namespace orvanthal
