#pragma once

#include <filesystem>
#include <optional>
#include <stdexcept>
#include <string>
#include <string_view>

namespace engine {

// A file that could not be read or written; the message names it and the reason ("No space left on device").
struct FileError : std::runtime_error {
    using std::runtime_error::runtime_error;
};

// The player's files, in the data folder that the platform gives the game. A file is always replaced
// whole: a killed process or a full disk leaves the old one as it was. Blocks; slow devices want a worker.
class Files {
public:
    static std::filesystem::path DataFolder();
    static void SetDataFolder(std::filesystem::path folder);  // tests and scripts use one of their own
    // Two games would overwrite each other's saves. Keeps others out until this process is gone, however it
    // ends; false when another one is there.
    static bool HoldDataFolder();
    // Should somebody have deleted the held folder: makes it again, with what Remember was told. False when
    // it is there as ever; throws when it can't be made.
    static bool MendDataFolder();
    // A small file of that folder without which nobody would get back at their game.
    static void Remember(const std::filesystem::path& file, std::string_view content);
    static void Forget(const std::filesystem::path& file);

    static std::optional<std::string> Read(const std::filesystem::path& file);  // nothing: no such file
    static void Write(const std::filesystem::path& file, std::string_view content);
    // The same by way of a temporary file of your choice, and without waiting for the device: a killed
    // process loses nothing, but a power cut may leave half a file. For what is written within a frame.
    static void WriteAtOnce(const std::filesystem::path& file, const std::filesystem::path& temporary,
                            std::string_view content);
    static void Delete(const std::filesystem::path& file);  // a missing file is fine
    // Moves a file that can't be used out of the way, so that it can be looked at later. Returns its new
    // place.
    static std::filesystem::path SetAside(const std::filesystem::path& file);
};

}  // namespace engine
