#include "backend/documents/firebase_store_gameData.h"

#include "app/tool/tool.h"
#include "backend/documents/CloudCall.h"
#include "backend/documents/firebase_store_accountDuplicate.h"
#include "platform/base/Errors.h"
#include "platform/base/Log.h"
#include "platform/documents/Documents.h"
#include "player/persistence/JsonWriter.h"

namespace orvanthal {
namespace {

using engine::Document;
using engine::DocumentTransaction;
using engine::Fields;
using engine::Timestamp;

constexpr std::string_view timeSuffix = "_updated";

Timestamp toStamp(DateTime moment) {
    const auto seconds = std::chrono::floor<std::chrono::seconds>(moment);
    const std::chrono::nanoseconds rest = moment - seconds;
    return {seconds.time_since_epoch().count(), static_cast<int32_t>(rest.count())};
}

DateTime toDateTime(Timestamp stamp) {
    return DateTime(std::chrono::seconds(stamp.seconds)) +
           std::chrono::milliseconds(stamp.nanoseconds / 1'000'000);
}

std::string timeField(std::string_view key) { return std::string(key) + std::string(timeSuffix); }

// When the server's copy of a key was saved; the earliest time when nobody knows.
Timestamp serverStamp(const Document& document, std::string_view key) {
    const engine::Value* field = document.fields.Find(timeField(key));
    const Timestamp* stamp = field ? field->As<Timestamp>() : nullptr;
    return stamp ? *stamp : toStamp(earliestDateTime);
}

std::optional<std::string> textOf(const Document& document, std::string_view key) {
    const engine::Value* field = document.fields.Find(key);
    const std::string* text = field ? field->As<std::string>() : nullptr;
    return text ? std::optional(*text) : std::nullopt;
}

bool isCompressed(const std::string& value) { return value.find("||||") != std::string::npos; }

void reportUncompressed(const std::string& value) {
    if (!isCompressed(value)) engine::Log::Error("NOT COMPRESSED STRING : " + value);
}

// "2025-01-02T03:04:05"
std::string sortable(DateTime time) {
    std::string text = JsonWriter::IsoText(time);
    text.pop_back();  // without the zone
    return text;
}

void logPayload(const std::string& key, const std::string& value, DateTime localTime) {
    const int keySize = firebase_store_gameData::GetUtf8Bytes(key);
    const int valueSize = firebase_store_gameData::GetUtf8Bytes(value);
    const int size = keySize + valueSize;
    tool::tshow("!" + key + " " + sortable(localTime));
    tool::tshow("[Set Payload] key=" + tool::StrN(keySize) + "B, value=" + tool::StrN(valueSize) +
                "B, total(approx)=" + tool::StrN(size) + "B (" +
                tool::StrF2(static_cast<float>(size) / 1024) + "KB)");
}

// The fields of those copies that are later than the document's.
Fields newerFields(const Document& document, const firebase_store_gameData::Copies& copies,
                   bool isDatedByServer) {
    Fields newer;
    for (const auto& [key, copy] : copies) {
        reportUncompressed(copy.value);
        const Timestamp known = serverStamp(document, key);
        const std::string local = key + " ← 로컬(" + sortable(copy.updated) + ")";
        const std::string server = "서버(" + sortable(toDateTime(known)) + ")";
        if (document.exists && toStamp(copy.updated) <= known) {
            tool::tshow("[건너뜀] " + local + " ≤ " + server);
            continue;
        }
        tool::tshow(document.exists ? "[업데이트] " + local + " > " + server
                                    : "[신규생성] " + key + " ← " + sortable(copy.updated));
        newer.Set(key, copy.value);
        newer.Set(timeField(key),
                  isDatedByServer ? engine::Value(engine::Value::ServerTime()) : toStamp(copy.updated));
    }
    return newer;
}

}  // namespace

std::string firebase_store_gameData::collection_name() { return CloudCall::Collection("gamedata"); }

engine::Task<firebase_store_gameData::SetAnswer> firebase_store_gameData::Set(std::string key,
                                                                              std::string value,
                                                                              DateTime localTime) {
    reportUncompressed(value);
    logPayload(key, value, localTime);
    const auto path = CloudCall::Begin(collection_name());
    if (!path) co_return SetAnswer{};

    const Timestamp localStamp = toStamp(localTime);
    SetAnswer answer;
    const engine::Documents::Body body = [&](DocumentTransaction& transaction) -> engine::Task<> {
        const Document document = co_await transaction.Get(*path);
        const Timestamp known = serverStamp(document, key);
        if (document.exists && localStamp <= known) {
            answer = {ServerResult::SkippedDueToNewerServerData, textOf(document, key), toDateTime(known)};
            tool::tshow(">>> SERVER DATA IS NEWER : " + key);
            co_return;
        }
        const Fields fields{{key, value}, {timeField(key), localStamp}};
        transaction.Merge(*path, fields);
        tool::tshow((document.exists ? "+++ NEWER LOCAL DATA UPLOADED : " : "+++ DOCUMENT CREATED : ") + key);
        answer = {ServerResult::Success, value, localTime};
    };
    try {
        const bool isOurs = co_await firebase_store_accountDuplicate::Transact(body);
        if (!isOurs) co_return SetAnswer{ServerResult::SkipSending, {}};
    } catch (...) {
        CloudCall::LogFailure(" TRANSACTION ERROR (Set): ");
        co_return SetAnswer{};
    }
    co_return answer;
}

engine::Task<firebase_store_gameData::SetAllAnswer> firebase_store_gameData::SetAll(Copies values) {
    const auto path = CloudCall::Begin(collection_name());
    if (!path) co_return SetAllAnswer{ServerResult::Fail, "Not signed in"};
    for (const auto& [key, copy] : values) {
        if (!isCompressed(copy.value)) co_return SetAllAnswer{ServerResult::Fail, "not valid data"};
    }
    co_return co_await SetAllIn(*path, std::move(values), Dated::ByDevice);
}

engine::Task<firebase_store_gameData::SetAllAnswer> firebase_store_gameData::SetAllIn(
    engine::DocumentPath path, Copies values, Dated dated) {
    ServerResult result = ServerResult::Fail;
    const engine::Documents::Body body = [&](DocumentTransaction& transaction) -> engine::Task<> {
        const Document document = co_await transaction.Get(path);
        const Fields newer = newerFields(document, values, dated == Dated::ByServer);
        const bool isSkipped = document.exists && newer.empty();
        result = isSkipped ? ServerResult::SkippedDueToNewerServerData : ServerResult::Success;
        if (!isSkipped) transaction.Merge(path, newer);
        if (!document.exists) tool::tshow("문서가 존재하지 않아 새로 생성됨 (SetAll)");
    };
    try {
        co_await engine::Documents::Transact(body);
    } catch (...) {
        co_return SetAllAnswer{ServerResult::Fail, engine::Errors::Text(std::current_exception())};
    }
    co_return SetAllAnswer{result, std::string("SetAll 완료: ") + NameOf(result)};
}

engine::Task<firebase_store_gameData::LoadAnswer> firebase_store_gameData::Load(std::string key) {
    const auto path = CloudCall::Begin(collection_name());
    if (!path) co_return LoadAnswer{ServerResult::Fail, {}, "Not signed in"};
    co_return co_await LoadFrom(*path, std::move(key));
}

engine::Task<firebase_store_gameData::LoadAnswer> firebase_store_gameData::LoadFrom(engine::DocumentPath path,
                                                                                    std::string key) {
    try {
        const Document document = co_await engine::Documents::Get(path);
        if (!document.exists) co_return LoadAnswer{ServerResult::NoData, {}, "Document not found"};
        if (!document.fields.Contains(key))
            co_return LoadAnswer{ServerResult::KeyNotFound, {}, "Key not found"};
        const auto value = textOf(document, key);
        if (!value) co_return LoadAnswer{ServerResult::Fail, {}, "\"" + key + "\" is no text"};
        reportUncompressed(*value);
        const Copy copy{*value, toDateTime(serverStamp(document, key))};
        co_return LoadAnswer{ServerResult::Success, copy, "Load success"};
    } catch (...) {
        co_return LoadAnswer{ServerResult::Fail, {}, engine::Errors::Text(std::current_exception())};
    }
}

engine::Task<firebase_store_gameData::LoadAllAnswer> firebase_store_gameData::LoadAll() {
    const auto path = CloudCall::Begin(collection_name());
    if (!path) co_return LoadAllAnswer{ServerResult::Fail, {}, "Not signed in"};
    co_return co_await LoadAllFrom(*path);
}

engine::Task<firebase_store_gameData::LoadAllAnswer> firebase_store_gameData::LoadAllFrom(
    engine::DocumentPath path) {
    try {
        const Document document = co_await engine::Documents::Get(path);
        if (!document.exists) co_return LoadAllAnswer{ServerResult::NoData, {}, "Document does not exist"};
        Copies copies;
        for (const auto& [name, value] : document.fields) {
            if (name.ends_with(timeSuffix)) continue;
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
