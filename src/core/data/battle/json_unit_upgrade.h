#pragma once

#include <string>
#include <string_view>

#include "data/reading/Table.h"
#include "platform/base/OrderedMap.h"

namespace orvanthal {

class Cells;
class Sheet;

struct UnitUpgradeRow {
    int price = -1;
    float stat_amount = -1;
    bool isRate = false;   // the amount is a share of the stat
    std::string stat_key;  // what it changes
    std::string key;
    int name_id = 0;
    int desc_id = 0;
};

// Changes of a stat, which towers, artifacts, parts and magic stones name by their keys.
class json_unit_upgrade {
public:
    static void Load(const Sheet& sheet);

    static int Get_id(std::string_view key);           // -1 for an unknown key
    static const std::string& Get_upgradeKey(int id);  // the stat that changes
    static std::string increase_type(int id);          // "rate" or "amount"
    static float upgrade_amount(int id);
    static float upgrade_amount(std::string_view key);
    static std::string Get_strAmount(int id);  // 0.25 of a rate is "25"
    static const std::string& name(int id);    // "##" stands for the amount

    static inline Table<UnitUpgradeRow> data{"upgrade"};
    static inline engine::OrderedMap<int> ids_byKey;

private:
    static void Set_data(int id, const Cells& cells);

public:
    // --- Nothing in the game calls these. ---
    static const std::string& Get_key(int id);
    static const std::string& Get_upgradeKey(std::string_view key);
    static const std::string& Get_name(std::string_view key);
    static const std::string& desc(int id);
    static const std::string& Get_desc(std::string_view key);
    static int price(int id);
    static int Get_price(std::string_view key);
};

}  // namespace orvanthal
