#pragma once

namespace orvanthal {

// A floor calls only itself and what is below it. What it needs of a higher one is handed down here, when the
// game starts.
class Connections {
public:
    static void Make();
};

}  // namespace orvanthal
