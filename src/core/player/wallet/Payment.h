#pragma once

#include <string>
#include <string_view>
#include <utility>

#include "platform/base/OrderedMap.h"

namespace orvanthal {

// What was given for some goods. It reaches the wallet in the same write as they do: whatever happens to the
// game or the line, nobody has paid without getting them, or got them twice.
class Payment {
public:
    using Prices = engine::OrderedMap<int>;  // by resource

    Payment() = default;  // nothing is taken; an aggregate g++ 12 would destroy twice in an awaited call
    static Payment Price(std::string_view key, int amount) {
        Payment payment;
        if (amount > 0) payment.prices.Set(key, amount);
        return payment;
    }
    static Payment All(Prices prices) {
        Payment payment;
        payment.prices = std::move(prices);
        return payment;
    }
    static Payment Receipt(std::string transactionId) {
        Payment payment;
        payment.receipt = std::move(transactionId);
        return payment;
    }

    bool isNothing() const { return prices.empty() && receipt.empty(); }

    Prices prices;        // a daily counter of the wallet, too, of which one is used up
    std::string source;   // what they are for, in the event log; empty for the same as the goods
    std::string receipt;  // names a purchase that may be made only once; empty for none
    int order = 0;        // the number under which the device has noted its items; 0 for none
};

}  // namespace orvanthal
