#pragma once

#include <string>

// Makes the most of what came in: opens the boxes, merges and takes apart what is spare, and raises what
// stands in the decks.
class Workshop {
public:
    static void OpenBoxes();
    static void MergeSpares();
    static void DismantleSpares();
    static void RaiseAll();

private:
    static bool Raise(const std::string& category, int uniqueId);  // one level
    static void RaiseGrades();
    static void RaiseSlots();
    static void Research();
};
