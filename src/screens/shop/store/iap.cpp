/*
 * Stands between the game and the store: it starts the store once, passes purchases on to it, and
 * keeps the prices and the lasting purchases for whoever draws them.
 */
#include "shop/store/iap.h"

#include "app/tool/v.h"
#include "platform/scene/Node.h"
#include "player/persistence/prefs.h"
#include "player/wallet/Resource.h"
#include "shop/store/iap_store.h"

namespace orvanthal {

void iap::Pre() {
    // Later sign-ins don't start the store again; they only hand out what was postponed, now that
    // the buyer may be the one who signed in.
    if (uIap) return uIap->GrantPostponed();
    uIap = v::trSystem().Add<iap_store>();
    uIap->Init();
}

void iap::BuyItem(std::string_view key) {
    // Before the first sign-in there is no store, and a purchase does nothing.
    if (uIap) uIap->Buy(key);
}

std::string iap::GetPrice(std::string_view key) { return prices.Contains(key) ? prices.At(key) : "-"; }
void iap::SetPrices(std::string_view key, std::string price) { prices.Set(key, std::move(price)); }

// Both flags are copies, as fresh as the last call; the advert button of the refills reads the
// first without asking the wallet.
engine::Task<> iap::Check_purchase_permanentItems() {
    isPurchased_removead = co_await Resource::getValue("removead") > 0;
    isPurchased_speed3x = co_await Resource::getValue("speed3x") > 0;
}

int iap::dia_usage() { return prefs::Get_data<int>("dia_usage").value_or(0); }
void iap::Set_dia_usage(int amount) { prefs::Set_data("dia_usage", "int", amount); }
int iap::dia_acquisition() { return prefs::Get_data<int>("dia_acquisition").value_or(0); }
void iap::Set_dia_acquisition(int amount) { prefs::Set_data("dia_acquisition", "int", amount); }

}  // namespace orvanthal
