#pragma once

#include <deque>
#include <functional>
#include <string>
#include <string_view>

#include "app/tool/DateTime.h"
#include "platform/scene/Component.h"
#include "platform/store/Store.h"
#include "platform/tasks/Task.h"

namespace orvanthal {

// Talks to the store, and sees to it that whoever paid gets the goods exactly once. A purchase is confirmed
// only when the wallet has them, so the store delivers it again after any mishap; and the wallet takes its
// receipt together with them, so that such a delivery gives nothing twice.
class iap_store final : public engine::Component {
public:
    using Product = engine::StoreProduct;

    void Init();
    void Buy(std::string_view key);
    void GrantPostponed();  // to who has signed in now

    // --- What the studio learns of a purchase (iap_store_reports.cpp) ---
    static engine::Task<> LogPurchase(Product product, std::string result, std::string failureReason,
                                      std::string orderId, DateTime logTime);
    static std::string GetFallbackOrderId(const Product& product);
    static std::string ShortFailReason(std::string_view message);
    static std::string GetRevenueProductId(const Product& product);
    static double GetRevenueAmount(const Product& product) { return product.price; }
    static std::string GetRevenueCurrency(const Product& product);
    static void ApplyUsdExchangeRateIfAvailable(double& amount, std::string& currency);

private:
    void OnInitialized();
    void TryLater();
    void ProcessPurchase(const Product& product);
    void OnPurchaseFailed(const Product& product, const engine::StoreFailure& failure);
    void Set_cancel(const Product& product);

    engine::Task<> GrantDelivered();
    static engine::Task<bool> GetProduct(Product product);
    static engine::Task<bool> GiveOnce(Product product);  // whether the wallet has the goods now
    static void LogRevenue(const Product& product);

    bool isInitialized = false;
    bool isPaying = false;      // the store's page is open
    bool isPurchasing = false;  // what was delivered is being granted
    std::deque<Product> delivered;
    std::deque<Product> postponed;  // the buyer isn't signed in, or the wallet hasn't taken it

public:
    // --- Nothing in the game calls these. ---
    bool IsInitialized() const { return isInitialized; }

    // Always false: what is bought for good comes back with the wallet.
    static void RestorePurchases(const std::function<void(bool)>& onDone);
};

}  // namespace orvanthal
