#pragma once

#include <string>

namespace engine {

// The words of the service pages in the language of the device, as hosted/server/words.csv has them. Pages
// are written in English.
class PageWords {
public:
    static std::string Say(const std::string& english);
};

}  // namespace engine
