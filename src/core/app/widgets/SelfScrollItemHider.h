#pragma once

#include "platform/scene/Component.h"

namespace orvanthal {

// Hides the "layout" of an item of a list that runs sideways while it stands beyond the screen's edges.
class SelfScrollItemHider final : public engine::Component {
public:
    void start() override;
    void update() override;

private:
    bool isCheck = false;
    bool isShow = true;
    engine::Ref<engine::Node> trLayout;
    float limitLeft = 0;
    float limitRight = 0;
};

}  // namespace orvanthal
