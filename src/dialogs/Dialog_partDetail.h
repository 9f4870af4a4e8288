#pragma once

namespace orvanthal {

// What there is to know and to do about a part.
class Dialog_partDetail {
public:
    static void Hide() {}
};

}  // namespace orvanthal
