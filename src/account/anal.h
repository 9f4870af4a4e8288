#pragma once

namespace orvanthal {

// Tells the studio how far players come.
class anal {
public:
    static void Init() {}
    static void Track_start_plugin() {}
    static void Track_end_plugin() {}
    static void Track_start_loadJson() {}
    static void Track_end_loadJson() {}
    static void Track_start_title() {}
    static void Track_start_loadUserData() {}
    static void Track_end_loadUserData() {}
};

}  // namespace orvanthal
