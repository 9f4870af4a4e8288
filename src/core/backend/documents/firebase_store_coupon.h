#pragma once

#include <string>
#include <vector>

#include "backend/ServerResult.h"
#include "platform/tasks/Task.h"

namespace orvanthal {

// The coupons that the studio has handed out: a document each, named by its code in capitals, whose field
// "rewards" holds reward codes ("gem_500,box_unit_1"). Players can ask for a code, but not list them.
class firebase_store_coupon {
public:
    struct Answer {
        ServerResult result = ServerResult::Error;  // NoData: there is no such coupon
        std::vector<std::string> rewardCodes;
        std::string receipt;  // under which a wallet notes that it has had them
    };
    static engine::Task<Answer> Get(std::string code);
};

}  // namespace orvanthal
