#pragma once

#include <string>
#include <vector>

#include "platform/tasks/Task.h"

namespace orvanthal {

// Brings data saved by older versions of the game up to date. Each repair runs once a player and leaves a
// flag.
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

    static inline bool isFixed = false;
};

}  // namespace orvanthal
