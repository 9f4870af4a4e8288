/*
 * Writes, removes and looks up the document in "ban" that is named after the player's id. Each
 * method turns away an empty id before it builds a path, and catches and logs whatever the server
 * call throws. Whether a ban still holds is decided by firebase_store_ban, not here.
 */
#include "console/documents/command_ban.h"

#include <chrono>

#include "backend/documents/CloudCall.h"
#include "backend/documents/firebase_store_ban.h"
#include "platform/base/Log.h"
#include "platform/documents/Documents.h"
#include "platform/time/WorldTime.h"

namespace orvanthal {

engine::Task<ServerResult> command_ban::Set(std::string uid) {
    using engine::Timestamp;
    engine::Log::Info("+++ ban : " + uid);
    if (uid.empty()) co_return ServerResult::Fail;
    // Midnight UTC at the start of 31 December 2100, so in practice the ban has no end.
    constexpr std::chrono::sys_days end = std::chrono::year{2100} / 12 / 31;
    const engine::Fields ban{{"blocked", true},
                             {"expireAt", Timestamp::From(end)},
                             {"resistered", Timestamp::From(engine::WorldTime::Now())}};
    try {
        // The path depends on the id alone, so a second ban writes to the same document and renews
        // its dates.
        co_await engine::Documents::Merge(engine::Path("ban", uid), ban);
        co_return ServerResult::Success;
    } catch (...) {
        CloudCall::LogFailure(" 밴 설정 중 오류 발생: ");
        engine::Log::Info("+++ ban fail");
        co_return ServerResult::Error;
    }
}

engine::Task<ServerResult> command_ban::Delete(std::string uid) {
    engine::Log::Info("+++ ban delete : " + uid);
    if (uid.empty()) co_return ServerResult::Fail;
    try {
        co_await engine::Documents::Delete(engine::Path("ban", uid));
        co_return ServerResult::Success;
    } catch (...) {
        CloudCall::LogFailure(" 밴 삭제 중 오류 발생: ");
        co_return ServerResult::Error;
    }
}

engine::Task<bool> command_ban::IsBan(std::string uid) {
    if (uid.empty()) co_return false;
    try {
        const engine::Document ban = co_await engine::Documents::Get(engine::Path("ban", uid));
        co_return firebase_store_ban::IsInForce(ban.fields);
    } catch (...) {
        CloudCall::LogFailure(" 밴 여부 확인 중 오류 발생: ");
        co_return false;
    }
}

}  // namespace orvanthal
