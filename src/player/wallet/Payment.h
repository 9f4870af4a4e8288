#pragma once

#include <string>
#include <utility>

namespace orvanthal {

// What was given for some goods. It reaches the wallet in the same write as they do: whatever happens to the
// game or the line, nobody has paid without getting them, or got them twice.
struct Payment {
    static Payment Price(std::string key, int amount) { return {std::move(key), amount, ""}; }
    static Payment Receipt(std::string transactionId) { return {"", 0, std::move(transactionId)}; }

    std::string key;  // of the resource that is taken; empty for none
    int amount = 0;
    std::string receipt;  // of a purchase at the store; empty for none
};

}  // namespace orvanthal
