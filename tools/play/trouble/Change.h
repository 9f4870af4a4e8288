#pragma once

#include <set>
#include <string>
#include <vector>

#include "Possessions.h"

// What a flow changes: all that the player has at a start before it, and at one after it.
class Change {
public:
    using Values = Possessions::Values;

    Change() = default;
    // Of several runs each. What differs between them is left out: play time, and which items chance brought.
    Change(const std::vector<Values>& before, const std::vector<Values>& after);

    bool IsAsBefore(const Values& now) const { return Differences(before, now).empty(); }
    bool IsAsAfter(const Values& now) const { return Differences(after, now).empty(); }

    std::string Text() const;                      // "gem 300 → 0, unit 5 → 6"
    std::string Explain(const Values& now) const;  // what the player has of it, lacks, or has instead

private:
    std::vector<std::string> Differences(const Values& a, const Values& b) const;

    Values before;
    Values after;
    std::set<std::string> unsteady;  // names, or what several begin with up to the colon
};
