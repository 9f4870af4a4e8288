#pragma once

#include <filesystem>
#include <optional>
#include <string>
#include <string_view>

#include "platform/tasks/Task.h"

namespace orvanthal {

// The files that keep the player's data on this device until the server has it: 14 digits of time, then the
// save blob. Each save key has two. The main file is replaced within the frame, so that a killed game loses
// nothing; waiting for the device would stall the picture. Its backup is written beside the frame and
// flushed: it helps when the power fails or the main file is damaged.
class SaveFiles {
public:
    struct Copy {
        std::string time;  // "yyyyMMddHHmmss"
        std::string blob;
    };

    static std::filesystem::path Folder();
    // Whether a game was ever loaded in this installation.
    static bool HasFolder();
    static std::filesystem::path Main(std::string_view key);
    static std::filesystem::path Temporary(std::string_view key);
    static std::filesystem::path Backup(std::string_view key);
    // Which copies on the server the player's saves build on (see KnownCopies).
    static std::filesystem::path Known(std::string_view owner);

    // Throws engine::FileError when there is no room; the former file is then still there.
    static void Write(const std::string& key, const Copy& copy);
    // The newest copy that can be read as a whole. A damaged main file is moved aside; throws when its backup
    // is no better.
    static std::optional<Copy> Read(std::string_view key);
    static bool Delete(const std::string& key);  // whether there was a main file

    // For a change of player: the main file waits under its owner's name until that one is back.
    static void SetAside(const std::string& key, std::string_view owner);
    static void BringBack(const std::string& key, std::string_view owner);

private:
    static engine::Task<> KeepBackup(std::string key);
};

}  // namespace orvanthal
