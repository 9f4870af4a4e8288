/*
 * Writes a player's save, in its two halves "process" and "items", to the live or test server. For
 * a repair, SaveFixDataFile stores a log as a text file, SetFixDataSource reads it and keeps one
 * chosen save of each half in static fields, and FixData writes these; the calls need that order.
 * CopyData skips the file and takes both halves from another save on a server. Both ways end in
 * writeSaves, which returns a readable line for each half.
 */
#include "console/command_copy.h"

#include <algorithm>
#include <filesystem>
#include <map>
#include <sstream>
#include <stdexcept>
#include <vector>

#include "app/tool/tool.h"
#include "backend/documents/CloudCall.h"
#include "console/documents/command_firebase_gameData.h"
#include "platform/base/Log.h"
#include "platform/files/Files.h"
#include "platform/resources/Resources.h"
#include "platform/time/WorldTime.h"

namespace orvanthal {
namespace {

using Sections = std::map<std::string, std::vector<command_copy::FixDataLog>>;

struct FixDataFile {
    std::string player;  // empty: an operator wrote the file for whomever they like
    Sections sections;
};

std::filesystem::path fixDataFile() { return engine::Resources::Folder() / command_copy::fix_data_file_path; }

// Without blanks at its ends, and without the mark that some editors put before the first letter.
std::string_view bareLine(std::string_view line) {
    constexpr std::string_view blanks = " \t\r\n";
    constexpr std::string_view byteOrderMark = "\xEF\xBB\xBF";
    // For a line of blanks only, find_last_not_of gives npos, and npos + 1 wraps round to 0, which
    // leaves an empty view. The min on the next line keeps remove_prefix within that empty view.
    line = line.substr(0, line.find_last_not_of(blanks) + 1);
    line.remove_prefix(std::min(line.find_first_not_of(blanks), line.size()));
    while (line.starts_with(byteOrderMark)) line.remove_prefix(byteOrderMark.size());
    return line;
}

// Throws std::invalid_argument with the first line that is wrong.
FixDataFile readFile(const std::string& content) {
    FixDataFile file;
    std::string section;
    std::istringstream lines(content);
    int number = 0;
    try {
        // The number goes up before each read, so inside the loop it is the line at hand, counted
        // from 1, and the message below can name it.
        for (std::string whole; ++number, std::getline(lines, whole);) {
            const std::string_view line = bareLine(whole);
            // A heading holds until the next one. If it comes twice, the later saves join the
            // earlier ones in the same list.
            if (line == "process" || line == "items") {
                section = line;
            } else if (line.starts_with(command_copy::player_mark)) {
                // "player abc" gives "abc", and the last such line counts. The bare word "player"
                // doesn't match, since the mark ends in a blank that bareLine has cut off; it is
                // then read as a save and refused.
                file.player = line.substr(command_copy::player_mark.size());
            } else if (!line.empty()) {
                if (section.empty()) throw std::invalid_argument("section is missing.");
                file.sections[section].push_back(command_copy::FixDataLog::Read(line));
            }
        }
    } catch (const std::invalid_argument& fault) {
        throw std::invalid_argument("invalid fix data file (line " + tool::StrN(number) +
                                    ") : " + fault.what());
    }
    return file;
}

// Number 1 is the newest save. A section that the file lacks is created empty by the lookup, so
// every number is refused with "between 1 and 0".
std::string chooseSave(Sections& sections, const std::string& section, int number) {
    auto& saves = sections[section];
    if (number < 1 || number > std::ssize(saves)) {
        throw std::invalid_argument("num_" + section + " must be between 1 and " +
                                    tool::StrN(std::ssize(saves)) + ".");
    }
    // Newest first; saves of the same time keep their order in the file, so a number means the
    // same save at each reading.
    std::ranges::stable_sort(saves, std::greater{}, &command_copy::FixDataLog::time);
    return saves[static_cast<size_t>(number - 1)].data;
}

engine::Task<std::string> writeSave(std::string serverType, std::string uid, std::string key,
                                    std::string save) {
    // An empty half is reported and passed over, so it can't replace what the server holds.
    if (save.empty()) co_return key + " : nothing to write\n";
    // The save gets the present time, not its own old one: Set can refuse a save when the server's
    // is newer. Floored to the precision that DateTime has.
    const DateTime now = std::chrono::floor<DateTime::duration>(engine::WorldTime::Now());
    const ServerResult result = co_await command_firebase_gameData::Set(uid, key, save, now, serverType);
    std::string line = key + " : " + NameOf(result);
    if (result == ServerResult::SkippedDueToNewerServerData)
        line += " (not written: is this device's clock behind?)";
    engine::Log::Info(line);
    // The log gets the plain line; only the returned one is coloured, and only when the write
    // didn't succeed.
    co_return (result == ServerResult::Success ? line : tool::Set_red(line)) + "\n";
}

engine::Task<std::string> writeSaves(std::string serverType, std::string uid, std::string process,
                                     std::string items) {
    // Checked before the first write, so a mistyped server name changes nothing.
    if (serverType != "live" && serverType != "test") co_return "nothing was written: no such server";
    const std::string first = co_await writeSave(serverType, uid, "process", process);
    // Written whatever became of the first half; the two lines tell the outcomes apart.
    const std::string second = co_await writeSave(serverType, uid, "items", items);
    co_return first + second;
}

}  // namespace

command_copy::FixDataLog command_copy::FixDataLog::Read(std::string_view line) {
    const size_t place = line.find(fix_data_separator);
    // Position 0 means that no time stands before the separator, which is as wrong as no separator
    // at all.
    if (place == 0 || place == std::string_view::npos) throw std::invalid_argument("separator is missing.");
    try {
        // The separator stays with the save: "T|||||S" gives the time T and the data "|||||S".
        return {tool::StrTimeToDateTime(line.substr(0, place)), std::string(line.substr(place))};
    } catch (const std::invalid_argument&) {
        throw std::invalid_argument("invalid time.");
    }
}

bool command_copy::SaveFixDataFile(const std::string& data, std::string& error) {
    // The error text is also the verdict: empty means success. Data of blanks only is refused
    // here, so the former file isn't overwritten.
    error = bareLine(data).empty() ? "log data is empty." : "";
    try {
        if (error.empty()) engine::Files::Write(fixDataFile(), data);
    } catch (const std::exception& failure) {
        error = failure.what();
    }
    return error.empty();
}

bool command_copy::SetFixDataSource(int num_process, int num_items, std::string& error) {
    error.clear();
    try {
        const std::optional<std::string> content = engine::Files::Read(fixDataFile());
        if (!content) throw std::invalid_argument("fix data file not found : " + fixDataFile().string());
        FixDataFile file = readFile(*content);
        // Held in a local until the items are chosen too. If either number is out of range, the
        // exception comes before any field is assigned, and the earlier choice stays whole.
        std::string process = chooseSave(file.sections, "process", num_process);
        fix_source_items = chooseSave(file.sections, "items", num_items);
        fix_source_process = std::move(process);
        fix_source_player = file.player;
    } catch (const std::invalid_argument& fault) {
        error = fault.what();
    } catch (const engine::FileError& failure) {
        error = std::string("failed to read fix data file : ") + failure.what();
    }
    return error.empty();
}

engine::Task<std::string> command_copy::FixData(std::string serverType, std::string uid_target) {
    // Saves chosen from the file of player A are refused for target B. A file without a player
    // line leaves the name empty and fits any target.
    if (!fix_source_player.empty() && uid_target != fix_source_player) {
        co_return tool::Set_red("nothing was written : these are the saves of " + fix_source_player +
                                ". Read the log of this player first.");
    }
    // Before any choice was made both sources are empty, and the answer is two lines of "nothing
    // to write".
    co_return co_await writeSaves(serverType, uid_target, fix_source_process, fix_source_items);
}

engine::Task<std::string> command_copy::CopyData(std::string serverType_from, std::string uid_from,
                                                 std::string serverType_to, std::string uid_to) {
    auto source = co_await firebase_store_gameData::LoadAllFrom(
        engine::Path(CloudCall::Collection("gamedata", serverType_from), uid_from));
    if (source.result != ServerResult::Success)
        co_return tool::Set_red("nothing was copied : " + source.message);
    // Decks name items: one half of a save doesn't fit another player's other half.
    if (!source.copies.Contains("process") || !source.copies.Contains("items"))
        co_return tool::Set_red("nothing was copied : only half of that save is on the server");
    // Goes straight from the loaded copies, so a repair chosen earlier with SetFixDataSource is
    // still there afterwards.
    co_return co_await writeSaves(serverType_to, uid_to, source.copies["process"].value,
                                  source.copies["items"].value);
}

}  // namespace orvanthal
