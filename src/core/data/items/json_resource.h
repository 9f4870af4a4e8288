#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "data/reading/Table.h"
#include "platform/base/OrderedMap.h"

namespace orvanthal {

class Cells;
class Sheet;

struct ResourceRow {
    std::string key;
    std::string type;           // "material", "box", "item", "resource", "element" …
    int fusion_price = -1;      // so many merge into one
    std::string fusion_result;  // of this resource; empty: it can't be merged
    std::string result_amount;  // what a box yields: "3" or "3~5"
    int result_min = 0, result_max = 0;
    std::string reward_item_id, reward_type;
    int name_id = -1, desc_id = -1;
};

// Everything that can be counted: currencies, stones, boxes, materials, elements, permanent purchases.
class json_resource {
public:
    static void Load(const Sheet& sheet);

    static int id(std::string_view key);
    static const std::string& key(int id);
    static const std::string& type(int id);
    static const std::string& name(int id);
    static const std::string& name(std::string_view key);
    static const std::string& desc(int id);
    static bool isAbleToFusion(int id);
    static const std::string& fusion_result(int id);
    static int fusion_price(int id);
    static const std::string& Get_result_amount(int id);
    static int Get_result_amount_min(int id);
    static int Get_result_amount_max(int id);
    static std::vector<std::string> material_keys();
    static std::vector<std::string> box_keys();

    static inline Table<ResourceRow> data{"resource"};
    static inline engine::OrderedMap<int> ids_byKey;
    static inline engine::OrderedMap<int> ids_byDirozCode;
    static inline std::vector<int> material_ids, box_ids, powder_ids, item_ids, resource_ids, element_ids;

private:
    static void Set_data(int id, const Cells& cells);

public:
    // --- Nothing in the game calls these. ---
    static const std::string& reward_type(int id);
    static std::vector<std::string> item_keys();
    static std::vector<std::string> resource_keys_all();
};

}  // namespace orvanthal
