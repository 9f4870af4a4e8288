#pragma once

#include <string_view>

namespace orvanthal {

// Two messages of the app itself.
class Dialog {
public:
    static void Show(std::string_view type);  // "disagreeGdpr" is noted in the log
    static void Show_versionUpdate();         // this app is too old to play on
};

}  // namespace orvanthal
