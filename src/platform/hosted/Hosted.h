#pragma once

#include <filesystem>
#include <string>

namespace engine {

// Where the embedded services find what a server would hand out: tables, texts, seeds and access rules.
class Hosted {
public:
    // By default the folder "content/hosted" beside the program.
    static std::filesystem::path Folder();
    static void SetFolder(std::filesystem::path folder);

    // Where the files for download begin ("file:///…/content/hosted"): what a web server's address would be.
    static std::string Address();
};

}  // namespace engine
