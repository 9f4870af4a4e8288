#pragma once

#include "platform/scene/Component.h"

namespace orvanthal {

// Counts down on "btns/btn_ad/time" of a shop cell until its next advert. Ends when that node is hidden.
class Shop_timer final : public engine::Component {
public:
    void update() override;
    void onDisable() override { Destroy(); }

private:
    float untilCheck = 0;
};

}  // namespace orvanthal
