#include "platform/hosted/Hosted.h"

#include "platform/resources/Resources.h"

namespace engine {
namespace {

std::filesystem::path ownFolder;

}  // namespace

std::filesystem::path Hosted::Folder() {
    return ownFolder.empty() ? Resources::Folder().parent_path() / "content" : ownFolder;
}

void Hosted::SetFolder(std::filesystem::path folder) { ownFolder = std::move(folder); }

}  // namespace engine
