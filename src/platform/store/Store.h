#pragma once

#include <functional>
#include <string>
#include <string_view>
#include <vector>

namespace engine {

// A product as the store describes it to this player. What the store doesn't tell is empty.
struct StoreProduct {
    std::string key;  // the game's name for it
    std::string id;   // the store's
    bool isAvailable = false;
    std::string localizedPrice;  // "€8.99"
    double price = 0;            // the same as a number
    std::string currency;        // ISO code
    std::string transactionId;   // of the purchase that it is part of; empty in the catalogue
    std::string buyer;           // of that purchase: the game's account, as Buy was told
};

struct StoreFailure {
    std::string reason;  // "UserCancelled", "PaymentDeclined", "PurchasingUnavailable" …
    std::string message;
    bool isCancelled = false;  // by the player
};

// Consumable products for real money. A purchase is paid first, then delivered, and stays open until the game
// has confirmed it: an unconfirmed one is delivered again after the next start, so that what was paid for
// never gets lost. Those are delivered one at a time; the next follows after Confirm or Postpone.
class Store {
public:
    struct Offer {
        std::string key;
        std::string id;
    };
    struct Events {
        std::function<void()> onInitialized;
        std::function<void(const StoreFailure&)> onInitializeFailed;
        std::function<void(const StoreProduct&)> onPurchased;  // give the goods, then Confirm
        std::function<void(const StoreProduct&, const StoreFailure&)> onPurchaseFailed;
    };
    static void Begin(std::vector<Offer> offers, Events events);

    // nullptr when the store doesn't know it, or not yet.
    static const StoreProduct* Product(std::string_view key);
    static void Buy(std::string_view key, std::string buyer = "");
    static void Confirm(const StoreProduct& purchased);
    static void Postpone();  // leaves the delivered one open
};

}  // namespace engine
