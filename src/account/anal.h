#pragma once

#include <string>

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
    static void Track_resource(const std::string& /*type*/, const std::string& /*resource_key*/,
                               int /*amount*/, const std::string& /*from*/) {}
};

}  // namespace orvanthal
