#include "platform/hosted/Hosted.h"

#include <cctype>

#include "platform/resources/Resources.h"

namespace engine {
namespace {

std::filesystem::path ownFolder;

// Letters that an address can't hold as they are become "%20" and the like.
std::string escaped(const std::string& path) {
    static constexpr char digits[] = "0123456789ABCDEF";
    std::string text;
    for (const char letter : path) {
        const auto byte = static_cast<unsigned char>(letter);
        if (byte < 128 &&
            (std::isalnum(byte) || std::string_view("/-._~").find(letter) != std::string_view::npos)) {
            text += letter;
        } else {
            text += {'%', digits[byte / 16], digits[byte % 16]};
        }
    }
    return text;
}

}  // namespace

std::filesystem::path Hosted::Folder() {
    return ownFolder.empty() ? Resources::Folder().parent_path() / "content/hosted" : ownFolder;
}

void Hosted::SetFolder(std::filesystem::path folder) { ownFolder = std::move(folder); }

std::string Hosted::Address() {
    return "file://" + escaped(std::filesystem::absolute(Folder()).generic_string());
}

}  // namespace engine
