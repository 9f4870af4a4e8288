#include "platform/store/StoreServer.h"

#include <unicode/locid.h>
#include <unicode/numberformatter.h>
#include <unicode/ucurr.h>

#include <utility>

#include "platform/hosted/Hosted.h"
#include "platform/json/Json.h"

namespace engine {
namespace {

StoreServer::Payment nextPayment = StoreServer::Payment::Ask;

DocumentPath purchasePath(const std::string& transactionId) { return {"purchases", transactionId}; }

std::string currencyOf(const icu::Locale& locale) {
    UErrorCode error = U_ZERO_ERROR;
    char16_t code[4] = {};
    ucurr_forLocale(locale.getName(), code, 4, &error);
    std::string text;
    if (U_SUCCESS(error)) icu::UnicodeString(code).toUTF8String(text);
    return text;
}

std::string priceText(double price, const std::string& currency, const icu::Locale& locale) {
    UErrorCode error = U_ZERO_ERROR;
    const icu::CurrencyUnit unit(icu::UnicodeString::fromUTF8(currency).getTerminatedBuffer(), error);
    std::string text;
    icu::number::NumberFormatter::withLocale(locale)
        .unit(unit)
        .formatDouble(price, error)
        .toString(error)
        .toUTF8String(text);
    return U_SUCCESS(error) ? text : currency + " " + std::to_string(price);
}

}  // namespace

void StoreServer::SetNextPayment(Payment payment) { nextPayment = payment; }
StoreServer::Payment StoreServer::TakeNextPayment() { return std::exchange(nextPayment, Payment::Ask); }

StoreServer::StoreServer(const std::filesystem::path& data) : purchases(data / "store.db") {}

StoreServer::Catalogue StoreServer::Read(const std::vector<Store::Offer>& offers, const std::string& language,
                                         const std::string& region) {
    const icu::Locale locale(language.c_str(), region.c_str());
    const Json shelves = Hosted::ServerFile("store.json");
    Catalogue catalogue;
    for (const Json& entry : shelves.at("products")) {
        const std::string id = entry.at("id");
        for (const Store::Offer& offer : offers) {
            if (offer.id != id) continue;
            const Json& prices = shelves.at("prices").at(entry.at("price").get<std::string>());
            std::string currency = currencyOf(locale);
            if (!prices.contains(currency)) currency = "USD";
            const double price = prices.at(currency);
            catalogue.products.push_back(
                {offer.key, id, true, priceText(price, currency, locale), price, currency, "", ""});
            catalogue.labels.push_back({id, entry.at("name"), entry.at("picture")});
        }
    }
    DocumentQuery open;
    open.collection = {"purchases"};
    open.field = "number";
    for (const Document& purchase : purchases.Find(open)) {
        const std::string id = *purchase.fields.At("product").As<std::string>();
        for (StoreProduct product : catalogue.products) {
            if (product.id != id) continue;
            product.transactionId = purchase.path.back();
            product.buyer = *purchase.fields.At("buyer").As<std::string>();
            catalogue.open.push_back(std::move(product));
        }
    }
    return catalogue;
}

void StoreServer::Keep(const StoreProduct& purchased) {
    DocumentQuery latest;
    latest.collection = {"purchases"};
    latest.field = "number";
    latest.isDescending = true;
    latest.limit = 1;
    const auto last = purchases.Find(latest);
    const int64_t number = last.empty() ? 1 : *last[0].fields.At("number").As<int64_t>() + 1;
    purchases.Transaction([&] {
        purchases.Apply({DocumentWrite::Kind::Set,
                         purchasePath(purchased.transactionId),
                         {{"product", purchased.id}, {"buyer", purchased.buyer}, {"number", number}}},
                        {});
    });
}

void StoreServer::Close(const std::string& transactionId) {
    purchases.Transaction([&] {
        purchases.Apply(
            {DocumentWrite::Kind::Merge, purchasePath(transactionId), {{"number", Value::Deleted()}}}, {});
    });
}

int StoreServer::CountPayments() {
    DocumentQuery all;
    all.collection = {"purchases"};
    all.field = "product";
    return purchases.Count(all);
}

}  // namespace engine
