#pragma once

#include <string>
#include <string_view>

#include "platform/audio/SoundBuffer.h"

namespace engine {

// Renders the sound recipes below assets/sounds: an effect is a <sound>, a track a <music>. Whatever is wrong
// with a file is logged with its name and leaves out only that part. Takes a while; may run on any thread.
class Recipe {
public:
    // The file of a sound; empty when there is none. "hit_dull_3" may come from the recipe "hit_dull", which
    // then has 3 as its variation.
    static std::string FileOf(std::string_view name);
    static SoundBuffer Render(std::string_view name);
};

}  // namespace engine
