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
// from the copy on the device.
class json_downloader {
public:
    using Files = engine::OrderedMap<std::string>;  // text by key: "language", "data", "notice"

    // All files at once. Those that can't be had are missing in the result, and the player has been told.
    static engine::Task<std::pair<ServerResult, Files>> DownloadAsync();
    // Forgets the copy of a file that turned out to be unusable, so that it is fetched anew.
    static void Forget(std::string_view key);

    static std::filesystem::path GetSaveFilePath(std::string_view key);

private:
    struct Content {
        std::string key;
        std::optional<std::string> text;
        int64_t size = -1;  // as the host says; -1 when it doesn't
    };

    static engine::Task<Content> GetJsonContentAsync(std::string key, std::string url);
    static engine::Task<int64_t> GetFileSizeAsync(std::string url);
    static engine::Task<std::optional<std::string>> DownloadJsonAsync(std::string key, std::string url);
};

}  // namespace orvanthal
