#pragma once

#include <filesystem>
#include <string>
#include <vector>

#include "platform/documents/DocumentStore.h"
#include "platform/store/Store.h"

namespace engine {

// The embedded store that stands in for a hosted one: prices from hosted/server/store.json, purchases in the
// data folder, where the open ones have a number. Used on the store's own thread, but for the switch.
class StoreServer {
public:
    // What happens to the next payment, instead of asking the player on a page.
    enum class Payment { Ask, Paid, Cancelled, Declined };
    static void SetNextPayment(Payment payment);
    static Payment TakeNextPayment();

    // What the payment page shows of a product.
    struct Label {
        std::string id;
        std::string name;
        std::string picture;
    };
    struct Catalogue {
        std::vector<StoreProduct> products;
        std::vector<Label> labels;
        std::vector<StoreProduct> open;  // paid, not yet confirmed
    };

    explicit StoreServer(const std::filesystem::path& data);

    // The offered products that the store sells, with prices for a player of this language and region.
    Catalogue Read(const std::vector<Store::Offer>& offers, const std::string& language,
                   const std::string& region);
    void Keep(const StoreProduct& purchased);
    void Close(const std::string& transactionId);
    int CountPayments();  // that were ever made

private:
    DocumentStore purchases;
};

}  // namespace engine
