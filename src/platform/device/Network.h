#pragma once

namespace engine {

// The device's line to the outside. Downloads and every hosted service ask here before they go out, so a
// play script can cut or slow the line for all of them at once.
class Network {
public:
    static bool IsReachable();

    static void SetCut(bool isCut);
    static void SetDelay(float seconds);  // added to every answer
    static float Delay();
};

}  // namespace engine
