#include "platform/analytics/ProductAnalytics.h"

#include "platform/analytics/AnalyticsServer.h"
#include "platform/base/Log.h"

namespace engine {

ProductAnalytics::ProductAnalytics(const std::string& apiKey)
    : isAccepted(apiKey.size() == 32 && apiKey.find_first_not_of("0123456789abcdef") == std::string::npos) {
    if (!isAccepted) engine::Log::Error("product analytics: the key must have 32 hexadecimal digits");
}

void ProductAnalytics::Log(const std::string& event, const Json& properties) const {
    if (isAccepted) AnalyticsServer::Take("product", userId, event, properties);
}

}  // namespace engine
