#include "player/persistence/userData_dataConverter.h"

#include <functional>
#include <stdexcept>

#include "app/tool/compressor.h"
#include "platform/base/Log.h"
#include "player/persistence/JsonReader.h"
#include "player/persistence/JsonWriter.h"
#include "player/persistence/PropertyKinds.h"
#include "player/persistence/data_convert_myItems.h"

namespace orvanthal {
namespace {

using Kind = PropertyKinds::Kind;

bool isItems(std::string_view key) { return key == "items" || key == "data_items"; }
bool isProcess(std::string_view key) { return key == "process" || key == "data_process"; }

const PropertyKinds& itemKinds() {
    static const PropertyKinds kinds{
        {{Kind::Whole, {"id", "level_id", "grade_id", "part_count", "bullet_count", "stone_id"}},
         {Kind::Text, {"type", "stat_type", "level_reward_type"}},
         {Kind::Flag, {"equipped"}}},
        {{Kind::Text, {"buff_type"}}, {Kind::Whole, {"buff_id", "part_slot"}}}};
    return kinds;
}

// ---- Writing

template <class T>
void addMember(JsonWriter& save, std::string_view name, const T& field, const KeyTable* codes = nullptr) {
    if (field.empty()) return;
    const std::string json = JsonWriter::Write(field);
    save.Name(name);
    save.Add(codes ? codes->Apply(json) : json);
}

void addItem(JsonWriter& writer, const Record& item) {
    writer.Open('{');
    for (const auto& [name, value] : item) {
        writer.Name(name);
        // Whole numbers that became fractions on their way would read as broken in other versions.
        if (std::holds_alternative<float>(value) && itemKinds().Of(name) == Kind::Whole) {
            writer.Add(item.Int(name));
        } else {
            writer.Add(value);
        }
    }
    writer.Close('}');
}

void addItems(JsonWriter& save, std::string_view name, const userData::ItemsByCategory& categories) {
    if (categories.empty()) return;
    constexpr size_t lettersOfAnItem = 256;
    size_t count = 0;
    for (const auto& category : categories) count += category.second.size();
    JsonWriter inner;
    inner.Expect(count * lettersOfAnItem);
    save.Expect(count * lettersOfAnItem);
    inner.Open('{');
    for (const auto& [category, items] : categories) {
        inner.Name(category);
        inner.Open('{');
        for (const auto& [uniqueId, item] : items) {
            inner.Name(uniqueId);
            addItem(inner, item);
        }
        inner.Close('}');
    }
    inner.Close('}');
    save.Name(name);
    save.Add(data_convert_myItems::Chg_toSave(inner.Take()));
}

// ---- Reading: first everything into changes, then all changes at once, so that a damaged text changes
// nothing.

using Changes = std::vector<std::function<void()>>;

template <class T>
std::function<void()> replace(PerPlayer<T>& field, const std::string& json) {
    return [&field, value = JsonReader::Read<T>(json)] { field = value; };
}

std::function<void()> processChange(const std::string& member, const std::string& json) {
    if (member == "isNews") return replace(userData::data_isNews, json);
    if (member == "player_stats") {
        return replace(userData::data_player_stats, userData_dataConverter::Chg_toLoad(json));
    }
    if (member == "routine_event") return replace(userData::data_routine_event, json);
    if (member == "decks") return replace(userData::data_decks, json);
    if (member == "enhance") return replace(userData::data_enhance, json);
    if (member == "time_stamps") return replace(userData::data_timeStamps, json);
    if (member == "conditionShopKeys") return replace(userData::conditionShopKeys, json);
    if (member == "tutorial_complete") return replace(userData::completed_tutorial_topics, json);
    if (member == "quest") return replace(userData::data_quest, json);
    if (member == "collection") return replace(userData::data_collection, json);
    if (member == "post") return replace(userData::data_post, json);
    return nullptr;
}

std::function<void()> itemsChange(const std::string& member, const std::string& json) {
    if (member == "orders") return replace(userData::data_items_orders, json);
    if (member != "my_items" && member != "my_items_temp") return nullptr;
    auto& field = member == "my_items" ? userData::data_myItems : userData::data_myItems_temp;
    return [&field, items = userData_dataConverter::ChgMyItemDic(data_convert_myItems::Chg_toLoad(json))] {
        field = items;
    };
}

Changes readChanges(std::string_view key, const std::string& saveData) {
    std::string name(key);
    for (size_t place; (place = name.find("_force")) != std::string::npos;) name.erase(place, 6);
    Changes changes;
    if (!isItems(name) && !isProcess(name)) return changes;
    const engine::Json save = engine::ReadJson(saveData);
    for (const auto& [member, json] : JsonReader::Object(save)) {
        const std::string inner = json.get<std::string>();
        auto change = isItems(name) ? itemsChange(member, inner) : processChange(member, inner);
        if (change) changes.push_back(std::move(change));
    }
    return changes;
}

}  // namespace

std::string userData_dataConverter::MakeSaveData(std::string_view key) {
    JsonWriter save;
    if (isItems(key)) {
        save.Open('{');
        addItems(save, "my_items", userData::data_myItems);
        addItems(save, "my_items_temp", userData::data_myItems_temp);
        addMember(save, "orders", userData::data_items_orders);
        save.Close('}');
    } else if (isProcess(key)) {
        save.Open('{');
        addMember(save, "isNews", userData::data_isNews);
        addMember(save, "player_stats", userData::data_player_stats, &KEYS_SAVE());
        addMember(save, "routine_event", userData::data_routine_event);
        addMember(save, "decks", userData::data_decks);
        addMember(save, "enhance", userData::data_enhance);
        addMember(save, "time_stamps", userData::data_timeStamps);
        addMember(save, "conditionShopKeys", userData::conditionShopKeys);
        addMember(save, "tutorial_complete", userData::completed_tutorial_topics);
        addMember(save, "quest", userData::data_quest);
        addMember(save, "collection", userData::data_collection);
        addMember(save, "post", userData::data_post);
        save.Close('}');
    }
    return save.Take();
}

std::string userData_dataConverter::Get_saveData_compressed(std::string_view key) {
    const std::string packed = compressor::CompressString(MakeSaveData(key));
    return packed.empty() ? "" : std::string(prefix) + packed;
}

std::string userData_dataConverter::Decompress(const std::string& text) {
    return text.starts_with(prefix) ? compressor::DecompressString(text.substr(prefix.size())) : text;
}

bool userData_dataConverter::Set_loadData(std::string_view key, const std::string& saveData) {
    if (saveData.starts_with("||||")) {  // further on, the bars may be part of a post's title
        engine::Log::Error("COMPERSSED STRING");
        return false;
    }
    const Changes changes = readChanges(key, saveData);
    for (const auto& change : changes) change();
    return !changes.empty();
}

bool userData_dataConverter::IsReadable(std::string_view key, const std::string& blob) {
    try {
        const std::string save = Decompress(blob);
        return !readChanges(key, save).empty() || save == "{}";
    } catch (const std::exception& error) {
        engine::Log::Error("a saved \"" + std::string(key) + "\" is damaged: " + error.what());
        return false;
    }
}

userData::ItemsByCategory userData_dataConverter::ChgMyItemDic(const std::string& json) {
    return itemKinds().ReadItems(json);
}

const KeyTable& userData_dataConverter::KEYS_SAVE() {
    static const KeyTable table{
        {"level_id", "LI"},
        {"exp", "EX"},
        {"selected_map_general_stage_id", "GS"},
        {"selected_map_tiny_stage_id", "TS"},
        {"selected_map_boss_stage_id", "BS"},
        {"selected_map_hell_stage_id", "HS"},
        {"selected_unit_deck_id", "UD"},
        {"selected_artifact_deck_id", "AD"},
        {"selected_totem_deck_id", "TD"},
        {"base_deco_id", "DC"},
        {"general", "MG"},
        {"tiny", "MT"},
        {"boss", "MB"},
        {"hell", "MH"},
        {"infinite", "MI"},
        {"is_show_offscreen_indicator", "OI"},
        {"is_selection_multi", "SM"},
        {"is_move_short_touch", "ST"},
        {"purchased_count", "PC"},
        {"is_used_my_referralcode", "RC"},
        {"is_received_referral_reward", "RR"},
    };
    return table;
}

const KeyTable& userData_dataConverter::KEYS_LOAD() {
    static const KeyTable table = KEYS_SAVE().Reversed();
    return table;
}

}  // namespace orvanthal
