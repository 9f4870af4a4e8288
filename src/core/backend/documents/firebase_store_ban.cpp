#include "backend/documents/firebase_store_ban.h"

#include "app/tool/tool.h"
#include "backend/documents/CloudCall.h"
#include "platform/documents/Documents.h"
#include "platform/time/WorldTime.h"

namespace orvanthal {
namespace {

// The mark was written by hand and by several tools: as a flag, a number or a text.
bool isBlocked(const engine::Value& mark) {
    if (const bool* flag = mark.As<bool>()) return *flag;
    if (const int64_t* number = mark.As<int64_t>()) return *number > 0;
    const std::string* text = mark.As<std::string>();
    return text && (*text == "true" || *text == "1");
}

const engine::Timestamp* endOf(const engine::Fields& ban) {
    const engine::Value* end = ban.Find("expireAt");
    return end ? end->As<engine::Timestamp>() : nullptr;
}

}  // namespace

std::string firebase_store_ban::collection_name() { return CloudCall::Collection("ban"); }

bool firebase_store_ban::IsInForce(const engine::Fields& ban) {
    const engine::Value* mark = ban.Find("blocked");
    const engine::Timestamp* end = endOf(ban);
    return mark && isBlocked(*mark) && (!end || engine::WorldTime::Now() < end->ToPoint());
}

engine::Task<firebase_store_ban::Answer> firebase_store_ban::Check(std::string uid) {
    tool::tshow("+++ check ban");
    if (uid.empty()) co_return Answer{};
    CloudCall::Count();
    try {
        const engine::Document document =
            co_await engine::Documents::Get(engine::Path(collection_name(), uid));
        if (!document.exists) co_return Answer{ServerResult::NoData, false};
        co_return Answer{ServerResult::Success, IsInForce(document.fields),
                         endOf(document.fields) != nullptr};
    } catch (...) {
        CloudCall::LogFailure(" 밴 여부 확인 중 오류 발생: ");
        co_return Answer{ServerResult::Error, false};
    }
}

}  // namespace orvanthal
