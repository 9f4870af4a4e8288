/*
 * Reads, removes and sends mails, which are fields of one document per player, with the mail's key
 * as field name and its JSON text as value. Consume relies on Find, and Find on Get, so a missing
 * mail is reported alike by both. AddPost works on the document of the given target instead and
 * picks a free key inside a transaction. In all of them Fail means turned away before the call,
 * and Error that the call itself threw.
 */
#include "backend/documents/firebase_store_post.h"

#include "app/state/states.h"
#include "app/tool/tool.h"
#include "backend/documents/CloudCall.h"
#include "platform/base/Log.h"
#include "platform/documents/Documents.h"
#include "platform/json/Json.h"
#include "player/persistence/JsonWriter.h"

namespace orvanthal {
namespace {

// A type other than "reward" gives an empty JSON object, which AddPost still sends as a mail.
std::string mailText(const std::string& postType, const std::vector<Record>& rewards) {
    engine::Json mail = engine::Json::object();
    if (postType != "reward") return mail.dump();
    mail["title_en"] = "A/S Rewards";
    mail["title_kr"] = "A/S 보상";
    mail["content_en"] = "Sorry for the inconvenience. I will do our best to provide a more stable service.";
    mail["content_kr"] = "불편을 드려 죄송합니다. 안정적인 서비스가 되도록 노력하겠습니다.";
    // 30 days in seconds, 2,592,000.
    mail["duration"] = 30 * 24 * 60 * 60;
    // The written records are parsed again so that they are nested in the mail as JSON. Assigned
    // as text, they would become one quoted string.
    mail["rewards"] = engine::ReadJson(JsonWriter::Write(rewards));
    return mail.dump();
}

}  // namespace

engine::Task<firebase_store_post::Mail> firebase_store_post::Get() {
    const auto path = CloudCall::Begin(CloudCall::Collection("post"));
    if (!path) co_return Mail{ServerResult::Fail};
    try {
        const engine::Document document = co_await engine::Documents::Get(*path);
        // NoData means there is no document. One that exists without any mail is a Success with
        // empty texts.
        Mail mail{document.exists ? ServerResult::Success : ServerResult::NoData};
        for (const auto& [key, value] : document.fields) {
            // A null field is left out, so Find answers KeyNotFound for it.
            if (!value.As<engine::Value::Null>()) mail.texts.Set(key, CloudCall::Text(value));
        }
        co_return mail;
    } catch (...) {
        CloudCall::LogFailure("[post] 데이터를 불러오는 중 오류 발생: ");
        co_return Mail{ServerResult::Error};
    }
}

engine::Task<ServerResult> firebase_store_post::Find(std::string key) {
    if (key.empty()) co_return ServerResult::Fail;
    const Mail mail = co_await Get();
    if (mail.result != ServerResult::Success) co_return mail.result;
    co_return mail.texts.Contains(key) ? ServerResult::Success : ServerResult::KeyNotFound;
}

engine::Task<ServerResult> firebase_store_post::Consume(std::string key) {
    // Asking first is what yields NoData or KeyNotFound for a mail that is gone. Each Consume
    // therefore costs a read before the removal.
    const ServerResult found = co_await Find(key);
    if (found != ServerResult::Success) co_return found;
    const auto path = CloudCall::Begin(CloudCall::Collection("post"));
    if (!path) co_return ServerResult::Fail;
    // This value marks the one field for removal; the other mails stay.
    const engine::Fields removal{{key, engine::Value::Deleted{}}};
    try {
        co_await engine::Documents::Update(*path, removal);
    } catch (...) {
        CloudCall::LogFailure("[post] Consume 실패: ");
        co_return ServerResult::Error;
    }
    co_return ServerResult::Success;
}

engine::Task<ServerResult> firebase_store_post::AddPost(std::string postType, std::vector<Record> rewards,
                                                        std::string serverType, std::string target_uid) {
    // The type selects the collection, so an unknown one is refused before a path is built from
    // it.
    if (serverType != "live" && serverType != "test") {
        engine::Log::Error("[post] 지원하지 않는 서버 타입: " + serverType);
        co_return ServerResult::Fail;
    }
    if (target_uid.empty()) co_return ServerResult::Fail;
    const auto path = engine::Path(CloudCall::Collection("post", serverType), target_uid);
    // Read once outside the body, so that each run of it starts from the same second.
    const DateTime now = states::time->getNow();
    const std::string text = mailText(postType, rewards);
    const engine::Documents::Body body = [&](engine::DocumentTransaction& transaction) -> engine::Task<> {
        const engine::Document mails = co_await transaction.Get(path);
        // The key must be free, as merging would overwrite a mail that has it. If 12:00:00 and
        // 12:00:01 are taken, the mail gets 12:00:02.
        DateTime sent = now;
        while (mails.fields.Contains(tool::DateTimeToStrTime(sent))) sent += std::chrono::seconds(1);
        const engine::Fields mail{{tool::DateTimeToStrTime(sent), text}};
        transaction.Merge(path, mail);
    };
    CloudCall::Count();
    try {
        co_await engine::Documents::Transact(body);
    } catch (...) {
        CloudCall::LogFailure("[post] AddPost 실패: ");
        co_return ServerResult::Error;
    }
    tool::tshow("+++ POST Sended");
    co_return ServerResult::Success;
}

}  // namespace orvanthal
