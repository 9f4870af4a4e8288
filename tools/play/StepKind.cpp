#include "StepKind.h"

#include <cctype>
#include <charconv>
#include <sstream>
#include <stdexcept>

namespace {

bool fits(const std::string& word, const std::string& wanted) {
    const bool isAnyWord = wanted[0] == '[' || std::isupper(static_cast<unsigned char>(wanted[0]));
    return isAnyWord || ("|" + wanted + "|").find("|" + word + "|") != std::string::npos;
}

bool fits(const Words& words, std::string_view form) {
    std::istringstream parts{std::string(form)};
    size_t count = 0;
    for (std::string wanted; parts >> wanted; ++count) {
        if (count == words.size()) return wanted[0] == '[';
        if (!fits(words[count], wanted)) return false;
    }
    return count == words.size();
}

}  // namespace

const StepKind& StepKind::Of(const Words& words) {
    std::string forms;
    for (const auto kinds : {lookingSteps(), touchingSteps(), worldSteps(), saveSteps(), veteranSteps(),
                             battleSteps(), itemSteps(), accountSteps()}) {
        for (const StepKind& kind : kinds) {
            if (kind.form.substr(0, kind.form.find(' ')) != words[0]) continue;
            if (fits(words, kind.form)) return kind;
            forms += (forms.empty() ? "" : " or ") + std::string(kind.form);
        }
    }
    if (!forms.empty()) throw std::runtime_error("this step is written: " + forms);
    throw std::runtime_error("there is no step \"" + words[0] + "\"; tests/game/README.md lists them all");
}

float toNumber(const std::string& word) {
    float number = 0;
    const auto end = std::from_chars(word.data(), word.data() + word.size(), number);
    if (end.ec != std::errc() || end.ptr != word.data() + word.size()) {
        throw std::runtime_error("\"" + word + "\" is not a number");
    }
    return number;
}
