/*
 * Refreshes both ownership flags from the wallet, where any amount above 0 counts as owned.
 */
#include "shop/store/iap.h"

#include "player/wallet/Resource.h"

namespace orvanthal {

engine::Task<> iap::Check_purchase_permanentItems() {
    isPurchased_removead = co_await Resource::getValue("removead") > 0;
    isPurchased_speed3x = co_await Resource::getValue("speed3x") > 0;
}

}  // namespace orvanthal
