/*
 * Tells whether the game may go on as online, and shows the need-internet dialog when it may not.
 * A setup whose addresses are all on this machine passes unless the network is cut.
 */
#include <algorithm>

#include "app/config/config_system.h"
#include "app/tool/tool.h"
#include "app/windows/Dialog_system.h"
#include "platform/device/Network.h"
#include "platform/hosted/Project.h"

namespace orvanthal {
namespace {

bool isOnThisMachine(const std::string& address) {
    constexpr std::string_view beginnings[] = {"file:", "http://127.0.0.1", "http://localhost"};
    return std::ranges::any_of(beginnings, [&](std::string_view own) { return address.starts_with(own); });
}

// Where all services and tables are here, the device may be without any network.
bool needsNetwork() {
    using engine::Project;
    // The documents' address counts only for a hosted project. One address elsewhere is enough to
    // need the network.
    return !isOnThisMachine(config_system::urls().At("data")) ||
           (Project::IsHosted() && !isOnThisMachine(Project::DocumentsAddress()));
}

}  // namespace

bool tool::is_online() {
    using engine::Network;
    if (needsNetwork() ? Network::IsReachable() : !Network::IsCut()) return true;
    Dialog_system::Show_needInternet();
    return false;
}

}  // namespace orvanthal
