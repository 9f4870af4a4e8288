#include "platform/animation/Animator.h"

#include <cmath>

#include "platform/base/Log.h"
#include "platform/scene/Attributes.h"
#include "platform/scene/Node.h"
#include "platform/time/Clock.h"

namespace engine {
namespace {

void apply(const Animation::Track& track, float time, Pose& pose) {
    const Animation::Value value = track.At(time);
    switch (track.kind) {
        case Animation::Kind::Move:
            pose.shift = {value[0], value[1]};
            break;
        case Animation::Kind::Turn:
            pose.turn = value[0];
            break;
        case Animation::Kind::Scale:
            pose.scale = {value[0], value[1]};
            break;
        case Animation::Kind::Fade:
            pose.color.a = value[0];
            break;
        case Animation::Kind::Color:
            pose.color = {value[0], value[1], value[2], pose.color.a};
            break;
        case Animation::Kind::Active:
            pose.isActive = value[0] != 0;
            break;
        case Animation::Kind::Fill:
            pose.fill = value[0];
            break;
    }
}

}  // namespace

Animator::Animator(const Animator& o)
    : Component(o), file(o.file), animation(o.animation), speed(o.speed), isRealTime(o.isRealTime) {}

void Animator::Play(std::string_view name, bool fromStart) {
    const Animation::State* wanted = animation ? animation->Find(name) : nullptr;
    if (!wanted) {
        Log::ErrorOnce("animation \"" + file + "\" has no state \"" + std::string(name) +
                       "\", asked for on \"" + Path() + "\"");
    } else if (fromStart || wanted != state || !isPlaying) {
        Begin(*wanted);
    }
}

void Animator::Finish() {
    if (!isPlaying) return;
    isPlaying = false;
    if (state->repeats) return;
    time = state->length;
    ShowPose();
}

const std::string& Animator::State() const {
    static const std::string none;
    return state ? state->name : none;
}

void Animator::SetSpeed(float newSpeed) { speed = newSpeed; }
void Animator::SetRealTime(bool newIsRealTime) { isRealTime = newIsRealTime; }

// States without a value of their own ("shoot") first play to their end.
void Animator::SetWhole(std::string_view name, int value) {
    const auto known = values.find(name);
    if (known != values.end() && known->second == value) return;
    values.insert_or_assign(std::string(name), value);
    const Animation::State* wanted = StateForValues();
    if (wanted && wanted != state && (!isPlaying || !state->when.empty())) Begin(*wanted);
}

const Animation::State* Animator::StateForValues() const {
    if (!animation) return nullptr;
    for (const auto& candidate : animation->states) {
        const auto value = values.find(candidate.when);
        if (value != values.end() && value->second == candidate.whenValue) return &candidate;
    }
    return nullptr;
}

void Animator::onEnable() {
    if (!animation || animation->states.empty()) return;
    const Animation::State* fitting = StateForValues();
    Begin(fitting ? *fitting : animation->states.front());
}

// Out of sight everything returns to its own place: copies of the node then start from there.
void Animator::onDisable() {
    for (Posed& node : posed) {
        node.wanted = {};
        node.Show();
    }
    isPlaying = false;
}

void Animator::update() {
    if (!isPlaying || speed == 0) return;
    const bool usesRealTime = isRealTime.value_or(GetNode().HasFrame());
    time += (usesRealTime ? Clock::RealDelta() : Clock::Delta()) * speed;
    if (time >= state->length) {
        if (!state->repeats || state->length <= 0) return End();
        time = std::fmod(time, state->length);
    }
    if (Clock::IsSeen()) ShowPose();
}

void Animator::Begin(const Animation::State& newState) {
    state = &newState;
    time = 0;
    isPlaying = true;
    ShowPose();
}

void Animator::End() {
    const Animation::State* ended = state;
    time = state->length;
    isPlaying = false;
    ShowPose();
    if (state != ended || isPlaying) return;  // showing the end switched something that began another state
    const Animation::State* next = ended->next.empty() ? StateForValues() : animation->Find(ended->next);
    if (next && next != ended) Begin(*next);
}

// Nodes that this state has no track for stand as they do by themselves.
void Animator::ShowPose() {
    if (posed.empty()) {
        for (const std::string& path : animation->nodes) {
            posed.emplace_back(path.empty() ? &GetNode() : &GetNode().Get(path));
        }
    }
    for (Posed& node : posed) node.wanted = {};
    for (const auto& track : state->tracks) apply(track, time, posed[track.node].wanted);
    for (Posed& node : posed) node.Show();
}

void Animator::Read(const Attributes& attributes) {
    file = attributes.Text("file", file);
    animation = Animation::Get(file);
    if (attributes.Has("time")) isRealTime = attributes.Choice("time", {"game", "real"}, false);
}

}  // namespace engine
