#include "platform/analytics/Analytics.h"

#include "platform/analytics/AnalyticsServer.h"
#include "platform/json/Json.h"

namespace engine {

void Analytics::Log(const std::string& event, const Json& parameters) {
    AnalyticsServer::Take("platform", "", event, parameters);
}

void Analytics::TutorialBegin() { Log("tutorial_begin", Json::object()); }
void Analytics::TutorialComplete() { Log("tutorial_complete", Json::object()); }

}  // namespace engine
