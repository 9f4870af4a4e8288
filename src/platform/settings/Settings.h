#pragma once

#include <string>
#include <string_view>

namespace engine {

// Addresses, ids and keys of the outside services. They differ from one release to the next and never stand
// in code: the game ships assets/texts/settings.json, and a settings.json in the data folder replaces single
// values. assets/texts/README.md lists them.
class Settings {
public:
    // A setting that neither file has is reported once and reads as an empty text.
    static std::string Text(std::string_view name);

    // Takes the place of a value that ships with the game, before anybody asks for one: tests and scripted
    // games stay on this machine, whatever the game is set up for.
    static void Replace(const std::string& name, const std::string& value);
};

}  // namespace engine
