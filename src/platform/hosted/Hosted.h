#pragma once

#include <filesystem>
#include <string>

#include "platform/json/JsonForward.h"

namespace engine {

// Where the embedded services find what a server would hand out (tables, texts, seeds and access rules), and
// where they keep what a server would keep.
class Hosted {
public:
    // By default the folder "content/hosted" beside the program.
    static std::filesystem::path Folder();
    static void SetFolder(std::filesystem::path folder);

    // Where the files for download begin ("file:///…/content/hosted"): what a web server's address would be.
    static std::string Address();

    // A file of the folder's "server", such as "rules.json". Throws with its name when it is missing or no
    // JSON.
    static Json ServerFile(const std::filesystem::path& name);

    // "hosted" in the player's data folder. Main thread only.
    static std::filesystem::path DataFolder();
};

}  // namespace engine
