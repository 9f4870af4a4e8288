#pragma once

#include <string>
#include <string_view>

#include "player/persistence/KeyTable.h"
#include "player/store/userData.h"

namespace orvanthal {

// Turns the player's data into the save blob and back. There are two blobs, "process" and "items" (their old
// names "data_process" and "data_items" still count). A blob is "|||||" and the packed text of a JSON object,
// in which long names of stats are written as two letters.
class userData_dataConverter {
public:
    static constexpr std::string_view prefix = "|||||";

    static std::string MakeSaveData(std::string_view key);
    static std::string Get_saveData_compressed(std::string_view key);
    static std::string Decompress(const std::string& text);  // a text that isn't packed comes back as it is
    // Replaces what the JSON holds and leaves the rest. Throws when any of it can't be read, and then nothing
    // was changed. False when there was nothing to apply.
    static bool Set_loadData(std::string_view key, const std::string& saveData);
    // Whether a blob could be applied as a whole.
    static bool IsReadable(std::string_view key, const std::string& blob);

    static userData::ItemsByCategory ChgMyItemDic(const std::string& json);  // with long names

    // The two-letter names of stats.
    static const KeyTable& KEYS_SAVE();
    static const KeyTable& KEYS_LOAD();
    static std::string Chg_toLoad(std::string_view json) { return KEYS_LOAD().Apply(json); }

    // --- Nothing in the game calls these. ---
    static std::string Chg_toSave(std::string_view json) { return KEYS_SAVE().Apply(json); }
};

}  // namespace orvanthal
