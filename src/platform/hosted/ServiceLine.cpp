#include "platform/hosted/ServiceLine.h"

#include <map>

#include "platform/device/Network.h"
#include "platform/tasks/Waits.h"

namespace engine {
namespace {

std::map<std::string, int> failures;  // calls that are still to fail, by service

}  // namespace

Task<ServiceLine::Result> ServiceLine::Reach(std::string service) {
    if (Network::Delay() > 0) co_await WaitRealSeconds(Network::Delay());
    if (!Network::IsReachable()) co_return Result::Offline;
    int& left = failures[service];
    if (left == 0) co_return Result::Reached;
    --left;
    co_return Result::Failed;
}

void ServiceLine::FailNext(const std::string& service, int calls) { failures[service] = calls; }

}  // namespace engine
