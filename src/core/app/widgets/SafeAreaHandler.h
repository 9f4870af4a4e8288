#pragma once

#include "platform/scene/Component.h"

namespace orvanthal {

// Keeps what matters clear of notches and rounded corners.
class SafeAreaHandler final : public engine::Component {
public:
    void Init();
    void ApplySafeArea();

private:
    engine::Ref<engine::Node> rect;

public:
    // --- Nothing in the game calls these. ---
    void ApplySafeArea_forTopOnly();
};

}  // namespace orvanthal
