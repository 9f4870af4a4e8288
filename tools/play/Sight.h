#pragma once

#include <vector>

#include "platform/scene/Node.h"

// What a player sees to press on the screen now: buttons, things to drag, fields to type into.
class Sight {
public:
    // All that show, also those that something lies over.
    static std::vector<engine::Node*> Things();
    // Whether a finger at the middle of the node would touch it.
    static bool IsWithinReach(const engine::Node& node);
    // A number that changes with the things that show: another screen, or another tab of it.
    static size_t Fingerprint();
};
