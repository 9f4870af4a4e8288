/*
 * Loads the products into two tables: data by product id, and prices_byCode by store code, so that
 * a price can be found from either key. Set_data fills both from one row, and the getters only
 * read them.
 */
#include "data/shop/json_product.h"

#include "data/reading/Cells.h"

namespace orvanthal {

void json_product::Load(const Sheet& sheet) {
    for (const Cells& cells : sheet.RowsWith({"id", "use"})) Set_data(cells.Text("id"), cells);
}

void json_product::Set_data(const std::string& id, const Cells& cells) {
    ProductRow* row = data.Add(id);
    if (!row) cells.RefuseRepeated("! ERROR. duplicated ui id : ", id);
    cells.Need({"code"});
    row->code = cells.Text("code");
    // The values stand in the order of ProductPrice's fields: base, type, amount.
    row->price = {cells.Decimal("price_base"), cells.Text("price_type"), cells.Whole("price_amount", 0)};
    // Empty cells are skipped, so a position in rewards is not a column number: with only reward_0
    // and reward_2 filled, the latter lands at index 1.
    for (int i = 0; i <= 6; ++i) {
        const std::string reward = cells.Text("reward_" + std::to_string(i));
        if (!reward.empty()) row->rewards.push_back(reward);
    }
    row->value = cells.Decimal("value");
    row->sale_due_type = cells.Text("sale_due_type");
    row->sale_count = cells.Text("sale_count");
    // Products may share a code, so a refused repeat is no error here, unlike a repeated id above.
    prices_byCode.Add(row->code, row->price);
}

bool json_product::HasId(std::string_view id) { return data.Contains(id); }
const std::string& json_product::Get_code(std::string_view id) { return data.At(id).code; }
float json_product::Get_value(std::string_view id) { return data.At(id).value; }
const ProductPrice& json_product::Get_price(std::string_view id) { return data.At(id).price; }
const std::vector<std::string>& json_product::Get_rewards(std::string_view id) { return data.At(id).rewards; }

const std::string& json_product::Get_price_type(std::string_view code) { return prices_byCode.At(code).type; }
int json_product::Get_price_amount(std::string_view code) { return prices_byCode.At(code).amount; }
float json_product::Get_price_base_amount(std::string_view code) { return prices_byCode.At(code).base; }

}  // namespace orvanthal
