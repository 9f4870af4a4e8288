#pragma once

namespace orvanthal {

// Which towers the base camp shows.
class Dialog_sortingTower {
public:
    static void Hide() {}
};

}  // namespace orvanthal
