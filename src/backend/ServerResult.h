#pragma once

namespace orvanthal {

// How a call to the back end, or the download of the tables, ended.
enum class ServerResult {
    Success = 0,
    SkippedDueToNewerServerData = 1,
    SkipSending = 2,
    NoData = 3,
    AlreadyExists = 4,
    Fail = 5,
    Error = 6,
    KeyNotFound = 7,
};

}  // namespace orvanthal
