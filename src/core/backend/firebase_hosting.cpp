/*
 * Downloads a set of text files and collects them by key. DownloadText makes one download() task
 * for each address, which repeats downloadOnce() until the host answers or the attempts run out.
 * An empty HostReply means that no answer came, and only that is tried again; a refusal is an
 * answer and is judged in DownloadText. One failed file makes the whole result Fail, but the other
 * texts are still returned.
 */
#include "backend/firebase_hosting.h"

#include <optional>
#include <vector>

#include "app/tool/tool.h"
#include "platform/base/Log.h"
#include "platform/http/Http.h"
#include "platform/tasks/Waits.h"

namespace orvanthal {
namespace {

using engine::Log;
using HostReply = std::optional<engine::HttpResponse>;  // nothing: the host could not be heard

constexpr int downloadAttempts = 3;

engine::Task<HostReply> downloadOnce(std::string key, std::string address, int timeoutSec) {
    engine::HttpRequest request = engine::Http::Get(address);
    const engine::Http::Progress showProgress = [key](size_t bytes) {
        tool::tshow("[Download] " + key + " : " + std::to_string(bytes / 1024) + " KB");
    };
    const bool isHere = co_await engine::Http::WaitWhileItArrives(request, timeoutSec, showProgress);
    if (!isHere) {
        Log::Error("[Download Manual Timeout] " + key);
        co_return std::nullopt;
    }
    engine::HttpResponse response = co_await request;
    if (response.outcome == engine::HttpResponse::Outcome::ConnectionError) co_return std::nullopt;
    co_return response;
}

// Takes its strings by value: the task is kept in a list and awaited later, so it must not depend
// on the caller's copies.
engine::Task<HostReply> download(std::string key, std::string address, int timeoutSec) {
    for (int attempt = 1; attempt <= downloadAttempts; ++attempt) {
        HostReply reply = co_await downloadOnce(key, address, timeoutSec);
        if (reply) {
            tool::tshow("[Download Complete] " + key);
            co_return reply;
        }
        if (attempt == downloadAttempts) break;
        Log::Warning("[Download Retry] " + key + " (" + tool::StrN(attempt) + "/" +
                     tool::StrN(downloadAttempts) + ")");
        // Waits 1 second after the first attempt and 2 after the second; the break above spares
        // the wait after the last.
        co_await engine::WaitRealSeconds(static_cast<float>(attempt));
    }
    Log::Error("[Download Failed] " + key);
    co_return std::nullopt;
}

}  // namespace

engine::Task<firebase_hosting::Answer> firebase_hosting::DownloadText(ByKey urls, int timeoutSec) {
    std::vector<engine::Task<HostReply>> downloads;
    for (const auto& [key, address] : urls) downloads.push_back(download(key, address, timeoutSec));
    Answer answer;
    auto next = downloads.begin();
    for (const auto& [key, address] : urls) {
        // Both loops walk urls in the same order, which keeps each task in step with its key.
        engine::Task<HostReply> running = std::move(*next++);
        const HostReply reply = co_await running;
        if (reply && reply->IsSuccess()) {
            answer.texts.Set(key, reply->body);
            continue;
        }
        Log::Error("Failed to download from " + address + " (Key: " + key + ")" +
                   (reply ? ": " + reply->error : " after multiple retries."));
        answer.result = ServerResult::Fail;
    }
    co_return answer;
}

}  // namespace orvanthal
