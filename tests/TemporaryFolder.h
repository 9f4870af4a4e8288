#pragma once

#include <stdlib.h>

#include <filesystem>
#include <string>
#include <vector>

// A folder of the test's own. It goes with the program: when the test is over, a save may still be on its way
// there.
class TemporaryFolder {
public:
    TemporaryFolder() {
        std::string name = (std::filesystem::temp_directory_path() / "orvanthal-XXXXXX").string();
        path = mkdtemp(name.data());
    }
    ~TemporaryFolder() { left.folders.push_back(path); }
    TemporaryFolder(const TemporaryFolder&) = delete;

    std::filesystem::path path;

private:
    struct Left {
        std::vector<std::filesystem::path> folders;
        ~Left() {
            std::error_code ignored;
            for (const auto& folder : folders) std::filesystem::remove_all(folder, ignored);
        }
    };
    static inline Left left;  // older than all that writes, and so outlives it
};
