#pragma once

#include <memory>
#include <type_traits>
#include <utility>

#include "platform/hosted/Hosted.h"
#include "platform/tasks/Task.h"
#include "platform/tasks/Waits.h"
#include "platform/tasks/WorkQueue.h"

namespace engine {

// The thread on which an embedded service works, one call after another, and the `Server` that lives on it.
// The first call makes the server from the services' data folder; when that fails, the next one tries again.
template <class Server>
class ServiceThread {
public:
    // The caller waits meanwhile, so the step may hold references to what stands in the calling task.
    template <class Step>
    auto Run(Step step) -> Task<std::invoke_result_t<Step&, Server&>> {
        const auto work = [this, &step, data = Hosted::DataFolder()] {
            if (!server) server = std::make_unique<Server>(data);
            return step(*server);
        };
        co_return co_await thread.Run(work);
    }

    // After a write: has the server bring its copy up to date. That comes a second later, once for all that
    // was written meanwhile, so that no call waits for it.
    Task<> KeepCopy() {
        if (std::exchange(isCopyDue, true)) co_return;
        co_await WaitRealSeconds(1);
        isCopyDue = false;
        const auto step = [](Server& written) { written.KeepCopy(); };
        co_await Run(step);
    }

private:
    bool isCopyDue = false;
    std::unique_ptr<Server> server;
    WorkQueue thread{1};  // ends before the server
};

}  // namespace engine
