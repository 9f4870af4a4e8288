#pragma once

#include "platform/base/Vec2.h"
#include "platform/scene/Component.h"

namespace orvanthal {

// Hides the "layout" of a list item that stands above or below the visible part of its list. The node three
// levels above the item marks that part with "pos_top" and "pos_bottom".
class ScrollItem_hider final : public engine::Component {
public:
    void Init();

    void update() override;

private:
    void CheckPosition();

    engine::Vec2 pos_top;
    engine::Vec2 pos_bottom;
    float timer = 0;
    bool isCheckPos = false;
    engine::Ref<engine::Node> objLayout;
};

}  // namespace orvanthal
