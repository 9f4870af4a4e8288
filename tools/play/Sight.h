#pragma once

#include <string>
#include <vector>

#include "platform/scene/Node.h"
#include "platform/ui/Text.h"

// What a player sees on the screen now, to press (buttons, things to drag, fields to type into) and to read.
class Sight {
public:
    // All that show, also those that something lies over.
    static std::vector<engine::Node*> Things();
    // Whether a finger at the middle of the node would touch it.
    static bool IsWithinReach(const engine::Node& node);
    // A number that changes with the things that show: another screen, or another tab of it.
    static size_t Fingerprint();
    // The words of a text: without colour and size marks, on one line.
    static std::string Read(const engine::Text& text);
    // The first number in words, with its thousands separators taken out.
    static float NumberIn(const std::string& words);
};
