/*
 * Asks the wallet whether a price is covered and shows a toast if it isn't; nothing is deducted
 * here.
 */
#include "shop/CanPay.h"

#include "app/tool/refusals.h"
#include "app/windows/Toast.h"
#include "player/wallet/Resource.h"

namespace orvanthal {

engine::Task<bool> CanPay(std::string currency, int price) {
    const bool isEnough = co_await Resource::IsEnough(currency, price);
    if (isEnough) co_return true;
    Toast::Show(refusals::NotEnough(currency == "gem" ? text::shopGems : text::diamonds), "negative");
    co_return false;
}

}  // namespace orvanthal
