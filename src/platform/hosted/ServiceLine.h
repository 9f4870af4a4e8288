#pragma once

#include <functional>
#include <string>

#include "platform/tasks/Task.h"

namespace engine {

// The way from the game to the embedded services, with all that can go wrong on it: no connection, a slow one
// (see Network), a service in trouble. Play scripts and tests make the trouble. The services are "accounts",
// "adverts", "analytics", "auth", "documents", "downloads", "functions", "review", "store" and "web"; another
// name throws.
class ServiceLine {
public:
    enum class Result { Reached, Offline, Failed };

    // Before each call to a service.
    static Task<Result> Reach(std::string service);
    // For calls that need no line: whether this one is to fail.
    static bool TakeFailure(const std::string& service);
    // The next so many calls to the service fail, as when its server is in trouble. With "answers" the next
    // changes of documents are made, with "payments" the next payments, with "sign-ins" the next calls to the
    // identity service, and their answers are lost.
    static void FailNext(const std::string& service, int calls);

    // Hears of each call that the line has brought to a service, before the service does.
    static std::function<void(const std::string& service)> onReach;
};

}  // namespace engine
