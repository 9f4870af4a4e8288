#pragma once

#include "platform/scene/Component.h"

namespace orvanthal {

// Keeps the minimap's dots and its view frame where they belong.
class Minimap_tracker final : public engine::Component {
public:
    void update() override;
};

}  // namespace orvanthal
