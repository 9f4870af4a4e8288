#include "account/Dialog_system.h"
#include "app/tool/tool.h"
#include "platform/device/Network.h"

namespace orvanthal {

bool tool::is_online() {
    if (engine::Network::IsReachable()) return true;
    Dialog_system::Show_needInternet();
    return false;
}

}  // namespace orvanthal
