#pragma once

#include <string>
#include <vector>

#include "platform/json/JsonForward.h"

namespace engine {

// The embedded end of both analytics services: it writes each event as a line into hosted/analytics.log of
// the data folder, and keeps the latest for tests and play scripts to look at.
class AnalyticsServer {
public:
    struct Event {
        std::string service;  // "platform", "product"
        std::string userId;
        std::string name;
        std::string values;  // JSON
    };
    static void Take(std::string service, std::string userId, std::string name, const Json& values);
    static const std::vector<Event>& Latest();  // the newest last
};

}  // namespace engine
