#include "battle/fx/DistortionController.h"

#include "app/tool/tool.h"
#include "platform/time/Clock.h"

namespace orvanthal {

void DistortionController::PlayEffect() {
    elapsed = 0;
    isPlaying = static_cast<bool>(distortionMaterial);
    if (!isPlaying) tool::tshow_error("Distortion Material is not assigned!");
}

void DistortionController::update() {
    if (!isPlaying) return;
    isPlaying = elapsed < duration;
    distortionMaterial(isPlaying ? 0.5f * (1 - elapsed / duration) : 0);
    elapsed += engine::Clock::Delta();
}

void DistortionController::onDisable() {
    isPlaying = false;
    if (distortionMaterial) distortionMaterial(0);
}

}  // namespace orvanthal
