#pragma once

#include <filesystem>

namespace engine {

// Where the embedded services find what a server would hand out: tables, texts, seeds and access rules.
class Hosted {
public:
    // By default the folder "content" beside the program.
    static std::filesystem::path Folder();
    static void SetFolder(std::filesystem::path folder);
};

}  // namespace engine
