#pragma once

#include <optional>
#include <string>
#include <string_view>

#include "app/tool/DateTime.h"
#include "backend/ServerResult.h"
#include "platform/base/OrderedMap.h"
#include "platform/documents/Documents.h"
#include "platform/tasks/Task.h"

namespace orvanthal {

// The player's save game in the cloud: one document a player, per save key the blob and the time of that
// copy. The later copy wins; of two equally old ones the server's.
class firebase_store_gameData {
public:
    struct Copy {
        std::string value;
        DateTime updated = earliestDateTime;
    };
    using Copies = engine::OrderedMap<Copy>;

    struct SetAnswer {
        ServerResult result = ServerResult::Fail;
        std::optional<std::string> value;  // what the server holds now, and since when
        DateTime updated = earliestDateTime;
    };
    struct SetAllAnswer {
        ServerResult result = ServerResult::Fail;
        std::string message;
    };
    struct LoadAnswer {
        ServerResult result = ServerResult::Fail;
        Copy copy;
        std::string message;
    };
    struct LoadAllAnswer {
        ServerResult result = ServerResult::Fail;
        Copies copies;
        std::string message;
    };

    static std::string collection_name();
    // SkipSending: the account is played on another device by now, and the game ends here.
    static engine::Task<SetAnswer> Set(std::string key, std::string value, DateTime localTime);
    static engine::Task<SetAllAnswer> SetAll(Copies values);
    // KeyNotFound: only other keys were uploaded so far. That is no failure.
    static engine::Task<LoadAnswer> Load(std::string key);
    static engine::Task<LoadAllAnswer> LoadAll();

    // The same for any player's document, as far as the access rules allow it.
    enum class Dated { ByDevice, ByServer };  // which time a written copy gets
    static engine::Task<SetAllAnswer> SetAllIn(engine::DocumentPath path, Copies values, Dated dated);
    static engine::Task<LoadAnswer> LoadFrom(engine::DocumentPath path, std::string key);
    static engine::Task<LoadAllAnswer> LoadAllFrom(engine::DocumentPath path);

    static int GetUtf8Bytes(std::string_view text) { return static_cast<int>(text.size()); }
};

}  // namespace orvanthal
