#pragma once

#include <string>

#include "platform/animation/Animation.h"

namespace pugi {
class xml_node;
}

namespace engine {

class Attributes;

// Reads an animation file; what is wrong with it is logged once, with its name.
class AnimationReader {
public:
    explicit AnimationReader(std::string file) : file(std::move(file)) {}
    Animation Read();

private:
    void ReadState(const pugi::xml_node& element);
    void ReadTrack(const pugi::xml_node& element, Animation::State& state);
    std::vector<Animation::Key> ReadKeys(const Attributes& attributes, Animation::Kind kind) const;
    size_t IndexOf(const std::string& node);
    void CheckNames() const;

    std::string file;
    Animation animation;
};

}  // namespace engine
