#pragma once

namespace orvanthal {

// What is sold for money.
class iap {
public:
    static void Pre() {}
};

}  // namespace orvanthal
