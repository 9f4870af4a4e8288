#pragma once

#include <bit>
#include <cstdint>
#include <initializer_list>
#include <string_view>

namespace engine {

// One or several physics layers, by name: "enemy", or {"nav", "unit"}. A layer exists as soon as it is
// named; there can be 32.
class Layers {
public:
    constexpr Layers() = default;  // none
    Layers(const char* name) : Layers(std::string_view(name)) {}
    Layers(std::string_view name);
    Layers(std::initializer_list<std::string_view> names);
    static constexpr Layers All() {
        Layers all;
        all.bits = ~0u;
        return all;
    }

    constexpr bool operator==(const Layers&) const = default;

    static constexpr int most = 32;
    // Calls a step with the number of each layer, below `most`.
    template <class Step>
    void ForEach(Step step) const {
        for (uint32_t rest = bits; rest != 0; rest &= rest - 1) step(std::countr_zero(rest));
    }

private:
    uint32_t bits = 0;
};

}  // namespace engine
