#include "player/persistence/SaveTrouble.h"

#include "app/tool/OneAtATime.h"
#include "app/windows/Dialog_system.h"
#include "platform/base/Log.h"
#include "platform/preferences/Preferences.h"
#include "platform/tasks/Waits.h"
#include "player/persistence/userData_transfer.h"

namespace orvanthal {

void SaveTrouble::Begin() {
    engine::Preferences::onRefusal = [](const std::string& reason) {
        if (!isTelling) Tell("PREFERENCES NOT WRITTEN : " + reason);
    };
}

void SaveTrouble::Tell(const std::string& reason) {
    engine::Log::Error(reason);
    TellUntilWritten().Detach();
}

void SaveTrouble::TellRefusal(const std::string& reason) {
    Tell(reason);
    Dialog_system::Show_saveError();
}

engine::Task<> SaveTrouble::TellUntilWritten() {
    const OneAtATime run{isTelling};
    if (!run) co_return;
    Dialog_system::Show_saveError();
    do {
        co_await engine::WaitRealSeconds(1);
    } while (!engine::Preferences::Write() || userData_transfer::isFileOwed());
    Dialog_system::Hide_saveError();
}

}  // namespace orvanthal
