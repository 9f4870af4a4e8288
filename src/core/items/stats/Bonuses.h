#pragma once

#include <string_view>

#include "platform/base/OrderedMap.h"

namespace orvanthal {

// What the player's gear adds to one tower: sums by increase type ("amount", "rate") and stat. Both keep the
// order in which they first came, and the result depends on it (see ItemManager).
class Bonuses {
public:
    void Add(std::string_view increase_type, std::string_view stat_key, float value) {
        sums[increase_type][stat_key] += value;
    }
    // A row of the upgrade table, so many times. The id -1, of a cell that names no row, adds nothing.
    void AddUpgrade(int upgrade_id, int times = 1);
    // The rows that the grades from 1 up to this one bring.
    void AddGrades(int (*upgrade_id_by_grade)(int id, int grade_id), int id, int grade_id);

    engine::OrderedMap<engine::OrderedMap<float>> sums;
};

// By the unique id of an owned tower; configs::ID_ALL stands for every tower.
using BonusTable = engine::IdMap<Bonuses>;

}  // namespace orvanthal
