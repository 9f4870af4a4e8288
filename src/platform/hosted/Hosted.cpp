#include "platform/hosted/Hosted.h"

#include <cctype>

#include "platform/files/Files.h"
#include "platform/json/Json.h"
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

Json Hosted::ServerFile(const std::filesystem::path& name) {
    const std::filesystem::path file = Folder() / "server" / name;
    Json content = Json::parse(Files::Read(file).value_or(""), nullptr, false);
    if (content.is_discarded()) throw FileError(file.string() + " is missing or no JSON: build the content");
    return content;
}

std::filesystem::path Hosted::DataFolder() { return Files::DataFolder() / "hosted"; }

}  // namespace engine
