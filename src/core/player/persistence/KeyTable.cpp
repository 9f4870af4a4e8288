/*
 * Swaps quoted words in JSON text by a table, in one pass and without parsing.
 */
#include "player/persistence/KeyTable.h"

namespace orvanthal {

KeyTable KeyTable::Reversed() const {
    KeyTable reversed{};
    // Substitutes must be unique: emplace keeps one word of those that share one.
    for (const auto& [word, substitute] : words) reversed.words.emplace(substitute, word);
    return reversed;
}

std::string KeyTable::Apply(std::string_view json) const {
    std::string changed;
    changed.reserve(json.size());
    size_t copied = 0;
    size_t begin = json.find('"') + 1;
    for (size_t end; (end = json.find('"', begin)) != std::string_view::npos; begin = end + 1) {
        // Pieces between two words start with a comma or colon, digits start an id; all sort
        // before 'A'.
        if (json[begin] < 'A') continue;  // what stands between two words, or an id
        const auto found = words.find(json.substr(begin, end - begin));
        if (found == words.end()) continue;
        changed.append(json, copied, begin - copied).append(found->second);
        copied = end;
    }
    changed.append(json, copied);
    return changed;
}

}  // namespace orvanthal
