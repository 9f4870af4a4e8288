#pragma once

#include <optional>
#include <string>
#include <string_view>

#include "app/tool/DateTime.h"
#include "platform/tasks/Task.h"

namespace orvanthal {

// Repairs a save by putting an earlier one back. command_log writes a player's history into a text file,
// which an operator may edit: the line "player UID", then the lines "process" and "items", each followed by
// its saves. One of each is chosen from there, and then written to that player and no other.
class command_copy {
public:
    static constexpr const char* fix_data_file_path = "_script/___manager/command_copy_data.txt";
    static constexpr std::string_view fix_data_separator = "|||||";
    static constexpr std::string_view player_mark = "player ";

    // A line of the file: "yyyyMMddHHmmss", then the save, which begins with the separator.
    struct FixDataLog {
        static FixDataLog Read(std::string_view line);  // throws std::invalid_argument with what is wrong

        DateTime time;
        std::string data;
    };

    static bool SaveFixDataFile(const std::string& data, std::string& error);
    // 1 is the newest. Both are chosen, or the earlier choice stays.
    static bool SetFixDataSource(int num_process, int num_items, std::string& error);
    // Both tell how each write ended, a line for each. `serverType` is "live" or "test".
    static engine::Task<std::string> FixData(std::string serverType, std::string uid_target);
    static engine::Task<std::string> CopyData(std::string serverType_from, std::string uid_from,
                                              std::string serverType_to, std::string uid_to);

    static inline std::string fix_source_process;
    static inline std::string fix_source_items;
    static inline std::string fix_source_player;  // whose they are; empty when the file doesn't say
};

}  // namespace orvanthal
