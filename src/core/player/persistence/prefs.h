#pragma once

#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "app/tool/DateTime.h"
#include "platform/base/OrderedMap.h"
#include "player/store/Record.h"

namespace orvanthal {

// Typed values that stay on this device. Each is stored with the tag of its type: "int", "list_int",
// "dic_string_string" … prefs.cpp lists the tags and their C++ types; other types don't link.
//
//     prefs::Set_data("checked_notice_id", "list_int", ids);
//     ids = prefs::Get_data<std::vector<int>>("checked_notice_id").value_or(std::vector<int>{});
//
// No write fails for those who call: what the device refuses counts all the same, and SaveTrouble sees to it.
class prefs {
public:
    template <class T>
    static void Set_data(std::string_view key, std::string_view tag, const T& value);
    // Nothing when there is no such value, or only one of another type or a damaged one.
    template <class T>
    static std::optional<T> Get_data(std::string_view key);

    static void Save_string(std::string_view key, std::string_view text);
    // What is stored for a text. Safe from every thread: a large one would stall a frame.
    static std::string Packed(std::string_view text);
    // The tag and the text, split at every "|": a stored text ends at its first "|".
    static std::vector<std::string> Load_string(std::string_view key);
    static bool Is(std::string_view key);
    static void Del(std::string_view key);

    // --- Nothing in the game calls these. ---
    template <class T>
    static bool isNull(const std::optional<T>& value) {  // nothing, or an empty text or container
        if constexpr (requires { value->empty(); }) return !value || value->empty();
        return !value;
    }

    // Records whose properties get their kinds by their names. A missing key gives an empty map, a damaged
    // value throws; writing an empty map deletes the key.
    static engine::OrderedMap<Record> Get_dicString_dicString_object(std::string_view key);
    static engine::OrderedMap<engine::IdMap<Record>> Get_dicString_dicInt_dicString_object(
        std::string_view key);
    static engine::IdMap<Record> Get_dicInt_dicString_object(std::string_view key);
    static void Set_dicInt_dicString_object(std::string_view key, std::string_view tag,
                                            const engine::IdMap<Record>& records);
    static engine::OrderedMap<DateTime> Get_dicString_dateTime(std::string_view key);
    static void Set_dicString_dateTime(std::string_view key, const engine::OrderedMap<DateTime>& moments);
};

}  // namespace orvanthal
