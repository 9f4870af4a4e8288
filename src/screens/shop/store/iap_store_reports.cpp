// The part of iap_store that tells the studio: the purchase log and the revenue.

#include <algorithm>
#include <cctype>

#include "app/state/Region.h"
#include "backend/documents/firebase_store_log_purchase.h"
#include "backend/firebase.h"
#include "backend/telemetry/anal_product.h"
#include "platform/base/OrderedMap.h"
#include "platform/device/Device.h"
#include "player/store/userData.h"
#include "shop/store/iap_store.h"

namespace orvanthal {
namespace {

// Units for a US dollar.
const engine::OrderedMap<double> usdToCurrencyRates{
    {"USD", 1},          {"KRW", 1400},    {"JPY", 156.92},  {"EUR", 0.852551},   {"GBP", 0.737817},
    {"AUD", 1.3817},     {"CAD", 1.36585}, {"CNY", 6.80215}, {"INR", 94.26},      {"MXN", 17.2913},
    {"PHP", 60.5891691}, {"IDR", 17370},   {"MYR", 3.9215},  {"VND", 26308.8661}, {"TWD", 31.411},
    {"HKD", 7.8322},     {"SGD", 1.269}};

// Counted after ShortFailReason has trimmed the blanks.
constexpr size_t longestFailReason = 40;

}  // namespace

// Product and texts come by value, so the coroutine still has them if the caller is gone before
// Set answers.
engine::Task<> iap_store::LogPurchase(Product product, std::string result, std::string failureReason,
                                      std::string orderId, DateTime logTime) {
    firebase_store_log_purchase::Purchase purchase;
    purchase.purchaseTime = logTime;
    purchase.productId = product.id;
    purchase.price = engine::Device::NumberText(product.price);
    purchase.country = Region::GetCountryCode_current();
    purchase.result = result;
    purchase.failureReason = failureReason;
    // With nobody signed in, the id kept in the save stands in, so the entry can still be tied to
    // a player.
    purchase.uid = firebase::isSigned() ? firebase::uid() : userData::uid_firebase();
    purchase.orderId = orderId;
    purchase.currencyCode = product.currency;
    purchase.platform = engine::Device::Platform();
    co_await firebase_store_log_purchase::Set(purchase);
}

// Without a transaction id the product's id is used, which is the same for each purchase of that
// product, so it can't tell two orders apart.
std::string iap_store::GetFallbackOrderId(const Product& product) {
    return product.transactionId.empty() ? product.id : product.transactionId;
}

// Trims the message at both ends, then cuts it to 40 chars. For " \tdeclined\n" first is 2 and the
// last letter is at 9, so length is 9 + 1 - 2 = 8.
std::string iap_store::ShortFailReason(std::string_view message) {
    constexpr std::string_view blanks = " \t\r\n";
    const size_t first = message.find_first_not_of(blanks);
    // An empty or blank message ends here, since the subtraction below needs a letter to be found.
    if (first == std::string_view::npos) return "fail";
    const size_t length = message.find_last_not_of(blanks) + 1 - first;
    return std::string(message.substr(first, std::min(length, longestFailReason)));
}

void iap_store::LogRevenue(const Product& product) {
    double amount = GetRevenueAmount(product);
    std::string currency = GetRevenueCurrency(product);
    // Changes both by reference, so amount and currency still belong together when they are
    // logged.
    ApplyUsdExchangeRateIfAvailable(amount, currency);
    anal_product::LogRevenue(GetRevenueProductId(product), amount, "iap", currency);
}

// Falls back from id to key to "iap", so the revenue never goes out without a name.
std::string iap_store::GetRevenueProductId(const Product& product) {
    if (!product.id.empty()) return product.id;
    return product.key.empty() ? "iap" : product.key;
}

std::string iap_store::GetRevenueCurrency(const Product& product) {
    return product.currency.empty() ? "USD" : product.currency;
}

// Divides by the units for a dollar: 7000 "krw" becomes 7000 / 1400 = 5 "USD".
void iap_store::ApplyUsdExchangeRateIfAvailable(double& amount, std::string& currency) {
    if (currency.empty()) currency = "USD";
    // The table has its codes in capitals. The cast matters because toupper is undefined for a
    // negative char.
    for (char& letter : currency)
        letter = static_cast<char>(std::toupper(static_cast<unsigned char>(letter)));
    const double* rate = usdToCurrencyRates.Find(currency);
    // A currency without a rate keeps its amount and its own code, now in capitals.
    if (!rate) return;
    amount /= *rate;
    currency = "USD";
}

}  // namespace orvanthal
