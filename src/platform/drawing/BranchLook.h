#pragma once

#include "platform/base/Color.h"
#include "platform/drawing/Drawable.h"

namespace engine {

// Draws nothing itself, but changes how its node and all below it are drawn (see Fade and SortingGroup).
class BranchLook : public Drawable {
public:
    void Draw(Painter& /*painter*/) final {}

protected:
    explicit BranchLook(bool sortsBranch = false) {
        isLook = true;
        isGroup = sortsBranch;
    }

    Color tint;  // multiplied with the colours of the branch

private:
    friend class SceneDrawing;
};

}  // namespace engine
