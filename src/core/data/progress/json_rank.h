#pragma once

#include <string>

#include "app/tool/DateTime.h"
#include "data/reading/Table.h"

namespace orvanthal {

class Cells;
class Sheet;

struct RankRow {
    DateTime date;  // the first day of the channel
    int name_id = -1;
};

// The leaderboard's channels: a player belongs to the last one that began before the account did.
class json_rank {
public:
    static void Load(const Sheet& sheet);

    static int Get_channel(DateTime joinedDay);  // 0 when none fits
    static const std::string& Get_channel_name(int channel);

    static inline Table<RankRow> data{"rank"};

private:
    static void Set_data(int channel, const Cells& cells);
};

}  // namespace orvanthal
