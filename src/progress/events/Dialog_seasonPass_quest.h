#pragma once

namespace orvanthal {

// The daily missions of the season pass.
class Dialog_seasonPass_quest {
public:
    static inline bool isShow = false;
};

}  // namespace orvanthal
