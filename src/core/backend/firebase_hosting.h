#pragma once

#include <string>

#include "backend/ServerResult.h"
#include "platform/base/OrderedMap.h"
#include "platform/tasks/Task.h"

namespace orvanthal {

// Fetches text files from the file host, side by side. The data tables have a downloader of their own.
class firebase_hosting {
public:
    using ByKey = engine::OrderedMap<std::string>;
    struct Answer {
        ServerResult result = ServerResult::Success;  // Fail: one or more are missing
        ByKey texts;
    };
    // An attempt is given up after so many seconds of silence; a slow file that keeps coming is never cut
    // off. Silence and a lost line get three attempts, a refusal of the host one.
    static engine::Task<Answer> DownloadText(ByKey urls, int timeoutSec);
};

}  // namespace orvanthal
