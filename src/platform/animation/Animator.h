#pragma once

#include <map>
#include <string>
#include <string_view>

#include "platform/scene/Component.h"

namespace engine {

// Plays the named states of an animation file (assets/animations/<file>.xml): each moves, turns, scales,
// fades or switches nodes below its own along a curve. Returns to the first state whenever its node is
// activated. In templates: <Animator file="window" time="real|game"/>
class Animator final : public Component {
public:
    // Plays a state. The one that plays already goes on unless `fromStart`.
    void Play(std::string_view state, bool fromStart = false);
    const std::string& State() const;
    bool IsPlaying() const;  // false at the end of a state that does not repeat
    void SetSpeed(float speed);
    void SetWhole(std::string_view name, int value);  // "stateId": the file may tie states to its values
    void SetRealTime(bool isRealTime);                // windows move while the game stands still

    void onEnable() override;
    void update() override;
    void Read(const Attributes& attributes) override;
};

}  // namespace engine
