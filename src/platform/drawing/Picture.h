#pragma once

#include <memory>
#include <string>
#include <string_view>

#include "platform/base/Vec2.h"
#include "platform/drawing/TexturePages.h"
#include "platform/resources/Asker.h"

namespace engine {

// How much of a picture's edges keep their size when it is stretched, in its own units.
struct Borders {
    float left = 0;
    float top = 0;
    float right = 0;
    float bottom = 0;
};

// A drawing of the packed resources, read and drawn to pixels when it is first needed.
class Picture {
public:
    static constexpr float worldUnit = 0.01f;  // what one of its units measures in the world

    virtual ~Picture() = default;
    const std::string& Name() const { return name; }
    Vec2 Size() const { return size; }  // natural size in screen or world units
    const engine::Borders& Borders() const { return borders; }
    bool HasBorders() const {
        return borders.left > 0 || borders.top > 0 || borders.right > 0 || borders.bottom > 0;
    }
    // The drawing as pixels, about so many for each of its units. In the first frames after a picture was
    // needed it may be coarse, or nothing yet.
    virtual const TexturePages::Patch& Pixels(float pixelsPerUnit) const = 0;

protected:
    explicit Picture(std::string name, Vec2 size = {}) : size(size), name(std::move(name)) {}

    Vec2 size;
    engine::Borders borders;

private:
    std::string name;
};

using PictureRef = std::shared_ptr<const Picture>;

// All pictures by name ("new/icon/unit/0").
class Pictures {
public:
    // A missing picture is logged once and gives a visible stand-in, never nothing.
    static PictureRef Get(std::string_view name, const Asker& asker = std::source_location::current());
    static bool Has(std::string_view name);
    // Gives back the memory of all pictures that nothing in the scene or in a template shows. They are read
    // and drawn again when they are needed.
    static void ForgetUnused();
};

}  // namespace engine
