/*
 * Finds the element word for a key by its ending, in a small table whose entry for fire comes from
 * the caller.
 */
#include "dialogs/info/elementWord.h"

#include <utility>

#include "data/json.h"

namespace orvanthal {

std::string elementWord(std::string_view key, TextId fire) {
    const std::pair<std::string_view, TextId> words[]{{"_fire", fire},
                                                      {"_ice", text::elementIce},
                                                      {"_air", text::elementAir},
                                                      {"_nature", text::elementNature},
                                                      {"_light", text::elementLight},
                                                      {"_spirit", text::elementSpirit}};
    // The underscore belongs to the ending, so "stone_ice" matches and "dice" doesn't. No ending
    // is the tail of another, so their order is free.
    for (const auto& [ending, word] : words) {
        if (key.ends_with(ending)) return json::strUI(word);
    }
    return "";
}

}  // namespace orvanthal
