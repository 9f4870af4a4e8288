#pragma once

#include <optional>
#include <string>
#include <vector>

#include "app/tool/DateTime.h"
#include "data/reading/Table.h"

namespace orvanthal {

class Cells;
class Sheet;

struct ShopRow {
    std::string category;  // the tab that lists it
    int cooltime = 0;
    std::string price_type;  // "free", "iap", "ad", "diamond", "gem"
    std::string price_amount, price_amount_discount;
    std::optional<int> limit_count;
    std::string limit_day;
    std::vector<std::string> rewards;  // reward codes
    int name_id = 0, desc_id = 0;
};

// The offers of the shop.
class json_shop {
public:
    static void Load(const Sheet& sheet);

    static bool hasId(int id);
    static const std::string& name(int id);
    static const std::string& desc(int id);
    static const std::string& category(int id);
    static const std::string& price_type(int id);
    static const std::string& price_amount(int id);  // for "iap" the key of the product
    static int cooltime(int id);                     // seconds; a day when the cell is empty
    static DateTime limit_day(int id);               // ask isLimit_day first
    static const std::vector<std::string>& raw_rewards(int id);

    static inline Table<ShopRow> data{"shop"};

private:
    static void Set_data(int id, const Cells& cells);

public:
    // --- Nothing in the game calls these. ---
    static const std::string& price_amount_discount(int id);
    static int limit_count(int id);
    static bool isLimit_count(int id);
    static bool isLimit_day(int id);
};

}  // namespace orvanthal
