#pragma once

#include <cstdint>
#include <filesystem>
#include <optional>
#include <string>
#include <string_view>
#include <utility>

#include "backend/ServerResult.h"
#include "platform/base/OrderedMap.h"
#include "platform/tasks/Task.h"

namespace orvanthal {

// Fetches the table files at every start. A file whose size on the host is the same as last time is read
// from its copy on the device.
class json_downloader {
public:
    using Texts = engine::OrderedMap<std::string>;  // by file: "language", "data", "notice"

    // All files at once. What can't be had is missing in the result, and the player has been told; only the
    // notices may be missing without a word.
    static engine::Task<std::pair<ServerResult, Texts>> DownloadAsync();
    // For a file that turned out to be broken: drops its copy and fetches it from the host.
    static engine::Task<std::optional<std::string>> DownloadAgain(std::string key);
    static void Forget(std::string_view key);  // the next start fetches the file anew

    // The game can be played without the notice board's news.
    static bool IsNeeded(std::string_view key) { return key != "notice"; }
    static std::filesystem::path GetSaveFilePath(std::string_view key);

private:
    struct Content {
        std::optional<std::string> text;
        int64_t size = -1;  // as the host says; -1 when it doesn't, or when the copy could not be kept
    };

    static engine::Task<Content> GetJsonContentAsync(std::string key, std::string url);
    static engine::Task<int64_t> GetFileSizeAsync(std::string url);
    static engine::Task<std::optional<std::string>> DownloadJsonAsync(std::string key, std::string url);
    static engine::Task<std::optional<std::string>> ReadCopy(std::string key);
    static engine::Task<bool> SaveCopy(std::string key, std::string text);
    static void RecordSize(std::string_view key, int64_t size);
};

}  // namespace orvanthal
