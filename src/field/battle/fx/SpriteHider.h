#pragma once

#include "platform/scene/Component.h"

namespace orvanthal {

// Takes the picture off its node as soon as that is made: for marks that only a designer should see. In
// templates, after the picture: <SpriteHider/>
class SpriteHider final : public engine::Component {
public:
    void awake() override;
};

}  // namespace orvanthal
