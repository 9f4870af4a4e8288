#pragma once

#include <string>
#include <utility>

namespace orvanthal {

// What was given for some goods. It reaches the wallet in the same write as they do: whatever happens to the
// game or the line, nobody has paid without getting them, or got them twice.
class Payment {
public:
    Payment() = default;  // nothing is taken
    static Payment Price(std::string key, int amount) { return {std::move(key), amount, ""}; }
    static Payment Receipt(std::string transactionId) { return {"", 0, std::move(transactionId)}; }

    bool isNothing() const { return key.empty() && allowance.empty() && receipt.empty(); }

    std::string key;  // of the resource that is taken; empty for none
    int amount = 0;
    std::string allowance;  // a daily counter of the wallet, of which one is used up; empty for none
    std::string receipt;    // names a purchase that may be made only once; empty for none
    int order = 0;          // the number under which the device has noted its items; 0 for none

private:
    // No aggregate: g++ 12 destroys those twice when they are made inside an awaited call.
    Payment(std::string resourceKey, int price, std::string transactionId)
        : key(std::move(resourceKey)), amount(price), receipt(std::move(transactionId)) {}
};

}  // namespace orvanthal
