#pragma once

namespace orvanthal {

// What there is to know and to do about a magic stone.
class Dialog_magicstoneDetail {
public:
    static void Hide() {}
};

}  // namespace orvanthal
