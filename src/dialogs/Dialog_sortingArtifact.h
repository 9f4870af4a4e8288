#pragma once

namespace orvanthal {

// Which artifacts the base camp shows.
class Dialog_sortingArtifact {
public:
    static void Hide() {}
};

}  // namespace orvanthal
