#include "platform/analytics/AnalyticsServer.h"

#include <chrono>
#include <fstream>

#include "platform/device/Network.h"
#include "platform/hosted/Hosted.h"
#include "platform/hosted/ServiceLine.h"
#include "platform/json/Json.h"
#include "platform/tasks/Task.h"
#include "platform/tasks/WorkQueue.h"
#include "platform/time/WorldTime.h"

namespace engine {
namespace {

constexpr size_t mostLatest = 500;
constexpr uintmax_t longestFile = 2'000'000;  // then it becomes analytics.old.log and a new one begins

std::vector<AnalyticsServer::Event> latest;

WorkQueue& thread() {
    static WorkQueue queue(1);
    return queue;
}

Task<> write(std::string line) {
    const auto work = [line = std::move(line), folder = Hosted::DataFolder()] {
        std::error_code ignored;  // statistics are never worth an error
        std::filesystem::create_directories(folder, ignored);
        const auto file = folder / "analytics.log";
        if (std::filesystem::file_size(file, ignored) > longestFile && !ignored) {
            std::filesystem::rename(file, folder / "analytics.old.log", ignored);
        }
        std::ofstream(file, std::ios::app) << line;
    };
    co_await thread().Run(work);
}

}  // namespace

void AnalyticsServer::Take(std::string service, std::string userId, std::string name, const Json& values) {
    if (Network::IsCut() || ServiceLine::TakeFailure("analytics")) return;
    // Texts that players typed may be no UTF-8: that must not end in an error for the caller.
    Event event{std::move(service), std::move(userId), std::move(name),
                values.dump(-1, ' ', false, Json::error_handler_t::replace)};
    const auto now = std::chrono::system_clock::to_time_t(WorldTime::Now());
    write(std::to_string(now) + " " + event.service + " " + event.userId + " " + event.name + " " +
          event.values + "\n")
        .Detach();
    if (latest.size() == mostLatest) latest.erase(latest.begin());
    latest.push_back(std::move(event));
}

const std::vector<AnalyticsServer::Event>& AnalyticsServer::Latest() { return latest; }

}  // namespace engine
