#pragma once

#include <string>
#include <string_view>

namespace engine {

// Makes a text of bytes that came from outside, and keeps its letters whole.
class Utf8 {
public:
    // Whatever isn't UTF-8, such as half a letter at the end, becomes the replacement sign U+FFFD.
    static std::string Mended(std::string_view bytes);
    // For comparing: capitals and small letters are the same in it, in every alphabet that has both.
    static std::string Folded(std::string_view text);
    // Whether the word stands in a text without blanks, in capitals or not: alone, or at an end of letters
    // that are written as one. "GameAdmin", "adminteam" and "xADMIN7" hold "admin", "Badminton" doesn't.
    // Where an alphabet has no capitals, words aren't parted, and any place counts.
    static bool HoldsWord(std::string_view text, std::string_view word);
    // The beginning of a text, at most so many letters long.
    static std::string_view First(std::string_view text, int letters);
    // The same, counted as UTF-16 does: a letter of four bytes is two units.
    static std::string_view FirstUnits(std::string_view text, int units);
};

}  // namespace engine
