/*
 * Turns a player's compressed save history into a text file: a marked line with the UID, then a
 * "process" and an "items" section, each a name line followed by one save per line. Show fetches,
 * decompresses and parses the history, and addSection checks it entry by entry. Only when both
 * sections pass does keepHistory touch the clipboard and the file, so a refusal leaves both as
 * they were.
 */
#include "console/command_log.h"

#include <stdexcept>

#include "app/tool/tool.h"
#include "console/command_copy.h"
#include "console/documents/command_firebase_log.h"
#include "platform/device/Device.h"
#include "platform/json/Json.h"

namespace orvanthal {
namespace {

// Adds a section to the file and to the list of times. Returns why it is refused, or nothing.
std::string addSection(const std::string& name, const engine::Json& saves, std::string& file,
                       std::string& times) {
    file += name + "\n";
    times += name + "\n";
    bool hasAny = false;
    for (const engine::Json& save : saves) {
        const std::string entry = save.is_null() ? "" : save.get<std::string>();
        // Null and blank entries are passed over, not refused; they add no line to either text.
        if (entry.find_first_not_of(" \t\r\n") == std::string::npos) continue;
        // The player's device wrote it: a line break would make lines of its own in the file.
        if (entry.find('\n') != std::string::npos) return "invalid " + name + " log.";
        try {
            // Reading the entry is also its check: one that Read rejects ends the section before
            // it gets into the file text.
            times += tool::DateTimeToStr(command_copy::FixDataLog::Read(entry).time) + "\n";
        } catch (const std::invalid_argument&) {
            return "invalid " + name + " log.";
        }
        file += entry + "\n";
        hasAny = true;
    }
    return hasAny ? "" : name + " log is empty.";
}

std::string keepHistory(const std::string& uid, const engine::Json& history) {
    if (!history.contains("process") || !history.contains("items")) return "";
    std::string file = std::string(command_copy::player_mark) + uid + "\n";
    std::string times;
    for (const char* name : {"process", "items"}) {
        const std::string refusal = addSection(name, history[name], file, times);
        if (!refusal.empty()) return refusal + " command_copy_data.txt was not changed.";
    }
    // The clipboard is filled before the file is written, so the text is at hand even when saving
    // fails.
    engine::Device::SetClipboard(file);
    std::string error;
    const bool isSaved = command_copy::SaveFixDataFile(file, error);
    return (isSaved ? "command_copy_data.txt updated." : "command_copy_data.txt update failed : " + error) +
           "\n\n" + times;
}

}  // namespace

engine::Task<std::string> command_log::Show(std::string serverType, std::string uid) {
    const TextField log = co_await command_firebase_log::Get(serverType, uid);
    if (log.text.empty()) co_return "";
    try {
        // Text that can't be decompressed or parsed ends as an empty answer. The fetch above
        // stands outside the try block, so its exceptions reach the caller.
        co_return keepHistory(uid, engine::ReadJson(DecompressString(log.text)));
    } catch (const std::exception&) {
        co_return "";
    }
}

}  // namespace orvanthal
