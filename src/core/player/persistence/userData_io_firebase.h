#pragma once

#include <string>
#include <string_view>

#include "app/tool/DateTime.h"
#include "platform/base/OrderedMap.h"
#include "platform/tasks/Task.h"

namespace orvanthal {

// Fills the player's data after sign-in: what this device has saved is offered to the server, and the newer
// copy wins. When that fails the player is told and the game ends: playing on would put an empty store in the
// place of everything the player has.
class userData_io_firebase {
public:
    struct Pending {
        std::string blob;
        DateTime time;
    };

    static engine::Task<> LoadAll_gameData();
    // What earlier runs left on this device for the signed-in player, by save key.
    static engine::Task<engine::OrderedMap<Pending>> Load_localDataAll();
    static void Init_data(std::string_view key);  // a new player
};

}  // namespace orvanthal
