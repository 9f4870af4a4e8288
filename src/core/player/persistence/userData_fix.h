#pragma once

#include "app/state/PerPlayer.h"
#include "platform/tasks/Task.h"

namespace orvanthal {

// Brings data saved by older versions of the game up to date. Each repair runs once a player: it looks at its
// flag first, and sets it when it is done.
class userData_fix {
public:
    static engine::Task<> Fix();

    static void Fix_20251022();  // stats of single towers
    static void Fix_20251109();  // features that were open already
    static void Fix_20251204();  // time stamps without a time
    static void Fix_20251213();  // filters all on
    static void Fix_20260120();  // slots with items that are gone
    static void Fix_20260122();  // items under ids of their own
    static void Fix_20260210();  // life towers that don't exist
    static void Fix_20260215();  // the first deck
    static void Fix_20260306();  // life towers under another item's id

    // The flags, as player stats.
    static constexpr const char* FIX_20251022 = "fix20251022";
    static constexpr const char* FIX_20251209 = "fix20251209";  // of Fix_20251109
    static constexpr const char* FIX_20251204 = "fix20251204";
    static constexpr const char* FIX_20251213 = "fix20251213";
    static constexpr const char* FIX_20260120 = "fix20260120";
    static constexpr const char* FIX_20260122 = "fix20260122";
    static constexpr const char* FIX_20260210 = "fix20260210";
    static constexpr const char* FIX_20260215 = "fix20260215";
    static constexpr const char* FIX_20260306 = "fix20260306-3";

    static inline PerPlayer<bool> isFixed = false;
};

}  // namespace orvanthal
