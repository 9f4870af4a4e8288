#pragma once

namespace orvanthal {

// Presents on thirty days.
class Dialog_packageZandor {
public:
    static void Hide() {}
};

}  // namespace orvanthal
