#pragma once

#include "platform/drawing/Drawable.h"

namespace engine {

// Stands on a node that had to be made because code asked for it and its template lacks it. It draws
// as a magenta square, so that nobody overlooks the fault.
class MissingMark final : public Drawable {
public:
    void Draw(Painter& painter) override;
};

}  // namespace engine
