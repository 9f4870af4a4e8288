#pragma once

namespace engine {

// The device's line to the outside. Downloads and every hosted service ask here before they go out, so a
// play script can cut or slow the line for all of them at once.
class Network {
public:
    // Whether any network that the device is in leads to the outside. Sends nothing, and takes no time.
    // A device that wakes up, or goes from one network to the next, has a few seconds for it.
    static bool IsReachable();
    static constexpr int secondsBetweenNetworks = 5;

    static bool IsCut();  // by a play script
    static void SetCut(bool isCut);
    static void SetDelay(float seconds);  // added to every answer
    static float Delay();
};

}  // namespace engine
