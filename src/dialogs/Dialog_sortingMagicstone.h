#pragma once

namespace orvanthal {

// Which magic stones the life stone shows.
class Dialog_sortingMagicstone {
public:
    static void Hide() {}
};

}  // namespace orvanthal
