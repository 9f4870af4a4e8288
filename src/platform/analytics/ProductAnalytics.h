#pragma once

#include <string>

#include "platform/json/JsonForward.h"

namespace engine {

// A client of the product-analytics service: what players do, by user.
class ProductAnalytics {
public:
    explicit ProductAnalytics(const std::string& apiKey);  // 32 hexadecimal digits
    void SetUserId(std::string id) { userId = std::move(id); }
    void Log(const std::string& event, const Json& properties) const;

private:
    bool isAccepted;  // by its key
    std::string userId;
};

}  // namespace engine
