#pragma once

namespace orvanthal {

// Asks players who have come some way for a review in the store. Nothing is shown yet: the place for it is
// kept at the level where it belongs.
class review {
public:
    static void Show() {}
    static void Process();  // hands over to the store, and never asks again, whatever comes of it
};

}  // namespace orvanthal
