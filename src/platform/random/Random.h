#pragma once

#include <cstdint>
#include <iterator>
#include <stdexcept>

namespace engine {

// The source of all chance that decides something. It differs in every run unless a test or a play script
// seeds it. What only decorates takes its chance from Whim.
class Random {
public:
    static void Seed(uint32_t seed);

    static float Share();                        // 0 to 1, both included
    static float BelowOne();                     // 0 to 1, without 1: for draws that must hit an entry
    static float Between(float from, float to);  // both included
    // A whole number from `from` up to, but without, `end`; `from` when there is nothing between them.
    static int Whole(int from, int end);
    // Any entry of a list; throws for an empty one.
    template <class List>
    static auto OneOf(const List& list) {
        if (std::empty(list)) throw std::out_of_range("there is nothing to draw from");
        return list[static_cast<size_t>(Whole(0, static_cast<int>(std::size(list))))];
    }
};

}  // namespace engine
