/*
 * Keeps the player's saves in one document per user, where each key has a second field with the
 * time of its save. Set and SetAll run in a transaction that reads the document first and writes a
 * key only when the local time is later than the server's. Load and LoadAll read the same document
 * and return each text with its time. Every public call except collection_name goes through
 * beginCall, which finds the document, and reports failures in its answer instead of throwing
 * them.
 */
#include "backend/firebase_store_gameData.h"

#include <stdexcept>

#include "app/config_system.h"
#include "app/tool.h"
#include "platform/auth/Auth.h"
#include "platform/base/Errors.h"
#include "platform/base/Log.h"
#include "platform/documents/Documents.h"
#include "player/store/userData.h"

namespace orvanthal {
namespace {

using engine::Document;
using engine::DocumentTransaction;
using engine::Fields;
using engine::Timestamp;

// No save key may end in this: LoadAll would take it for a time field and leave it out.
constexpr std::string_view timeSuffix = "_updated";

Timestamp toStamp(DateTime moment) {
    // Rounds down, not towards zero, so the rest is never negative, even before 1970: -0.25 s
    // becomes -1 s and 750,000,000 ns.
    const auto seconds = std::chrono::floor<std::chrono::seconds>(moment);
    const std::chrono::nanoseconds rest = moment - seconds;
    return {seconds.time_since_epoch().count(), static_cast<int32_t>(rest.count())};
}

// Drops what is below a millisecond: 123,456,789 ns become 123 ms. A time that came from the
// server is therefore never later than its stamp there, and sending the copy back with that time
// is skipped.
DateTime toDateTime(Timestamp stamp) {
    return DateTime(std::chrono::seconds(stamp.seconds)) +
           std::chrono::milliseconds(stamp.nanoseconds / 1'000'000);
}

std::string timeField(std::string_view key) { return std::string(key) + std::string(timeSuffix); }

// When the server's copy of a key was saved; the earliest time when nobody knows.
Timestamp serverStamp(const Document& document, std::string_view key) {
    const engine::Value* field = document.fields.Find(timeField(key));
    // A field of another type counts as missing, so the key's next save with a later time replaces
    // it.
    const Timestamp* stamp = field ? field->As<Timestamp>() : nullptr;
    return stamp ? *stamp : toStamp(earliestDateTime);
}

std::optional<std::string> textOf(const Document& document, std::string_view key) {
    const engine::Value* field = document.fields.Find(key);
    const std::string* text = field ? field->As<std::string>() : nullptr;
    return text ? std::optional(*text) : std::nullopt;
}

// Looks for the marker alone and doesn't try to unpack the text.
bool isCompressed(const std::string& value) { return value.find("||||") != std::string::npos; }

void reportUncompressed(const std::string& value) {
    // Logs and lets the value through; SetAll, in contrast, refuses such a value.
    if (!isCompressed(value)) engine::Log::Error("NOT COMPRESSED STRING : " + value);
}

// The signed-in player's document; nothing when nobody is signed in. Each call to the server is counted.
std::optional<engine::DocumentPath> beginCall() {
    const auto& user = engine::Auth::CurrentUser();
    if (!user) return {};
    // Counted before the call is made, so calls that fail later count as well. A SetAll counts
    // once, however many keys it has.
    userData::Set_count_call_firestore(userData::count_call_firestore() + 1);
    return engine::Path(firebase_store_gameData::collection_name(), user->uid);
}

const char* nameOf(ServerResult result) {
    // Enough for SetAll, which after a finished transaction has one of these two results.
    return result == ServerResult::Success ? "Success" : "SkippedDueToNewerServerData";
}

}  // namespace

std::string firebase_store_gameData::collection_name() {
    return config_system::isLive() ? "gamedata" : "gamedata_test";
}

engine::Task<firebase_store_gameData::SetAnswer> firebase_store_gameData::Set(std::string key,
                                                                              std::string value,
                                                                              DateTime localTime) {
    reportUncompressed(value);
    const int size = GetUtf8Bytes(key) + GetUtf8Bytes(value);
    tool::tshow("!" + key + " " + tool::DateTimeToStr(localTime) + " " + tool::StrN(size) + "B");
    const auto path = beginCall();
    // The same default answer is returned here and after a failed transaction, so the caller can't
    // tell the two apart; the log can.
    if (!path) co_return SetAnswer{};

    const Timestamp localStamp = toStamp(localTime);
    // Filled in by the body, which captures it by reference, and read once the transaction is
    // through.
    SetAnswer answer;
    const engine::Documents::Body body = [&](DocumentTransaction& transaction) -> engine::Task<> {
        const Document document = co_await transaction.Get(*path);
        const Timestamp known = serverStamp(document, key);
        // Equal times count as already saved: with 10:00:05 on the server, a local 10:00:05 is
        // skipped and 10:00:06 is written. A key without a time field has the earliest time, so a
        // real save wins over it.
        if (document.exists && localStamp <= known) {
            // Hands the server's text and time back, so the caller can take them over without
            // another read.
            answer = {ServerResult::SkippedDueToNewerServerData, textOf(document, key), toDateTime(known)};
            co_return;
        }
        // Text and time go in one write; apart from each other, the next comparison would judge
        // the wrong text.
        const Fields fields{{key, value}, {timeField(key), localStamp}};
        // Update leaves the document's other keys alone but needs a document that exists; Set
        // creates it.
        if (document.exists) {
            transaction.Update(*path, fields);
        } else {
            transaction.Set(*path, fields);
        }
        answer = {ServerResult::Success, value, localTime};
    };
    try {
        co_await engine::Documents::Transact(body);
    } catch (...) {
        engine::Log::Error("|||||||||||||||||| TRANSACTION ERROR (Set): " +
                           engine::Errors::Text(std::current_exception()));
        co_return SetAnswer{};
    }
    const bool isNewer = answer.result == ServerResult::Success;
    tool::tshow((isNewer ? "+++ NEWER LOCAL DATA UPLOADED : " : ">>> SERVER DATA IS NEWER : ") + key);
    co_return answer;
}

engine::Task<firebase_store_gameData::SetAllAnswer> firebase_store_gameData::SetAll(Copies values) {
    const auto path = beginCall();
    if (!path) co_return SetAllAnswer{ServerResult::Fail, "Not signed in"};

    ServerResult result = ServerResult::Fail;
    const engine::Documents::Body body = [&](DocumentTransaction& transaction) -> engine::Task<> {
        const Document document = co_await transaction.Get(*path);
        // Made inside the body, so each run of it starts with an empty set.
        Fields newer;
        for (const auto& [key, copy] : values) {
            // Ends the whole batch: the throw leaves the transaction before anything is written
            // and comes back as Fail with this text. The test stands before the comparison of
            // times, so even an outdated copy can cause it.
            if (!isCompressed(copy.value)) throw std::invalid_argument("not valid data");
            const Timestamp localStamp = toStamp(copy.updated);
            // Older copies are left out one by one. Of three copies with one newer, that one's
            // text and time are written and the answer is Success.
            if (document.exists && localStamp <= serverStamp(document, key)) continue;
            newer.Set(key, copy.value);
            newer.Set(timeField(key), localStamp);
        }
        result = ServerResult::Success;
        // A missing document is created even from an empty batch. For an existing one an empty set
        // means that every copy was skipped, and nothing is written.
        if (!document.exists) {
            transaction.Set(*path, newer);
        } else if (!newer.empty()) {
            transaction.Update(*path, newer);
        } else {
            result = ServerResult::SkippedDueToNewerServerData;
        }
    };
    try {
        co_await engine::Documents::Transact(body);
    } catch (...) {
        co_return SetAllAnswer{ServerResult::Fail, engine::Errors::Text(std::current_exception())};
    }
    co_return SetAllAnswer{result, std::string("SetAll 완료: ") + nameOf(result)};
}

engine::Task<firebase_store_gameData::LoadAnswer> firebase_store_gameData::Load(std::string key) {
    const auto path = beginCall();
    if (!path) co_return LoadAnswer{ServerResult::Fail, {}, "Not signed in"};
    try {
        const Document document = co_await engine::Documents::Get(*path);
        if (!document.exists) co_return LoadAnswer{ServerResult::NoData, {}, "Document not found"};
        // Tells a key that was never saved from one whose field is no text, which is a Fail below.
        if (!document.fields.Contains(key))
            co_return LoadAnswer{ServerResult::KeyNotFound, {}, "Key not found"};
        const auto value = textOf(document, key);
        if (!value) co_return LoadAnswer{ServerResult::Fail, {}, "\"" + key + "\" is no text"};
        reportUncompressed(*value);
        // Without a time field the copy carries the earliest time, so it loses against a dated
        // one.
        const Copy copy{*value, toDateTime(serverStamp(document, key))};
        co_return LoadAnswer{ServerResult::Success, copy, "Load success"};
    } catch (...) {
        co_return LoadAnswer{ServerResult::Fail, {}, engine::Errors::Text(std::current_exception())};
    }
}

engine::Task<firebase_store_gameData::LoadAllAnswer> firebase_store_gameData::LoadAll() {
    const auto path = beginCall();
    if (!path) co_return LoadAllAnswer{ServerResult::Fail, {}, "Not signed in"};
    try {
        const Document document = co_await engine::Documents::Get(*path);
        if (!document.exists) co_return LoadAllAnswer{ServerResult::NoData, {}, "Document does not exist"};
        Copies copies;
        for (const auto& [name, value] : document.fields) {
            if (name.ends_with(timeSuffix)) continue;
            // A field that is no text becomes an empty copy and is logged, where Load would fail;
            // one odd field doesn't stop the others from loading.
            const std::string text = textOf(document, name).value_or("");
            reportUncompressed(text);
            copies.Set(name, {text, toDateTime(serverStamp(document, name))});
        }
        co_return LoadAllAnswer{ServerResult::Success, copies, "LoadAll success"};
    } catch (...) {
        const std::string reason = engine::Errors::Text(std::current_exception());
        engine::Log::Error("+++ e : " + reason);
        co_return LoadAllAnswer{ServerResult::Fail, {}, reason};
    }
}

}  // namespace orvanthal
