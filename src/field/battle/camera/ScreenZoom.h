#pragma once

#include <functional>

#include "platform/base/Rect.h"
#include "platform/scene/Component.h"

namespace orvanthal {

// The camera of the battle: pans and zooms under the player's fingers or mouse, glides to what matters, and
// stays over the map. It runs in real time, so it also moves while the game stands still.
class ScreenZoom final : public engine::Component {
public:
    void Init();
    void End();

    void FocusTo(float x, float y) { StartFocus(x, y, {}); }
    // The callback runs once: on arrival, or when the player cuts the glide short with a touch.
    void FocusToBack(float x, float y, std::function<void()> callback) {
        StartFocus(x, y, std::move(callback));
    }
    // For a battle that is decided: comes closer, too, and stays. Once it is over, no touch cuts that short.
    void FocusClosely(engine::Vec2 place);
    // Where to look for a place: from afar, all that the battle is about is in one picture.
    engine::Vec2 ViewOf(engine::Vec2 place) const;
    void LimitCameraView();

    void update() override;

    bool isLock = false;  // the finger is busy with the HUD
    bool isFocusing = false;

private:
    void StartFocus(float x, float y, std::function<void()> callback);
    void Glide();
    void EndFocus();
    void HandleTouchInput();
    void HandleMouseInput();
    void Pan(engine::Vec2 position, engine::Vec2 moved);
    void Zoom(float pixels);
    engine::Vec2 Reachable(engine::Vec2 point) const;

    engine::Rect field;
    float sizeAtStart = 0;
    engine::Vec2 focusTargetPosition;
    std::function<void()> onComplete;
    bool comesCloser = false;
    double focusStartTime = 0;
    bool initialized = false;
};

}  // namespace orvanthal
