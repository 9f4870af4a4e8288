#pragma once

#include <string>

#include "platform/base/OrderedMap.h"

namespace orvanthal {

// What a computer keeps about its display: how large it is, and the resolution that the game uses. Phones
// have no use for it: nothing in the game loads it.
class Setting_v {
public:
    static void OnInit() {}
    static void OnLoad();
    static void OnSave();
    static void MekeDefault_strings() { Make_resolution(); }
    static void Make_resolution();  // the largest usual one that the screen holds

    static std::string resType() { return strings["resType"]; }  // a width: "1920"
    static bool isDemoClear() { return bools["isDemoClear"]; }

    static constexpr const char* KEY_FULLSCREEN = "setting_fullScreen";
    static inline engine::OrderedMap<bool> bools;
    static inline engine::OrderedMap<std::string> strings;
    static inline float maxWidth = 0;
    static inline float maxHeight = 0;
};

}  // namespace orvanthal
