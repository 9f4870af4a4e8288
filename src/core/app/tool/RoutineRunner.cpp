#include "app/tool/RoutineRunner.h"

#include "platform/scene/Scene.h"

namespace orvanthal {
namespace {

engine::Ref<RoutineRunner> runner;

void endWhenIdle() {
    if (runner && !runner->GetNode().Find<RoutineRunner::Routine>()) RoutineRunner::ResetRunner();
}

engine::Task<> follow(std::function<engine::Task<>(RoutineRunner::Routine&)> routine,
                      RoutineRunner::Handle handle) {
    try {
        co_await routine(*handle);
    } catch (...) {
        RoutineRunner::Stop(handle);
        throw;
    }
    RoutineRunner::Stop(handle);
}

}  // namespace

RoutineRunner& RoutineRunner::Ensure() {
    if (!runner) runner = engine::Scene::Root().AddChild("[RoutineRunner]").Add<RoutineRunner>();
    return *runner;
}

RoutineRunner::Handle RoutineRunner::Run(std::function<engine::Task<>(Routine&)> routine) {
    const Handle handle = Ensure().GetNode().Add<Routine>();
    follow(std::move(routine), handle).Detach();
    return handle;
}

void RoutineRunner::Stop(const Handle& handle) {
    if (handle) handle->Destroy();
    endWhenIdle();
}

void RoutineRunner::StopAll() { ResetRunner(); }

void RoutineRunner::ResetRunner() {
    if (runner) runner->GetNode().Destroy();
    runner = nullptr;
}

}  // namespace orvanthal
