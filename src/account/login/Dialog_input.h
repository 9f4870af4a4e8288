#pragma once

namespace orvanthal {

// The window in which the player types a code.
class Dialog_input {
public:
    static inline bool isShow = false;
};

}  // namespace orvanthal
