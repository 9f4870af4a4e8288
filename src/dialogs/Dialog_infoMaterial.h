#pragma once

namespace orvanthal {

// What a material is for.
class Dialog_infoMaterial {
public:
    static void Hide() {}
};

}  // namespace orvanthal
