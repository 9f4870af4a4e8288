#include "platform/codec/UrlText.h"

#include <cctype>
#include <charconv>

namespace engine {
std::string UrlText::Escaped(std::string_view text) {
    constexpr std::string_view hex = "0123456789ABCDEF";
    constexpr std::string_view harmless = "-_.~";
    std::string escaped;
    for (const char letter : text) {
        const auto byte = static_cast<unsigned char>(letter);
        if ((byte < 128 && std::isalnum(byte)) || harmless.find(letter) != std::string_view::npos) {
            escaped += letter;
        } else {
            escaped += {'%', hex[byte / 16], hex[byte % 16]};
        }
    }
    return escaped;
}

std::string UrlText::Unescaped(std::string_view text) {
    std::string plain;
    for (size_t i = 0; i < text.size(); ++i) {
        unsigned char byte = 0;
        const char* digits = text.data() + i + 1;
        const bool isEscape = text[i] == '%' && i + 2 < text.size() &&
                              std::from_chars(digits, digits + 2, byte, 16).ptr == digits + 2;
        plain += isEscape ? static_cast<char>(byte) : text[i] == '+' ? ' ' : text[i];
        if (isEscape) i += 2;
    }
    return plain;
}

std::optional<std::string> UrlText::QueryValue(std::string_view address, std::string_view name) {
    address = address.substr(0, address.find('#'));
    const std::string start = std::string(name) + "=";
    for (size_t at = address.find('?'); at != std::string_view::npos; at = address.find('&', at + 1)) {
        const std::string_view pair = address.substr(at + 1, address.find('&', at + 1) - at - 1);
        if (pair.starts_with(start)) return Unescaped(pair.substr(start.size()));
    }
    return {};
}

}  // namespace engine
