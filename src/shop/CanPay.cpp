/*
 * Asks the wallet whether a price can be met, and shows a toast naming the missing currency if
 * not. It takes nothing, so the payment itself is still to come.
 */
#include "shop/CanPay.h"

#include "app/tool/Filled.h"
#include "app/windows/Toast.h"
#include "data/json.h"
#include "player/wallet/Resource.h"

namespace orvanthal {

engine::Task<bool> CanPay(std::string currency, int price) {
    const bool isEnough = co_await Resource::IsEnough(currency, price);
    if (isEnough) co_return true;
    const std::string& name = json::strUI(currency == "gem" ? text::shopGems : text::diamonds);
    Toast::Show(Filled(json::strUI(text::notEnough), {{"{name}", name}}), "negative");
    co_return false;
}

}  // namespace orvanthal
