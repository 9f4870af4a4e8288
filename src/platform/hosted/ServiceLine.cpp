#include "platform/hosted/ServiceLine.h"

#include <map>
#include <stdexcept>

#include "platform/device/Network.h"
#include "platform/tasks/Waits.h"

namespace engine {
namespace {

// How many calls are still to fail.
int& failuresOf(const std::string& service) {
    static std::map<std::string, int> failures{
        {"accounts", 0},  {"adverts", 0},   {"analytics", 0}, {"auth", 0},  {"documents", 0},
        {"downloads", 0}, {"functions", 0}, {"review", 0},    {"store", 0}, {"web", 0},
        {"answers", 0},   {"payments", 0},  {"sign-ins", 0}};
    const auto found = failures.find(service);
    if (found == failures.end()) throw std::invalid_argument("there is no service \"" + service + "\"");
    return found->second;
}

}  // namespace

std::function<void(const std::string&)> ServiceLine::onReach;

Task<ServiceLine::Result> ServiceLine::Reach(std::string service) {
    if (Network::Delay() > 0) co_await WaitRealSeconds(Network::Delay());
    if (Network::IsCut()) co_return Result::Offline;
    if (onReach) onReach(service);
    co_return TakeFailure(service) ? Result::Failed : Result::Reached;
}

bool ServiceLine::TakeFailure(const std::string& service) {
    int& left = failuresOf(service);
    if (left <= 0) return false;
    --left;
    return true;
}

void ServiceLine::FailNext(const std::string& service, int calls) { failuresOf(service) = calls; }

}  // namespace engine
