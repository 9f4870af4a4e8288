#pragma once

#include <string>

namespace engine {

// The Firebase project whose services take the place of the embedded ones, as the settings name it.
class Project {
public:
    static bool IsHosted();  // without a project all services are embedded
    static std::string Id();
    // Which letters an ID has. The name, which the console shows larger, may have any.
    static bool IsIdPossible();
    static std::string WebKey();

    // Where each service begins, without a slash at the end. The settings replace the real addresses by those
    // of emulators.
    static std::string DocumentsAddress();
    static std::string IdentityAddress();
    static std::string TokenAddress();
};

}  // namespace engine
