/*
 * Loads the notices and puts one together in the player's language. Set_data changes data, ids and
 * last_id together, and only after the date has passed, so a notice that is left out leaves no
 * trace in them.
 */
#include "data/texts/json_notice.h"

#include <algorithm>

#include "data/reading/Cells.h"
#include "data/reading/days.h"
#include "player/store/userData.h"

namespace orvanthal {

void json_notice::Load(const Sheet& sheet) {
    for (const Cells& cells : sheet.RowsWith({"id"})) Set_data(cells.Whole("id", 0), cells);
}

void json_notice::Set_data(int id, const Cells& cells) {
    const std::optional<DateTime> date = readDay(cells.Text("date"));
    // The first dot must follow four characters: "2025.3.7" has it at index 4, "25.3.7" at 2 and
    // is left out.
    const bool hasWholeYear = cells.Text("date").find('.') == 4;
    if (!date || !hasWholeYear)  // the others are still worth reading
        return cells.Complain("date", "is no date such as 2025.3.7, so the notice is left out");
    NoticeRow* row = data.Add(id);
    if (!row) cells.RefuseRepeated("! ERROR. duplicated ui id : ", id);
    row->date = *date;
    row->type = cells.Text("type");
    // Without a version the row keeps -1, which stands for every version.
    if (cells.Has("version")) row->version = cells.Decimal("version");
    row->read_only = cells.Has("read_only");
    row->texts.Read(cells);
    // Rows need not be sorted: ids 7 and then 3 leave 7.
    last_id = std::max(last_id, id);
    ids.push_back(id);
}

std::optional<NoticeItem> json_notice::GetItem(int id) {
    const NoticeRow* row = data.Find(id);
    if (!row) return {};
    NoticeItem notice;
    notice.date = row->date;
    const std::string* text = row->texts.Find(userData::language());
    // A missing column and an empty cell both fall back to English here, whereas strs does not
    // fall back at all.
    notice.content = text && !text->empty() ? *text : row->texts.English();
    if (notice.content.empty()) return {};
    notice.type = row->type;
    notice.VERSION = row->version;
    return notice;
}

// With nothing loaded last_id is 0, which finds no row and gives nothing.
std::optional<NoticeItem> json_notice::GetLastItem() { return GetItem(last_id); }

bool json_notice::isReadyOnly(int id) { return data.At(id).read_only; }

const std::string& json_notice::strs(int id) {
    const std::string* text = data.At(id).texts.Find(userData::language());
    return text ? *text : nothing;
}

bool json_notice::hasKey(int id) { return data.Contains(id); }

}  // namespace orvanthal
