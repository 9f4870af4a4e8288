/*
 * Reads the shop's offers into a table and answers questions about them by id. Set_data keeps the
 * cells mostly as text; names and descriptions are kept as text numbers, and the limit day becomes
 * a DateTime only when asked for. Load has to run before the getters.
 */
#include "data/shop/json_shop.h"

#include "app/tool/tool.h"
#include "data/json.h"
#include "data/reading/Cells.h"

namespace orvanthal {
namespace {

constexpr int secondsOfADay = 86400;

}  // namespace

void json_shop::Load(const Sheet& sheet) {
    for (const Cells& cells : sheet.RowsWith({"id", "use"})) Set_data(cells.Whole("id", 0), cells);
}

void json_shop::Set_data(int id, const Cells& cells) {
    ShopRow* row = data.Add(id);
    if (!row) cells.RefuseRepeated("", id);
    cells.Need({"cooltime", "price_type", "price_amount", "price_amount_discount", "limit_count", "limit_day",
                "reward", "reward_1", "reward_2", "reward_3"});
    row->category = cells.Text("category");
    // The last argument is the fallback for an empty cell, so an offer without a cooltime gets a
    // full day and not 0.
    row->cooltime = cells.WholeIn("cooltime", cells.TextWithoutBlanks("cooltime"), secondsOfADay);
    row->price_type = cells.TextWithoutBlanks("price_type");
    row->price_amount = cells.TextWithoutBlanks("price_amount");
    row->price_amount_discount = cells.TextWithoutBlanks("price_amount_discount");
    const std::string limit = cells.TextWithoutBlanks("limit_count");
    // An empty cell leaves the optional unset, which keeps "no limit" apart from a limit of 0.
    if (!limit.empty()) row->limit_count = cells.WholeIn("limit_count", limit);
    row->limit_day = cells.TextWithoutBlanks("limit_day");
    // Filled cells keep this column order, but gaps close up: with "reward" and "reward_2" filled,
    // the second sits at index 1.
    for (const char* column : {"reward", "reward_1", "reward_2", "reward_3"}) {
        const std::string reward = cells.TextWithoutBlanks(column);
        if (!reward.empty()) row->rewards.push_back(reward);
    }
    row->name_id = cells.Whole("label_name_id", 0);
    row->desc_id = cells.Whole("label_desc_id", 0);
}

bool json_shop::hasId(int id) { return data.Contains(id); }
// Only the number is stored, so the words are looked up with each call.
const std::string& json_shop::name(int id) { return json::strUI(data.At(id).name_id); }
const std::string& json_shop::desc(int id) { return json::strUI(data.At(id).desc_id); }
const std::string& json_shop::category(int id) { return data.At(id).category; }
const std::string& json_shop::price_type(int id) { return data.At(id).price_type; }
const std::string& json_shop::price_amount(int id) { return data.At(id).price_amount; }
const std::string& json_shop::price_amount_discount(int id) { return data.At(id).price_amount_discount; }
int json_shop::cooltime(int id) { return data.At(id).cooltime; }
// Gives 0 both for no limit and for a limit of 0; isLimit_count tells them apart.
int json_shop::limit_count(int id) { return data.At(id).limit_count.value_or(0); }
bool json_shop::isLimit_count(int id) { return data.At(id).limit_count.has_value(); }
// The cell holds the day alone, so the time is added as six zeros: "20250307" is passed on as
// "20250307000000".
DateTime json_shop::limit_day(int id) { return tool::StrTimeToDateTime(data.At(id).limit_day + "000000"); }
bool json_shop::isLimit_day(int id) { return !data.At(id).limit_day.empty(); }
const std::vector<std::string>& json_shop::raw_rewards(int id) { return data.At(id).rewards; }

}  // namespace orvanthal
