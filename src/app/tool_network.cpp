#include "account/Dialog_system.h"
#include "app/tool.h"
#include "platform/device/Network.h"

namespace orvanthal {

bool tool::is_online() {
    if (engine::Network::IsReachable()) return true;
    // The message's button ends the game, so one is enough, however often somebody asks.
    static bool isToldOffline = false;
    if (!isToldOffline) {
        isToldOffline = true;
        Dialog_system::Show_needInternet();
    }
    return false;
}

}  // namespace orvanthal
