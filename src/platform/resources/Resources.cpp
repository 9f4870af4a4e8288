#include "platform/resources/Resources.h"

#include <algorithm>
#include <array>
#include <fstream>
#include <iterator>

namespace engine {
namespace {

// Beside the program, or beside a folder that it lies in (tests and tools of a build).
std::filesystem::path findFolder() {
    const std::filesystem::path program = std::filesystem::read_symlink("/proc/self/exe");
    for (auto above = program.parent_path(); above != above.root_path(); above = above.parent_path()) {
        if (std::filesystem::is_directory(above / "assets")) return above / "assets";
    }
    return program.parent_path() / "assets";
}

std::filesystem::path& folder() {
    static std::filesystem::path path = findFolder();
    return path;
}

std::array<std::filesystem::path, 2> foldersOf(std::string_view kind) {
    return {folder() / kind, folder() / "generated" / kind};
}

constexpr std::string_view endings[] = {"",     ".xml", ".svg", ".png", ".json", ".txt",
                                        ".wav", ".ogg", ".ttf", ".otf", ".ttc",  ".woff"};

}  // namespace

void Resources::SetFolder(std::filesystem::path newFolder) { folder() = std::move(newFolder); }

std::filesystem::path Resources::Folder() { return folder(); }

std::optional<std::filesystem::path> Resources::File(std::string_view kind, std::string_view name) {
    for (const std::filesystem::path& root : foldersOf(kind)) {
        const std::string start = (root / name).string();
        for (const std::string_view ending : endings) {
            std::filesystem::path file = start + std::string(ending);
            if (std::filesystem::is_regular_file(file)) return file;
        }
    }
    return {};
}

std::optional<std::string> Resources::Text(std::string_view name) {
    const auto file = File("texts", name);
    if (!file) return {};
    std::ifstream in(*file, std::ios::binary);
    return std::string(std::istreambuf_iterator<char>(in), {});
}

std::vector<std::string> Resources::Names(std::string_view kind) {
    std::vector<std::string> names;
    const auto options = std::filesystem::directory_options::follow_directory_symlink;
    for (const std::filesystem::path& root : foldersOf(kind)) {
        if (!std::filesystem::is_directory(root)) continue;
        for (const auto& entry : std::filesystem::recursive_directory_iterator(root, options)) {
            if (!entry.is_regular_file() || entry.path().extension() == ".md") continue;
            names.push_back(entry.path().lexically_relative(root).replace_extension().generic_string());
        }
    }
    std::sort(names.begin(), names.end());
    return names;
}

}  // namespace engine
