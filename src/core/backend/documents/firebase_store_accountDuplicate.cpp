#include "backend/documents/firebase_store_accountDuplicate.h"

#include "app/state/states.h"
#include "app/windows/Dialog_notice.h"
#include "backend/documents/CloudCall.h"
#include "backend/firebase.h"
#include "data/json.h"
#include "platform/base/Log.h"
#include "platform/device/Device.h"
#include "platform/time/WorldTime.h"

namespace orvanthal {
namespace {

engine::DocumentPath sessionPath() { return engine::Path("session", firebase::uid()); }

bool isOtherDevice(const engine::Document& session) {
    const engine::Value* device = session.fields.Find("device_id");
    return device && CloudCall::Text(*device) != engine::Device::UniqueId();
}

}  // namespace

bool firebase_store_accountDuplicate::IsGuarded() {
    const SignInStatus status = states::signInStatus();
    return status != SignInStatus::SignedInGuest && status != SignInStatus::Unsigned && firebase::isSigned();
}

engine::Task<AccountDuplicateStatus> firebase_store_accountDuplicate::RegisterDuplicateLoginListener() {
    if (!IsGuarded()) co_return AccountDuplicateStatus::NotSignedIn;
    const engine::DocumentPath path = sessionPath();
    const engine::Fields session{{"device_id", engine::Device::UniqueId()},
                                 {"timestamp", engine::Timestamp::From(engine::WorldTime::Now())}};
    try {
        co_await engine::Documents::Set(path, session);
    } catch (...) {
        CloudCall::LogFailure("the session can't be saved: ");
        co_return AccountDuplicateStatus::Error;
    }
    listener.Stop();
    listener = engine::Documents::Listen(path, OnChanged);
    co_return AccountDuplicateStatus::Listening;
}

void firebase_store_accountDuplicate::OnChanged(const engine::Document& session) {
    if (!isOtherDevice(session)) return;
    engine::Log::Warning("Duplicate login detected. You have been logged in from another device.");
    firebase::SignOut();
    Dialog_notice::Show_back_single(json::strUI(text::playingElsewhere),
                                    json::strUI(text::playingElsewhereDesc), states::Quit);
    states::Set_gameDataStatus(GameDataStatus::NotLoaded);
    states::Set_signInStatus(SignInStatus::Unsigned);
}

engine::Task<bool> firebase_store_accountDuplicate::IsCurrentSessionValid() {
    if (!IsGuarded()) co_return true;
    try {
        const engine::Document session = co_await engine::Documents::Get(sessionPath());
        co_return !isOtherDevice(session);
    } catch (...) {
        CloudCall::LogFailure("the session can't be read: ");
        co_return false;
    }
}

}  // namespace orvanthal
