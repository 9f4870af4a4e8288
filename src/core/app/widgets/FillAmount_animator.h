#pragma once

#include "platform/scene/Component.h"

namespace engine {
class Image;
}

namespace orvanthal {

// Fills a bar, fast at first and gently in the end, then removes itself.
class FillAmount_animator final : public engine::Component {
public:
    void Init(engine::Image& img, float start, float end);

    void update() override;

private:
    engine::Ref<engine::Image> image;
    float from = 0;
    float to = 0;
    float elapsed = 0;

public:
    // --- Nothing in the game calls these. ---
    void Stop();
};

}  // namespace orvanthal
