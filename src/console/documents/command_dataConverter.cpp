/*
 * Sorts a decompressed save into the static fields of command_firebase_gameData. The save is an
 * object whose values are JSON texts in their own right. Set_loadData picks a taker by storage key
 * and offers it one member after another; the taker parses the text, assigns the matching field
 * and says whether it knew the name.
 */
#include "console/documents/command_dataConverter.h"

#include "console/documents/command_firebase_gameData.h"
#include "platform/base/Log.h"
#include "player/persistence/JsonReader.h"
#include "player/persistence/data_convert_myItems.h"

namespace orvanthal {
namespace {

using Inspected = command_firebase_gameData;

// The type of the field decides how the text is read. Reading comes before the assignment, so a
// text that throws leaves this field as it was.
template <class T>
bool takeMember(T& field, const std::string& name, const std::string& json) {
    engine::Log::Info("@ STR " + name + " : " + json);
    field = JsonReader::Read<T>(json);
    return true;
}

bool takeProcessMember(const std::string& member, const std::string& json) {
    if (member == "quest") return takeMember(Inspected::data_quest, "QUEST", json);
    if (member == "conditionShopKeys")
        return takeMember(Inspected::conditionShopKeys, "CONDITION SHOP KEYS", json);
    if (member == "time_stamps") return takeMember(Inspected::data_timeStamps, "TIME STAMPS", json);
    if (member == "tutorial_complete")
        return takeMember(Inspected::completed_tutorial_topics, "TUTORIAL COMPLETE", json);
    if (member == "post") return takeMember(Inspected::data_post, "POST", json);
    if (member == "routine_event") return takeMember(Inspected::data_routine_event, "ROUTINE EVENT", json);
    // The only process member that is converted before it is read: its saved form goes through
    // Chg_toLoad first.
    if (member == "player_stats")
        return takeMember(Inspected::data_player_stats, "PLAYER STATS",
                          userData_dataConverter::Chg_toLoad(json));
    if (member == "decks") return takeMember(Inspected::data_decks, "DECKS", json);
    if (member == "enhance") return takeMember(Inspected::data_enhance, "ENHANCE", json);
    if (member == "isNews") return takeMember(Inspected::data_isNews, "IS NEW", json);
    return false;
}

// Both item lists pass through the same two conversions and differ only in the field they end up
// in.
bool takeItemsMember(const std::string& member, const std::string& json) {
    if (member != "my_items" && member != "my_items_temp") return false;
    (member == "my_items" ? Inspected::data_myItems : Inspected::data_myItems_temp) =
        command_dataConverter::ChgMyItemDic(data_convert_myItems::Chg_toLoad(json));
    return true;
}

void logShopStamps() {
    for (const auto& [key, value] : Inspected::data_timeStamps) {
        if (key.find("shop") != std::string::npos)
            engine::Log::Info("<b>LOAD TIME STAMP</b> key : " + key + " | value : " + value);
    }
}

}  // namespace

bool command_dataConverter::Set_loadData(std::string storageKey, const std::string& loadedData_decompressed) {
    // This only logs; the read below is tried all the same.
    if (loadedData_decompressed.find("||||") != std::string::npos) engine::Log::Error("COMPERSSED STRING");
    // Takes out every "_force", six characters at a time, so "items_force" is treated as "items".
    for (size_t place; (place = storageKey.find("_force")) != std::string::npos;) storageKey.erase(place, 6);
    if (storageKey != "items" && storageKey != "process") return false;
    const auto take = storageKey == "items" ? takeItemsMember : takeProcessMember;
    const engine::Json save = engine::ReadJson(loadedData_decompressed);
    bool isApplied = false;
    for (const auto& [member, json] : JsonReader::Object(save)) {
        // The |= calls take for every member; a short-circuiting || would stop after the first
        // hit. If one member throws, those before it stay applied.
        isApplied |= take(member, json.get<std::string>());
        if (member == "time_stamps") logShopStamps();
    }
    return isApplied;
}

}  // namespace orvanthal
