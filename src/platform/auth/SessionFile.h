#pragma once

#include <filesystem>
#include <string>
#include <string_view>
#include <vector>

namespace engine {

// By what the device knows its player again. It is a guest's only way to their game, so it is kept twice;
// only the player can read it. The spare counts only in the place of a damaged file, never of a missing one.
class SessionFile {
public:
    explicit SessionFile(const std::string& name);  // in the data folder

    std::vector<std::string> Read() const;  // the session and its spare; nothing when nobody is signed in
    void Write(std::string_view session) const;
    void Delete() const;
    void SetAside() const;  // it names nobody: support may yet make sense of it

private:
    std::filesystem::path file;
    std::filesystem::path spare;
};

}  // namespace engine
