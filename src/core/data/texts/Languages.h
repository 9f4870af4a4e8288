#pragma once

#include <array>
#include <optional>
#include <string>
#include <string_view>

namespace orvanthal {

class Cells;

// A language of the game: the code that the player's settings keep, its column in the text files, and the
// name that the device gives it.
struct Language {
    std::string_view code;
    std::string_view column;
    std::string_view systemName;
};

inline constexpr std::array<Language, 13> languages{{{"en", "english", "English"},
                                                     {"kr", "korean", "Korean"},
                                                     {"jp", "japanese", "Japanese"},
                                                     {"tw", "chinese_traditional", "ChineseTraditional"},
                                                     {"cn", "chinese_simplified", "ChineseSimplified"},
                                                     {"pt", "portuguese", "Portuguese"},
                                                     {"es", "spanish", "Spanish"},
                                                     {"de", "german", "German"},
                                                     {"fr", "french", "French"},
                                                     {"ru", "russian", "Russian"},
                                                     {"vn", "vietnamese", "Vietnamese"},
                                                     {"th", "thai", "Thai"},
                                                     {"id", "indonesian", "Indonesian"}}};

// One text in all languages.
class Translations {
public:
    void Read(const Cells& cells);

    // The text; nullptr when the file lacks the column. An unknown language code throws MissingKey.
    const std::string* Find(std::string_view languageCode) const;
    const std::string& English() const;

private:
    std::array<std::optional<std::string>, languages.size()> texts;
};

}  // namespace orvanthal
