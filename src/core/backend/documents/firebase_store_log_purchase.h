#pragma once

#include <string>

#include "app/tool/DateTime.h"
#include "backend/ServerResult.h"
#include "platform/tasks/Task.h"

namespace orvanthal {

// A document for each attempt to buy something with real money.
class firebase_store_log_purchase {
public:
    struct Purchase {
        DateTime purchaseTime;
        std::string productId;
        std::string price;
        std::string country;
        std::string result;
        std::string failureReason;
        std::string uid;
        std::string orderId;
        std::string currencyCode;
        std::string platform;
    };
    static engine::Task<ServerResult> Set(Purchase purchase);
    static std::string collection_name();
};

}  // namespace orvanthal
