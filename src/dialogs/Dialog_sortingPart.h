#pragma once

namespace orvanthal {

// Which parts the base camp shows.
class Dialog_sortingPart {
public:
    static void Hide() {}
};

}  // namespace orvanthal
