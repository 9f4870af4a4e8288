#pragma once

#include "platform/drawing/Picture.h"

namespace engine {

// Stands in for a picture that isn't there or can't be read: a magenta square that nobody overlooks.
class MissingPicture final : public Picture {
public:
    explicit MissingPicture(std::string name) : name(std::move(name)) {}

    const std::string& Name() const override { return name; }
    Vec2 Size() const override { return {64, 64}; }
    engine::Borders Borders() const override { return {}; }
    const TexturePages::Patch& Pixels(float pixelsPerUnit) const override;

private:
    std::string name;
    mutable TexturePages::Patch patch;
    mutable int generation = -1;
};

}  // namespace engine
