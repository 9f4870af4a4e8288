#pragma once

#include <string>
#include <vector>

#include "platform/documents/Documents.h"

namespace engine {

// The shape of some documents' paths, as the service's own files write it: "gamedata|gamedata_test/{uid}".
// A step is a name, a choice of names, "*" for any name, "{uid}" for the caller's user id, or "####_{uid5}"
// for a name of four digits and the first five letters of that id.
class PathPattern {
public:
    explicit PathPattern(const std::string& text);

    // `uid` is empty when nobody is signed in.
    bool Matches(const DocumentPath& path, const std::string& uid = "") const;
    // The one path that the pattern names, where "{1}" stands for the name at step 1 of the other path.
    DocumentPath FilledFrom(const DocumentPath& other) const;

private:
    std::vector<std::vector<std::string>> steps;  // the choices of each
};

}  // namespace engine
