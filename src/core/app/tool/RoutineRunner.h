#pragma once

#include <functional>

#include "platform/scene/Component.h"
#include "platform/tasks/Task.h"

namespace orvanthal {

// Hosts routines that run across frames and belong to no screen. Its node exists only while one of them runs.
class RoutineRunner final : public engine::Component {
public:
    // A running routine. Its pauses must be waited for here, so that they end when it is stopped.
    class Routine final : public engine::Component {
    public:
        using Component::NextFrame;
        using Component::WaitRealSeconds;
        using Component::WaitSeconds;
    };
    using Handle = engine::Ref<Routine>;

    static RoutineRunner& Ensure();
    static Handle Run(std::function<engine::Task<>(Routine&)> routine);
    static void Stop(const Handle& handle);
    static void ResetRunner();

    // --- Nothing in the game calls these. ---
    static void StopAll();
};

}  // namespace orvanthal
