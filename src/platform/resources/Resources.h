#pragma once

#include <filesystem>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

namespace engine {

// The packed resources: everything under assets/ that ships with the game, read by name and without an
// ending ("new/fx/tDamage"). Each kind has its folder: pictures, templates, animations, sounds, fonts, texts.
// What the build makes of a kind lies in a folder of the same name below "generated".
class Resources {
public:
    // By default the folder "assets" beside the program.
    static void SetFolder(std::filesystem::path folder);
    static std::filesystem::path Folder();

    // The file of a resource, whichever of the endings it has; nothing when there is none.
    static std::optional<std::filesystem::path> File(std::string_view kind, std::string_view name);
    // The content of a text resource ("configs_sys", "_json/language_system"); nothing when there is none.
    static std::optional<std::string> Text(std::string_view name);
    // The names of all resources of a kind, sorted.
    static std::vector<std::string> Names(std::string_view kind);
};

}  // namespace engine
