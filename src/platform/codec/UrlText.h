#pragma once

#include <optional>
#include <string>
#include <string_view>

namespace engine {

// Texts inside web addresses.
class UrlText {
public:
    // Letters, digits and "-_.~" stay; every other byte is written like "%2F".
    static std::string Escaped(std::string_view text);
    // The text that was escaped; a "+" is a blank. A "%" without two hexadecimal digits stands for itself.
    static std::string Unescaped(std::string_view text);
    // What the address's query says under that name, unescaped; nothing when it doesn't name it.
    static std::optional<std::string> QueryValue(std::string_view address, std::string_view name);
};

}  // namespace engine
