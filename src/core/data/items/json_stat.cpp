/*
 * Reads the player stats into a table keyed by their text id, and the getters each pass on one
 * field of a row.
 */
#include "data/items/json_stat.h"

#include "data/reading/Cells.h"

namespace orvanthal {

void json_stat::Load(const Sheet& sheet) {
    for (const Cells& cells : sheet.RowsWith({"use"})) {
        // The row filter asks only for "use", so the id is demanded here.
        cells.Need({"id"});
        const std::string id = cells.Text("id");
        // The values follow the order of StatRow's fields. Two swapped whole numbers would still
        // compile.
        const StatRow row{cells.Whole("max_level", 0), cells.Whole("cost_default", 0),
                          cells.Decimal("increase"), cells.Whole("type", 0), cells.Has("upgrade")};
        if (!data.Add(id, row)) cells.RefuseRepeated("", id);
    }
}

int json_stat::cost_default(std::string_view id) { return data.At(id).cost_default; }
int json_stat::max_level(std::string_view id) { return data.At(id).max_level; }
int json_stat::type(std::string_view id) { return data.At(id).type; }
float json_stat::increase(std::string_view id) { return data.At(id).increase; }
bool json_stat::isAbleUpgrade(std::string_view id) { return data.At(id).upgrade; }

}  // namespace orvanthal
