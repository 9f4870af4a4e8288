#include "app/tool/Filled.h"

#include <algorithm>

#include "platform/text/SmallInitial.h"
#include "player/store/userData.h"

namespace orvanthal {
namespace {

// Whether a sentence, a label's value or a remark in brackets begins behind these words.
bool endsBeforeCapital(std::string_view words) {
    words = words.substr(0, words.find_last_not_of(' ') + 1);
    constexpr std::string_view ends[] = {".", "!", "?", ":", "(", "\n", "¡", "¿", "×"};
    return words.empty() || std::ranges::any_of(ends, [&](auto end) { return words.ends_with(end); });
}

// The word may stand in marks: "<color=#FFB324>Part</color>".
std::string withoutCapital(std::string_view word) {
    const size_t begin = word.starts_with('<') ? word.find('>') + 1 : 0;
    return std::string(word.substr(0, begin)) + engine::SmallInitial(word.substr(begin));
}

}  // namespace

std::string Filled(std::string text, Fillings values) {
    for (const auto& [placeholder, value] : values) {
        for (size_t at = text.find(placeholder); at != std::string::npos;
             at = text.find(placeholder, at + value.size())) {
            text.replace(at, placeholder.size(), value);
        }
    }
    return text;
}

std::string FilledWithWords(std::string text, Fillings words) {
    const bool keepsCapitals = userData::language() == "de";
    for (const auto& [placeholder, word] : words) {
        for (size_t at = text.find(placeholder); at != std::string::npos;
             at = text.find(placeholder, at + word.size())) {
            const bool isCapital = keepsCapitals || endsBeforeCapital(std::string_view(text).substr(0, at));
            text.replace(at, placeholder.size(), isCapital ? std::string(word) : withoutCapital(word));
        }
    }
    return text;
}

}  // namespace orvanthal
