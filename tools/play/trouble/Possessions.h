#pragma once

#include <iosfwd>
#include <string>

#include "platform/base/OrderedMap.h"

// All that the player has at a moment: wallet, items, progress and mail, as names and values, and how often
// they have paid with money. Items stand there by kind ("towers") and, more exactly, by what they are
// ("towers: row 7, grade 0, level 0"). What follows a colon may be up to chance.
class Possessions {
public:
    using Values = engine::OrderedMap<std::string>;

    static Values Now();

    // As lines of a text, for other processes. The last one is empty.
    static std::string ToText(const Values& values);
    static Values Read(std::istream& text);
};
