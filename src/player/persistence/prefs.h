#pragma once

#include <optional>
#include <string>
#include <string_view>
#include <vector>

namespace orvanthal {

// Typed values that stay on this device. A type tag travels with each value: "int", "list_int",
// "dic_string_string" … (see prefs.cpp). A value is read as the C++ type of its tag; lists are vectors, maps
// are OrderedMap and IdMap.
class prefs {
public:
    template <class T>
    static void Set_data(std::string_view key, std::string_view tag, const T& value);
    // Nothing when there is no such value or it has another type. Throws for a damaged one.
    template <class T>
    static std::optional<T> Get_data(std::string_view key);

    static void Save_string(std::string_view key, std::string_view text);
    // The tag and the text, split at every "|": a text is cut at its first "|".
    static std::vector<std::string> Load_string(std::string_view key);
    static bool Is(std::string_view key);
    static void Del(std::string_view key);
};

}  // namespace orvanthal
