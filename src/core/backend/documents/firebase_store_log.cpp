#include "backend/documents/firebase_store_log.h"

#include "app/state/states.h"
#include "app/tool/compressor.h"
#include "app/tool/tool.h"
#include "backend/documents/CloudCall.h"
#include "platform/documents/Documents.h"
#include "platform/json/Json.h"
#include "platform/tasks/WorkQueue.h"
#include "player/store/userData.h"

namespace orvanthal {

std::string firebase_store_log::collection_name() {
    const std::string name = CloudCall::Collection("log");
    tool::tshow("documnet name : " + name);
    return name;
}

engine::Task<> firebase_store_log::Upload() {
    tool::tshow("+++ UPDATE LOG ; " + std::to_string(userData::logs.size()));
    if (userData::logs.empty()) co_return;
    // Up to 200 old saves: too much to pack between two pictures.
    const auto pack = [logs = userData::logs] {
        engine::Json json = engine::Json::object();
        for (const auto& [key, saves] : logs) json[key] = saves;
        return compressor::CompressString(json.dump());
    };
    std::string packed = co_await engine::WorkQueue::Shared().Run(pack);
    Set("log", std::move(packed), states::time->getNow()).Detach();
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
    bool isWritten = false;
    const engine::Documents::Body body = [&](engine::DocumentTransaction& transaction) -> engine::Task<> {
        const engine::Document document = co_await transaction.Get(*path, onlyTime);
        const engine::Value* field = document.fields.Find(timeField);
        const engine::Timestamp* known = field ? field->As<engine::Timestamp>() : nullptr;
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
