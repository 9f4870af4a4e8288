#pragma once

#include <string>

#include "app/tool/DateTime.h"

namespace orvanthal {

// The server's copies of the player's saves that this device knows of, by their times: the one that its data
// builds on, and those that it has sent since. Whatever other copy the server has is another device's, and
// wins over the files here, however late these were written. Kept in a file beside them.
class KnownCopies {
public:
    // For a change of player.
    static void Load(const std::string& owner);

    // The data in memory is that copy, or was a moment ago.
    static void SetBase(const std::string& key, DateTime time);
    // Before it is sent: it may arrive, and the answer to it never.
    static void Add(const std::string& key, DateTime time);
    // True also where nobody knows: the note may have been lost, or the server's copy has no time. And of a
    // copy that is older than all of them: it is this device's own of before, or a backup that the studio put
    // there.
    static bool Has(const std::string& key, DateTime time);

    // Before a save that builds on them. Throws engine::FileError when there is no room.
    static void Write();
    static void Forget();  // with the player's files

private:
    static inline bool isWritten = true;
};

}  // namespace orvanthal
