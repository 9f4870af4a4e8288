#include "backend/documents/firebase_store_accountDuplicate.h"

#include "app/state/states.h"
#include "app/windows/Dialog_notice.h"
#include "backend/documents/CloudCall.h"
#include "backend/firebase.h"
#include "data/json.h"
#include "platform/base/Log.h"
#include "platform/device/Device.h"
#include "platform/time/WorldTime.h"
#include "player/persistence/userData_transfer.h"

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
    const CloudCall::Call save = [&] { return engine::Documents::Set(path, session); };
    const bool isSaved = co_await CloudCall::Insist("the session can't be saved: ", save);
    if (!isSaved) co_return AccountDuplicateStatus::Error;
    listener.Stop();
    listener = engine::Documents::Listen(path, OnChanged);
    co_return AccountDuplicateStatus::Listening;
}

void firebase_store_accountDuplicate::OnChanged(const engine::Document& session) {
    if (isOtherDevice(session)) GiveWay();
}

void firebase_store_accountDuplicate::GiveWay() {
    engine::Log::Warning("Duplicate login detected. You have been logged in from another device.");
    firebase::SignOut();
    // What is saved from now on would pass for newer than the other device's.
    userData_transfer::SetNothingLoaded();
    Dialog_notice::Show_back_single(json::strUI(text::playingElsewhere),
                                    json::strUI(text::playingElsewhereDesc), states::Quit);
    states::Set_gameDataStatus(GameDataStatus::NotLoaded);
    states::Set_signInStatus(SignInStatus::Unsigned);
}

engine::Task<bool> firebase_store_accountDuplicate::IsCurrentSessionValid() {
    if (!IsGuarded()) co_return true;
    const engine::DocumentPath path = sessionPath();
    bool isOurs = true;
    const CloudCall::Call read = [&]() -> engine::Task<> {
        const engine::Document session = co_await engine::Documents::Get(path);
        isOurs = !isOtherDevice(session);
    };
    co_await CloudCall::Insist("the session can't be read: ", read);
    co_return isOurs;
}

engine::Task<bool> firebase_store_accountDuplicate::Transact(engine::Documents::Body body) {
    if (!IsGuarded()) {
        co_await engine::Documents::Transact(body);
        co_return true;
    }
    bool isOurs = true;
    // A second attempt may run when the listener has already signed the player out.
    const engine::DocumentPath path = sessionPath();
    const engine::Documents::Body guarded = [&](engine::DocumentTransaction& transaction) -> engine::Task<> {
        const engine::Document session = co_await transaction.Get(path);
        isOurs = !isOtherDevice(session);
        if (isOurs) co_await body(transaction);
    };
    co_await engine::Documents::Transact(guarded);
    if (!isOurs) GiveWay();
    co_return isOurs;
}

}  // namespace orvanthal
