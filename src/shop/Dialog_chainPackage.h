#pragma once

namespace orvanthal {

// A row of offers, one after the other.
class Dialog_chainPackage {
public:
    static void Hide() {}
};

}  // namespace orvanthal
