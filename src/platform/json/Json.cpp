#include "platform/json/Json.h"

#include <stdexcept>

namespace engine {
namespace {

constexpr int deepestLevel = 100;

bool isTooDeep(std::string_view text) {
    int level = 0;
    bool isInWords = false;
    for (size_t i = 0; i < text.size(); ++i) {
        const char sign = text[i];
        if (sign == '"') isInWords = !isInWords;
        if (isInWords) {
            if (sign == '\\') ++i;
        } else if (sign == '{' || sign == '[') {
            if (++level > deepestLevel) return true;
        } else if (sign == '}' || sign == ']') {
            --level;
        }
    }
    return false;
}

}  // namespace

Json ReadJson(std::string_view text) {
    if (isTooDeep(text)) throw std::invalid_argument("this JSON is nested too deeply");
    return Json::parse(text);
}

}  // namespace engine
