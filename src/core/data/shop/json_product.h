#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "data/reading/Table.h"

namespace orvanthal {

class Cells;
class Sheet;

struct ProductPrice {
    float base = 0;
    std::string type;  // "iap", or the resource that it is paid with
    int amount = 0;
};

struct ProductRow {
    std::string code;  // the store's own name of it
    ProductPrice price;
    std::vector<std::string> rewards;  // reward codes
    float value = 0;
    std::string sale_due_type, sale_count;
};

// What the game sells, by product ids such as "seasonpass" or "shop_3".
class json_product {
public:
    static void Load(const Sheet& sheet);

    static bool HasId(std::string_view id);
    static const std::string& Get_code(std::string_view id);
    static float Get_value(std::string_view id);
    static const ProductPrice& Get_price(std::string_view id);
    static const std::vector<std::string>& Get_rewards(std::string_view id);

    // By the code: that of the first product with it.
    static const std::string& Get_price_type(std::string_view code);
    static int Get_price_amount(std::string_view code);

    static inline Table<ProductRow, std::string> data{"product"};
    static inline Table<ProductPrice, std::string> prices_byCode{"product codes"};

private:
    static void Set_data(const std::string& id, const Cells& cells);

public:
    // --- Nothing in the game calls these. ---
    static float Get_price_base_amount(std::string_view code);
};

}  // namespace orvanthal
