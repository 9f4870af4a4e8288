#pragma once

#include "platform/drawing/Picture.h"

namespace engine {

// Stands in for a picture that isn't there or can't be read: a magenta square that nobody overlooks.
class MissingPicture final : public Picture {
public:
    explicit MissingPicture(std::string name) : Picture(std::move(name), {64, 64}) {}

    const TexturePages::Patch& Pixels(float pixelsPerUnit) const override;

private:
    mutable TexturePages::Patch patch;
    mutable int generation = -1;
};

}  // namespace engine
