#include "backend/firebase.h"

#include "platform/auth/Auth.h"
#include "platform/base/Log.h"
#include "platform/crashes/CrashReports.h"
#include "platform/preferences/Preferences.h"
#include "player/persistence/SaveFiles.h"

namespace orvanthal {

engine::Task<> firebase::Init() { return InitializeFirebase(); }

engine::Task<> firebase::InitializeFirebase() {
    isInitialized = co_await engine::Auth::Begin();
    if (isInitialized) {
        engine::CrashReports::ReportUncaught();
    } else {
        engine::Log::Error("the hosted services can't be used on this device");
    }
    // The device may have kept the session of an earlier installation. Lost preferences look the same, but
    // leave the saves' folder: a guest who was signed out then could never come back.
    if (is_first_launch() && isSigned() && !SaveFiles::HasFolder()) SignOut();
    engine::Log::Info("the hosted services are ready");
}

// True once in the life of an installation.
bool firebase::is_first_launch() {
    constexpr const char* mark = "is_first_launched";
    if (engine::Preferences::Has(mark)) return false;
    engine::Preferences::Set(mark, 1);
    return true;
}

bool firebase::isSigned() { return isInitialized && engine::Auth::CurrentUser().has_value(); }
bool firebase::isGuest() { return isSigned() && engine::Auth::CurrentUser()->isAnonymous; }
std::string firebase::uid() { return isSigned() ? engine::Auth::CurrentUser()->uid : ""; }
void firebase::SignOut() { engine::Auth::SignOut(); }

}  // namespace orvanthal
