#pragma once

#include <string>

#include "platform/json/JsonForward.h"

namespace engine {

// The platform's analytics service: named events with named values. Costs the caller nothing; an event that
// can't be sent is dropped.
class Analytics {
public:
    static void Log(const std::string& event, const Json& parameters);
    static void TutorialBegin();
    static void TutorialComplete();
};

}  // namespace engine
