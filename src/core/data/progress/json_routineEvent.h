#pragma once

#include <string>
#include <vector>

#include "data/reading/Table.h"

namespace orvanthal {

class Cells;
class Sheet;

struct RoutineEventRow {
    std::string reward_key;  // a resource
    int reward_amount = 0;
    int reward_limit = 0;             // how often it can be bought
    std::vector<std::string> season;  // the rounds that offer it
    int price = 0;                    // in the event's currency
    int name_id = 0;
};

// The offers of the event that comes back every quarter.
class json_routineEvent {
public:
    static void Load(const Sheet& sheet);

    static const std::string& reward_key(int id);
    static const std::string& name(int id);
    static int reward_amount(int id);
    static int reward_limit(int id);
    static int price_amount(int id);
    static bool isAbleThisSeason(int id, int season);

    static inline Table<RoutineEventRow> data{"routine_event"};

private:
    static void Set_data(int id, const Cells& cells);
};

}  // namespace orvanthal
