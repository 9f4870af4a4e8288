/*
 * Compares the device id in the player's session document with the id of this device. Guests,
 * players who aren't signed in and runs without a firebase session pass before anything is read.
 */
#include "backend/firebase_store_accountDuplicate.h"

#include <string>

#include "app/states.h"
#include "backend/firebase.h"
#include "platform/base/Log.h"
#include "platform/device/Device.h"
#include "platform/documents/Documents.h"

namespace orvanthal {

engine::Task<bool> firebase_store_accountDuplicate::IsCurrentSessionValid() {
    const SignInStatus status = states::signInStatus();
    const bool hasAccount = status != SignInStatus::SignedInGuest && status != SignInStatus::Unsigned;
    if (!hasAccount || !firebase::isSigned()) co_return true;
    try {
        const engine::Document session =
            co_await engine::Documents::Get(engine::Path("session", firebase::uid()));
        const engine::Value* device = session.fields.Find("device_id");
        const std::string* id = device ? device->As<std::string>() : nullptr;
        // A document without a "device_id" text passes too; only a differing id says no.
        co_return !id || *id == engine::Device::UniqueId();
    } catch (const engine::DocumentError& error) {
        // Other kinds of exception are not caught here and reach whoever awaits the task.
        engine::Log::Warning("[session] " + std::string(error.what()));
        co_return false;
    }
}

}  // namespace orvanthal
