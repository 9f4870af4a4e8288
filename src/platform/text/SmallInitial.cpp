/*
 * Lowers the first letter of a UTF-8 word unless the second is a capital too.
 */
#include "platform/text/SmallInitial.h"

#include <unicode/uchar.h>
#include <unicode/utf8.h>

namespace engine {

std::string SmallInitial(std::string_view word) {
    const auto length = static_cast<int32_t>(word.size());
    int32_t end = 0;
    UChar32 first = 0, second = 0;
    if (end < length) U8_NEXT(word.data(), end, length, first);
    const auto rest = static_cast<size_t>(end);
    if (end < length) U8_NEXT(word.data(), end, length, second);
    const UChar32 small = u_tolower(first);
    // An empty word also ends here; a single "A" has no second letter and becomes "a".
    if (small == first || u_isupper(second)) return std::string(word);

    char letters[U8_MAX_LENGTH];
    int32_t written = 0;
    U8_APPEND_UNSAFE(letters, written, small);
    // The small letter may need fewer bytes: "İ" has 2, its "i" 1.
    return std::string(letters, static_cast<size_t>(written)).append(word.substr(rest));
}

}  // namespace engine
