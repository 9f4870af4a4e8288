#pragma once

#include <array>
#include <string_view>

#include "platform/base/OrderedMap.h"
#include "player/store/Record.h"

namespace orvanthal {

// Works out the stats that the deck's towers and the life tower begin a battle with: the owned record, raised
// by level, grade, slots, parts, research, magic stones and artifacts.
class ItemManager {
public:
    static void Set_stats();
    // The record itself, which stays where it is until the next Set_stats. An empty one for an id that has
    // none.
    static Record& get_base_stats(int unique_id);
    // Takes back what skills did to a record.
    static void Restore_stats(int unique_id);

    // Seconds between two deeds: a bonus shortens them.
    static constexpr std::array<std::string_view, 3> speed_keys{"cool_produce", "cool_atk", "cool_spawn"};
    static bool IsSpeedKey(std::string_view stat_key);

    static inline engine::IdMap<Record> unit_base_stats;

private:
    static inline engine::IdMap<Record> untouched;
};

}  // namespace orvanthal
