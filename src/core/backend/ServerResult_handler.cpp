#include "backend/ServerResult_handler.h"

#include "app/windows/Dialog_notice.h"
#include "app/windows/Dialog_system.h"
#include "player/persistence/userData_transfer.h"

namespace orvanthal {

bool ServerResult_handler::IsFailOrError(ServerResult result) {
    return result == ServerResult::Fail || result == ServerResult::Error;
}

ServerResult ServerResult_handler::Handle(ServerResult result) {
    if (IsFailOrError(result)) {
        // Another device may have taken the account over meanwhile: the player reads of that already.
        if (!Dialog_notice::IsFatalOpen()) Dialog_system::Show_error("");
        userData_transfer::BlockSaveAndUploadByServerResult();
    }
    return result;
}

}  // namespace orvanthal
