/*
 * Declares static lookups by id for the missions of one table, all read from a single shared Table
 * that lives as long as the program.
 */
#pragma once

#include <string>

#include "data/reading/ProgressLists.h"
#include "data/reading/Table.h"

namespace orvanthal {

class Cells;
class Sheet;

// Fields not set keep these defaults, so a row without a target_value accepts any target.
struct PassQuestRow {
    std::string type;
    int progress_max = 0;
    std::string progress_type;
    int target_value = -1;  // -1: any
    int reward_amount = 0;
    int name_id = 0;
};

// The missions of the season pass.
class json_pass_quest : public ProgressLists<json_pass_quest> {
public:
    static void Load(const Sheet& sheet);

    static const std::string& type(int id);
    static const std::string& name(int id);
    static int progress_max(int id);
    static const std::string& progress_type(int id);
    static int reward_exp(int id);  // experience of the pass
    static int target_value(int id);

    static inline Table<PassQuestRow> data{"pass_quest"};

private:
    static void Set_data(int id, const Cells& cells);
};

}  // namespace orvanthal
