#pragma once

#include <optional>
#include <string>
#include <string_view>

namespace engine {

// Small values that the device keeps for the game, by name. Each is on disk when Set returns; a full disk
// is an error that the caller sees. A damaged store is set aside and reported, and the game goes on with an
// empty one.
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

    // Closes the store: the next call opens the one of the data folder anew.
    static void Close();
};

}  // namespace engine
