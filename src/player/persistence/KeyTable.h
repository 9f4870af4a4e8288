#pragma once

#include <initializer_list>
#include <string_view>
#include <unordered_map>
#include <utility>

namespace orvanthal {

// Long words and the two letters that stand for them in a save blob.
class KeyTable {
public:
    using Pairs = std::initializer_list<std::pair<std::string_view, std::string_view>>;

    KeyTable(Pairs pairs) {
        for (const auto& [word, code] : pairs) {
            codes.emplace(word, code);
            words.emplace(code, word);
        }
    }

    // A word that is not in the table stays as it is.
    std::string_view Short(std::string_view word) const { return Look(codes, word); }
    std::string_view Long(std::string_view code) const { return Look(words, code); }

private:
    using Map = std::unordered_map<std::string_view, std::string_view>;
    static std::string_view Look(const Map& map, std::string_view text) {
        const auto found = map.find(text);
        return found == map.end() ? text : found->second;
    }

    Map codes;
    Map words;
};

}  // namespace orvanthal
