#include "app/tool/Filled.h"

namespace orvanthal {

std::string Filled(std::string text,
                   std::initializer_list<std::pair<std::string_view, std::string_view>> values) {
    for (const auto& [placeholder, value] : values) {
        for (size_t at = text.find(placeholder); at != std::string::npos;
             at = text.find(placeholder, at + value.size())) {
            text.replace(at, placeholder.size(), value);
        }
    }
    return text;
}

}  // namespace orvanthal
