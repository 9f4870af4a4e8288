#include "backend/firebase.h"

#include "platform/auth/Auth.h"
#include "platform/base/Log.h"
#include "platform/preferences/Preferences.h"

namespace orvanthal {
namespace {

// True once in the life of an installation.
bool isFirstLaunch() {
    constexpr const char* mark = "is_first_launched";
    if (engine::Preferences::Has(mark)) return false;
    engine::Preferences::Set(mark, 1);
    return true;
}

}  // namespace

engine::Task<> firebase::Init() {
    isInitialized = co_await engine::Auth::Begin();
    if (!isInitialized) engine::Log::Error("the hosted services can't be used on this device");
    // The device may have kept the session of an earlier installation.
    if (isFirstLaunch() && isSigned()) SignOut();
    engine::Log::Info("the hosted services are ready");
}

bool firebase::isSigned() { return isInitialized && engine::Auth::CurrentUser().has_value(); }

std::string firebase::uid() { return isSigned() ? engine::Auth::CurrentUser()->uid : ""; }

void firebase::SignOut() { engine::Auth::SignOut(); }

}  // namespace orvanthal
