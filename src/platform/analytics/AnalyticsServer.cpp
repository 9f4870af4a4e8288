#include "platform/analytics/AnalyticsServer.h"

#include <chrono>
#include <fstream>

#include "platform/device/Network.h"
#include "platform/files/Files.h"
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
    const auto work = [line = std::move(line), folder = Files::DataFolder() / "hosted"] {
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

void AnalyticsServer::Take(Event event) {
    if (!Network::IsReachable()) return;
    const auto now = std::chrono::system_clock::to_time_t(WorldTime::Now());
    write(std::to_string(now) + " " + event.service + " " + event.userId + " " + event.name + " " +
          event.values + "\n")
        .Detach();
    if (latest.size() == mostLatest) latest.erase(latest.begin());
    latest.push_back(std::move(event));
}

const std::vector<AnalyticsServer::Event>& AnalyticsServer::Latest() { return latest; }

}  // namespace engine
