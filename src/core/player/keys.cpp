/*
 * Gives the name of the text column for the player's language, and turns item type words into
 * numbers and back.
 */
#include "player/keys.h"

#include <algorithm>
#include <array>

#include "player/store/userData.h"

namespace orvanthal {
namespace {

// Item types by number, from 1.
constexpr std::array<std::string_view, 8> itemTypes{"artifact", "item",   "leader", "soldier",
                                                    "building", "weapon", "box",    "civil"};

}  // namespace

std::string keys::STRS() { return STRS_LANGUAGE().At(userData::language()); }

const engine::OrderedMap<std::string>& keys::STRS_LANGUAGE() {
    static const engine::OrderedMap<std::string> columns{
        {"en", "LEN"}, {"kr", "LKR"}, {"jp", "LJP"}, {"tw", "LTW"}, {"cn", "LCN"},
        {"pt", "LPT"}, {"es", "LES"}, {"de", "LDE"}, {"fr", "LFR"}, {"ru", "LRU"},
        {"id", "LID"}, {"vn", "LVN"}, {"th", "LTH"}};
    return columns;
}

// The place in the list plus one: "artifact" is 1 and "civil" is 8. 0 is left for a word that
// isn't listed.
int keys::itemTypeId(std::string_view key) {
    const auto found = std::find(itemTypes.begin(), itemTypes.end(), key);
    return found == itemTypes.end() ? 0 : static_cast<int>(found - itemTypes.begin()) + 1;
}

std::string keys::itemTypeKey(int id) {
    // Checked before the cast to size_t, where 0 or a negative id would become a huge index.
    if (id < 1 || id > static_cast<int>(itemTypes.size())) return "null";
    return std::string(itemTypes[static_cast<size_t>(id - 1)]);
}

}  // namespace orvanthal
