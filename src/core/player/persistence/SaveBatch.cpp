#include "player/persistence/SaveBatch.h"

#include "player/persistence/userData_transfer.h"

namespace orvanthal {

SaveBatch::~SaveBatch() {
    if (--open == 0 && !userData_transfer::localSaveQueue.empty()) userData_transfer::RunSaveQueue().Detach();
}

}  // namespace orvanthal
