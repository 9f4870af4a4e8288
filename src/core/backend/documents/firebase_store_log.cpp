/*
 * Uploads the player's save history as one packed field, and only when its newest saves differ
 * from those sent last. Upload sums up userData::logs in a short state text, compares that with
 * the one in the preferences, packs the history on the work queue and hands both to Send, which
 * runs on its own. Set then writes inside a transaction, provided the caller's time is later than
 * the stored one. Send keeps the state text only after Success, so a history that failed or was
 * skipped is tried again by the next Upload.
 */
#include "backend/documents/firebase_store_log.h"

#include <algorithm>

#include "app/config/config_limit.h"
#include "app/state/states.h"
#include "app/tool/compressor.h"
#include "app/tool/tool.h"
#include "backend/documents/CloudCall.h"
#include "backend/firebase.h"
#include "platform/documents/Documents.h"
#include "platform/json/Json.h"
#include "platform/preferences/Preferences.h"
#include "platform/tasks/WorkQueue.h"
#include "player/store/userData.h"

namespace orvanthal {
namespace {

using History = engine::OrderedMap<std::vector<std::string>>;

// Most victories find nothing in the history that the server hasn't got.
const char* const sentPreference = "log_sent";

// Whose history it is, and how far it reaches: each save begins with its time.
std::string stateOf(const History& history) {
    constexpr size_t timeLength = 14;
    std::string state = firebase::uid();
    for (const auto& [key, saves] : history) {
        // Only the newest save of a kind counts, and an empty kind leaves no trace. A newest save
        // of kind "a" from 20250102030405 adds " a20250102030405".
        if (!saves.empty()) state += " " + key + saves.back().substr(0, timeLength);
    }
    return state;
}

// The save of each kind that is so many saves old.
size_t bytesAt(const History& history, size_t age) {
    size_t bytes = 0;
    // The newest save is at the back, so age 0 is the last one. A kind with fewer saves adds
    // nothing.
    for (const auto& [key, saves] : history) bytes += age < saves.size() ? saves.rbegin()[age].size() : 0;
    return bytes;
}

// As many as fit: a document holds 1 MiB, and what is packed already gets no smaller.
engine::Json newestOf(const History& history) {
    constexpr size_t mostBytes = 900'000;
    // Starting at 1 keeps the newest save of each kind even if these alone pass the limit. With
    // one kind of 400,000 bytes a save, two make 800,000 and fit, a third would make 1,200,000, so
    // count stays 2.
    size_t count = 1;
    for (size_t bytes = bytesAt(history, 0); count < config_limit::LOG_LIST_MAX; ++count) {
        bytes += bytesAt(history, count);
        if (bytes > mostBytes) break;
    }
    engine::Json newest = engine::Json::object();
    for (const auto& [key, saves] : history) {
        // The min keeps this unsigned subtraction from wrapping around: with a count of 3, five
        // saves skip 2 and two saves skip 0.
        const size_t skipped = saves.size() - std::min(count, saves.size());
        newest[key] = std::vector(saves.begin() + static_cast<std::ptrdiff_t>(skipped), saves.end());
    }
    return newest;
}

}  // namespace

std::string firebase_store_log::collection_name() {
    const std::string name = CloudCall::Collection("log");
    tool::tshow("documnet name : " + name);
    return name;
}

engine::Task<> firebase_store_log::Upload() {
    tool::tshow("+++ UPDATE LOG ; " + std::to_string(userData::logs.size()));
    // Taken before the first co_await, as is the copy of the logs in pack, so both describe the
    // same history. A save added during the packing is not marked as sent.
    std::string state = stateOf(userData::logs);
    if (userData::logs.empty() || engine::Preferences::GetText(sentPreference) == state) co_return;
    // Up to 200 old saves: too much to pack between two pictures.
    const auto pack = [logs = userData::logs] { return compressor::CompressString(newestOf(logs).dump()); };
    std::string packed = co_await engine::WorkQueue::Shared().Run(pack);
    Send(std::move(packed), std::move(state)).Detach();
}

engine::Task<> firebase_store_log::Send(std::string packed, std::string state) {
    const ServerResult result = co_await Set("log", std::move(packed), states::time->getNow());
    if (result == ServerResult::Success) engine::Preferences::Set(sentPreference, state);
}

engine::Task<ServerResult> firebase_store_log::Set(std::string key, std::string value,
                                                   DateTime localDateTime) {
    tool::tshow(key + " " + std::to_string(value.size()) + " " + tool::DateTimeToStr(localDateTime));
    const auto path = CloudCall::Begin(collection_name());
    if (!path) co_return ServerResult::Fail;
    const std::string timeField = key + "_updated";
    const engine::Timestamp local = engine::Timestamp::From(localDateTime);
    const engine::Fields fields{{key, value}, {timeField, engine::Value::ServerTime()}};
    const engine::FieldNames onlyTime{timeField};  // the log itself is large
    // Each run of the body assigns this anew, so the last run decides the result.
    bool isWritten = false;
    const engine::Documents::Body body = [&](engine::DocumentTransaction& transaction) -> engine::Task<> {
        const engine::Document document = co_await transaction.Get(*path, onlyTime);
        const engine::Value* field = document.fields.Find(timeField);
        const engine::Timestamp* known = field ? field->As<engine::Timestamp>() : nullptr;
        // A time that is missing or of another type counts as none, and the log is written.
        // Otherwise the local time must be strictly later: with 12:00:05 stored, 12:00:05 is
        // skipped and 12:00:06 is written.
        isWritten = !known || local > *known;
        if (isWritten) transaction.Merge(*path, fields);
    };
    try {
        co_await engine::Documents::Transact(body);
    } catch (...) {
        CloudCall::LogFailure("트랜잭션 중 오류 발생 (Set): ");
        co_return ServerResult::Fail;
    }
    if (isWritten) co_return ServerResult::Success;
    tool::tshow(">>> 서버의 값이 더 최신이므로 업로드 생략됨: " + key);
    co_return ServerResult::SkippedDueToNewerServerData;
}

}  // namespace orvanthal
