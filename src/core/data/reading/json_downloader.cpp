/*
 * Fetches the table files named in the configuration and keeps copies on the device to spare
 * downloads. For each file the host is asked for the size; if it equals the recorded one, the copy
 * is read, otherwise the file is downloaded and saved. The size is recorded after the text is in
 * hand, and not when the copy could not be saved. DownloadAsync gathers all files for the start,
 * and DownloadAgain fetches a single one afresh.
 */
#include "data/reading/json_downloader.h"

#include <charconv>

#include "app/config/config_system.h"
#include "app/tool/tool.h"
#include "app/windows/Dialog_system.h"
#include "data/reading/config_path.h"
#include "platform/base/Errors.h"
#include "platform/base/Log.h"
#include "platform/files/Files.h"
#include "platform/http/Http.h"
#include "platform/tasks/Waits.h"
#include "platform/tasks/WorkQueue.h"
#include "player/persistence/prefs.h"

namespace orvanthal {
namespace {

constexpr int attempts = 3;
constexpr int secondsWithoutProgress = 5;

std::string sizeRecord(std::string_view key) { return "last_size_json_" + std::string(key); }

// The size that the host named last time; -1 when there is none, or only a damaged one.
int64_t lastSize(std::string_view key) { return prefs::Get_data<int64_t>(sizeRecord(key)).value_or(-1); }

}  // namespace

engine::Task<std::pair<ServerResult, json_downloader::Texts>> json_downloader::DownloadAsync() {
    const engine::OrderedMap<std::string> urls = config_system::urls();
    std::vector<std::pair<std::string, engine::Task<Content>>> running;
    // The coroutine takes key and url by value, so its own copies last through its waits.
    for (const auto& [key, url] : urls) running.emplace_back(key, GetJsonContentAsync(key, url));

    Texts texts;
    bool isNeededFileEmpty = false;
    for (auto& [key, download] : running) {
        Content content = co_await download;
        // A file that could not be fetched is left out of texts, and the others are still
        // collected.
        if (!content.text) continue;
        if (content.text->empty()) {
            engine::Log::Error("the host's file '" + key + "' is empty");
            // Once set, the flag stays set. The loop goes on, so the remaining downloads are still
            // awaited and their sizes recorded.
            isNeededFileEmpty = isNeededFileEmpty || IsNeeded(key);
            continue;
        }
        texts.Set(key, std::move(*content.text));
        RecordSize(key, content.size);
    }
    // One empty needed file discards the texts of all the others: the caller gets Error with an
    // empty map.
    if (texts.empty() || isNeededFileEmpty) {
        Dialog_system::Show_error("JDE");
        co_return std::pair(ServerResult::Error, Texts());
    }
    co_return std::pair(ServerResult::Success, std::move(texts));
}

engine::Task<std::optional<std::string>> json_downloader::DownloadAgain(std::string key) {
    // With the size record gone, lastSize gives -1 and GetJsonContentAsync goes past the copy to
    // the host.
    Forget(key);
    const std::string url = config_system::urls().At(key);
    Content content = co_await GetJsonContentAsync(key, url);
    if (content.text) RecordSize(key, content.size);
    co_return std::move(content.text);
}

void json_downloader::Forget(std::string_view key) {
    const auto place = [&] { return "forgetting the copy of " + std::string(key); };
    engine::Errors::Guard(place, [&] {
        // The record goes first: without it the copy is not used, even if deleting the file then
        // fails.
        prefs::Del(sizeRecord(key));
        engine::Files::Delete(GetSaveFilePath(key));
    });
}

std::filesystem::path json_downloader::GetSaveFilePath(std::string_view key) {
    return config_path::downloadPath() / (std::string(key) + ".json");
}

engine::Task<json_downloader::Content> json_downloader::GetJsonContentAsync(std::string key,
                                                                            std::string url) {
    Content content;
    content.size = co_await GetFileSizeAsync(url);
    tool::tshow("<color=yellow>" + key + " ONLINE FILE SIZE : " + std::to_string(content.size) + "</color>");
    const int64_t cachedSize = lastSize(key);
    if (cachedSize != -1) {
        tool::tshow("<color=yellow>" + key + " CACHED FILE SIZE : " + std::to_string(cachedSize) +
                    "</color>");
    }
    // The size alone decides: with 5120 recorded, a host size of 5120 uses the copy and 5200
    // downloads. The test for -1 matters when there is no record and the host gave no size either,
    // as the two would count as equal.
    if (cachedSize != -1 && cachedSize == content.size) {
        content.text = co_await ReadCopy(key);
        // A copy that is unreadable or empty falls through to the download.
        if (content.text && !content.text->empty()) co_return content;
    }
    content.text = co_await DownloadJsonAsync(key, url);
    if (content.text && !content.text->empty()) {
        const bool isKept = co_await SaveCopy(key, *content.text);
        // RecordSize ignores -1, so the new size is not noted for a copy that was not written.
        if (!isKept) content.size = -1;
    }
    co_return content;
}

engine::Task<int64_t> json_downloader::GetFileSizeAsync(std::string url) {
    // Asks for the uncompressed form, so that the length counts the bytes of the file itself and
    // not of a packed transfer.
    const engine::Http::Headers headers{{"Accept-Encoding", "identity"}};
    engine::HttpRequest request = engine::Http::Head(url, headers);
    const bool isHere = co_await engine::Http::WaitWhileItArrives(request, secondsWithoutProgress);
    if (!isHere) co_return -1;
    const engine::HttpResponse response = co_await request;
    const std::string length = response.Header("content-length");
    int64_t size = -1;
    const auto [end, error] = std::from_chars(length.data(), length.data() + length.size(), size);
    // The whole header must be a number: "5120" gives 5120, while an empty text or "12x" gives -1.
    // The caller then downloads, since -1 matches no record.
    const bool isNumber = error == std::errc() && end == length.data() + length.size();
    co_return response.IsSuccess() && isNumber ? size : -1;
}

engine::Task<std::optional<std::string>> json_downloader::DownloadJsonAsync(std::string key,
                                                                            std::string url) {
    for (int attempt = 1; attempt <= attempts; ++attempt) {
        engine::HttpRequest request = engine::Http::Get(url);
        const bool isHere = co_await engine::Http::WaitWhileItArrives(request, secondsWithoutProgress);
        if (!isHere) {
            engine::Log::Warning("JSON download for '" + key + "' (attempt " + std::to_string(attempt) +
                                 ") aborted due to no progress for " +
                                 std::to_string(secondsWithoutProgress) + " seconds.");
        } else {
            engine::HttpResponse response = co_await request;
            // An empty body counts as a success here; the callers deal with it.
            if (response.IsSuccess()) co_return std::move(response.body);
            engine::Log::Warning("JSON download attempt " + std::to_string(attempt) + " for '" + key +
                                 "' failed: " + response.error);
        }
        // Waits between attempts but not after the last: three attempts have two pauses.
        if (attempt < attempts) co_await engine::WaitRealSeconds(1);
    }
    // The player sees an error only for a needed file, and only while the device is online.
    if (IsNeeded(key) && tool::is_online()) Dialog_system::Show_error("");
    co_return std::nullopt;
}

// A copy that can't be read would stop every start: it counts as none.
engine::Task<std::optional<std::string>> json_downloader::ReadCopy(std::string key) {
    // The lambda holds its own path, as it runs through the work queue and not in this coroutine.
    const auto read = [file = GetSaveFilePath(key)] { return engine::Files::Read(file); };
    try {
        co_return co_await engine::WorkQueue::Shared().Run(read);
    } catch (const engine::FileError& error) {
        engine::Log::Warning(std::string("the copy of the tables can't be read: ") + error.what());
        co_return std::nullopt;
    }
}

// A full disk is no reason not to play: then the file is fetched again next time.
engine::Task<bool> json_downloader::SaveCopy(std::string key, std::string text) {
    const auto save = [file = GetSaveFilePath(key), text = std::move(text)] {
        engine::Files::Write(file, text);
    };
    try {
        // Writing on the queue and awaiting it here brings a FileError back to this catch, where
        // it becomes false.
        co_await engine::WorkQueue::Shared().Run(save);
        co_return true;
    } catch (const engine::FileError& error) {
        engine::Log::Warning(std::string("the downloaded tables can't be kept: ") + error.what());
        co_return false;
    }
}

void json_downloader::RecordSize(std::string_view key, int64_t size) {
    // Leaves out -1, which stands for an unknown size or a copy that was not kept, and also 0 and
    // 1. An older record then stays in place.
    if (size >= 2) prefs::Set_data(sizeRecord(key), "long", size);
}

}  // namespace orvanthal
