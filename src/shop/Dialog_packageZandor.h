#pragma once

namespace orvanthal {

// Presents on thirty days.
class Dialog_packageZandor {
public:
    static void Hide() {}
    static void Check_new() {}  // the mark on the lobby's button
};

}  // namespace orvanthal
