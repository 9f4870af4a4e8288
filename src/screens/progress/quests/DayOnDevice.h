#pragma once

#include <string>

namespace orvanthal {

// The day of which this device has the shop's towers, the consolations for lost endless runs and the attempts
// at a coupon. These stay here, while the mark that a day has begun travels with the player's save: it may
// have begun on another device.
class DayOnDevice {
public:
    static bool IsPlayers();  // whether it is the day that the save speaks of
    static void Note();       // from now on it is

    // What the former player has left of theirs waits for them: they may only have been to another device.
    static void PassOn(const std::string& former, const std::string& player);
};

}  // namespace orvanthal
