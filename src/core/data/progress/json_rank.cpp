/*
 * Keeps a starting day for each ranking channel and finds the channel a player belongs to from the
 * day of joining.
 */
#include "data/progress/json_rank.h"

#include <algorithm>

#include "data/json.h"
#include "data/reading/Cells.h"
#include "data/reading/days.h"

namespace orvanthal {

void json_rank::Load(const Sheet& sheet) {
    for (const Cells& cells : sheet.RowsWith({"channel"})) Set_data(cells.Whole("channel", 0), cells);
}

void json_rank::Set_data(int channel, const Cells& cells) {
    // The first row of a channel counts. Later ones are skipped before their date is read, so it
    // isn't checked.
    if (data.Contains(channel)) return;
    const std::optional<DateTime> date = readDay(cells.Text("date"));
    if (!date) cells.Refuse("\"" + cells.Text("date") + "\" is no date such as 2025.3.7");
    data.Add(channel, {*date, cells.Whole("name_id", -1)});
}

int json_rank::Get_channel(DateTime joinedDay) {
    int channel = 0;
    DateTime latest = DateTime::min();
    for (const auto& [id, row] : data) {
        // Keeps the latest start that isn't after the joining day. With starts on 1 March and 1
        // April, joining on 20 March gives the March channel; joining before both gives 0.
        if (row.date > joinedDay || row.date < latest) continue;
        channel = id;
        latest = row.date;
    }
    return channel;
}

const std::string& json_rank::Get_channel_name(int channel) { return json::strUI(data.At(channel).name_id); }

}  // namespace orvanthal
