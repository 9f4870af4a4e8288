#pragma once

#include "platform/scene/Component.h"

namespace orvanthal {

// Keeps what matters clear of notches and rounded corners.
class SafeAreaHandler final : public engine::Component {
public:
    void Init();
    void ApplySafeArea();
    void ApplySafeArea_forTopOnly();

private:
    engine::Ref<engine::Node> rect;
};

}  // namespace orvanthal
