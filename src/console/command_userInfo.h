#pragma once

#include <optional>
#include <string>

#include "app/tool/DateTime.h"
#include "console/documents/command_firebase_resource_code.h"
#include "platform/base/OrderedMap.h"
#include "platform/tasks/Task.h"

namespace orvanthal {

// All that the console can learn about one player, as a text with colour marks.
class command_userInfo {
public:
    struct AuthDates {
        std::optional<DateTime> join;
        std::optional<DateTime> lastSignIn;
    };

    // The server decides whose nickname is read; the save is always the live one. Throws for a damaged save.
    static engine::Task<std::string> ShowInfo(std::string serverType, std::string target_userId);

    static engine::Task<AuthDates> Get_authDates(std::string target_userId);
    // "2026-01-06T08:49:37+09:00" or "Tue, 06 Jan 2026 08:49:37 GMT"; UTC where it names no zone.
    static std::optional<DateTime> Parse_authDateUtc(const std::string& value);

    // The blocks of the report, from what command_firebase_gameData holds (command_userInfo_blocks.cpp).
    static std::string Get_playerStats(const std::string& nickname, const std::string& country);
    static std::string Get_decks();
    static std::string Get_enhance();
    static std::string Get_items();
    static std::string Get_resources(const engine::OrderedMap<int>& amountsByCode);
    static std::string Get_resource_key(const std::string& code) {
        return command_firebase_resource_code::Get_resource_key(code);
    }
};

}  // namespace orvanthal
