#pragma once

#include <map>
#include <memory>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "platform/animation/Animation.h"
#include "platform/animation/Posed.h"
#include "platform/scene/Component.h"

namespace engine {

// Plays the named states of an animation file (assets/animations/<file>.xml): each moves, turns, scales,
// fades or switches nodes below its own along a curve. Returns to the first state whenever its node is
// activated. In templates: <Animator file="window" time="real|game"/>; left out, nodes of the screen move
// in real time, those of the world in game time.
class Animator final : public Component {
public:
    Animator() = default;
    Animator(const Animator& o);  // a copy begins anew

    // Plays a state. The one that plays already goes on unless `fromStart`.
    void Play(std::string_view state, bool fromStart = false);
    // Lets others pose the nodes until a state is played: one that ends by itself shows its end at once.
    void Finish();
    const std::string& State() const;
    void SetSpeed(float speed);                       // at 0 it leaves its nodes as they are
    void SetWhole(std::string_view name, int value);  // "stateId": the file may tie states to its values
    void SetRealTime(bool isRealTime);                // windows move while the game stands still

    void onEnable() override;
    void onDisable() override;
    void update() override;
    void Read(const Attributes& attributes) override;

private:
    void Begin(const Animation::State& state);
    void End();
    void ShowPose();
    const Animation::State* StateForValues() const;

    std::string file;
    std::shared_ptr<const Animation> animation;
    const Animation::State* state = nullptr;
    float time = 0;
    float speed = 1;
    bool isPlaying = false;
    std::optional<bool> isRealTime;
    std::map<std::string, int, std::less<>> values;
    std::vector<Posed> posed;  // one for each of the animation's nodes
};

}  // namespace engine
