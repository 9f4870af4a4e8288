#pragma once

#include <optional>
#include <string>
#include <string_view>

namespace engine {

// Small values that the device keeps for the game, by name. Each is on disk when Set returns. Where the
// device takes no writes (no room, a closed folder), the game goes on with it all the same, and Write brings
// everything to disk in one go once that is possible. A damaged store is set aside and reported, and the game
// goes on with an empty one. Only the very first call can fail, when there is no store and none can be made.
class Preferences {
public:
    static bool Has(std::string_view name);
    static std::optional<std::string> Get(std::string_view name);
    static std::string GetText(std::string_view name, std::string_view otherwise = "");
    static int GetWhole(std::string_view name, int otherwise = 0);
    static void Set(std::string_view name, std::string_view text);
    static void Set(std::string_view name, int number);
    static void Delete(std::string_view name);
    static void DeleteAll();

    // For what is to be on disk now or not at all, and tells which. If not, the former value stays.
    static bool TrySet(std::string_view name, std::string_view text);

    // Whether all is on disk now; writes what is not yet there.
    static bool Write();
    // Hears of each time that the device refuses something, unless it was only tried.
    static inline void (*onRefusal)(const std::string& reason) = [](const std::string&) {};

    // Closes the store: the next call opens the one of the data folder anew.
    static void Close();
};

}  // namespace engine
