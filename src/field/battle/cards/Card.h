#pragma once

#include <string>
#include <string_view>

namespace orvanthal {

// A card of the battle. It travels from the draft to the hand as a text, which also names its item in both:
// "tower12", "tower12_upgrade1", "buff3".
struct Card {
    enum class Kind { Tower, Upgrade, Buff };

    static Card Tower(int uniqueId) { return {Kind::Tower, uniqueId, 0}; }
    static Card Upgrade(int uniqueId, int slot) { return {Kind::Upgrade, uniqueId, slot}; }
    static Card Buff(int id) { return {Kind::Buff, id, 0}; }
    static Card Read(std::string_view key);  // a number that can't be read is 0

    std::string Key() const;
    bool operator==(const Card&) const = default;

    Kind kind = Kind::Tower;
    int id = 0;    // the owned tower's unique id, or the row of the buff card
    int slot = 0;  // of an upgrade
};

}  // namespace orvanthal
