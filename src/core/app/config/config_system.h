#pragma once

#include <string>
#include <string_view>
#include <variant>

#include "platform/base/OrderedMap.h"

namespace orvanthal {

// What kind of build this is: live or test, with or without log and developer console. The flags come from
// the packed text "configs_sys"; without it every flag has its default.
class config_system {
public:
    static constexpr int version_sheet = 7560;  // of the data tables
    static constexpr float version_prefs = 0.001f;
    static inline engine::OrderedMap<std::variant<bool, std::string>> data;

    // Reads the flags, once at the start. An unreadable flag file is an error.
    static void Pre();
    static void Log_info();

    static bool isLive();
    static bool isLog();
    static bool isCheat();
    static bool isInvincible();
    static bool isOnlineSheet();
    static std::string market();

    // The addresses of the three table files by their keys: "language", "data", "notice".
    static engine::OrderedMap<std::string> urls();
};

}  // namespace orvanthal
