#pragma once

#include <filesystem>
#include <map>

#include "platform/drawing/Picture.h"
#include "platform/tasks/Task.h"

namespace engine {

// A picture read from an SVG or PNG file. An SVG is drawn to pixels at the sizes in which it is needed; while
// that takes longer than a frame may last, a coarse one stands in. One whose first element says
// data-edgeless="true" (a glow, a plain colour) looks the same from one size, however far it is stretched.
class DrawnPicture final : public Picture, public std::enable_shared_from_this<DrawnPicture> {
public:
    // Throws with the reason when the file can't be used.
    DrawnPicture(std::string name, std::filesystem::path file);

    const TexturePages::Patch& Pixels(float pixelsPerUnit) const override;

private:
    void ReadHead();
    TexturePages::Patch Make(int step) const;
    const TexturePages::Patch& StandIn() const;
    Task<> MakeLater(int step) const;

    std::filesystem::path file;
    bool isVector;
    bool isEdgeless = false;
    // By step of resolution; without a texture while it is being made.
    mutable std::map<int, TexturePages::Patch> patches;
    mutable int generation = -1;
    // What was asked for last, and the scales for which it is right: nearly always the same again.
    mutable float coarsest = 0;
    mutable float finest = 0;
    mutable const TexturePages::Patch* lastPatch = nullptr;
};

}  // namespace engine
