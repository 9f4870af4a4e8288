/*
 * Gives each layer name a bit in the order in which the names first turn up, so that a set of
 * layers is one number. The first name gets 1, the third 4.
 */
#include "platform/physics/Layers.h"

#include <algorithm>
#include <string>
#include <vector>

#include "platform/base/Log.h"

namespace engine {
namespace {

uint32_t bitOf(std::string_view name) {
    static std::vector<std::string>& names = *new std::vector<std::string>;
    const auto found = std::find(names.begin(), names.end(), name);
    if (found != names.end()) return 1u << (found - names.begin());
    if (names.size() == Layers::most) {
        Log::ErrorOnce("no room for the physics layer \"" + std::string(name) + "\": there are 32 already");
        // No bit at all: searches for this name alone look through no layer.
        return 0;
    }
    names.emplace_back(name);
    return 1u << (names.size() - 1);
}

}  // namespace

Layers::Layers(std::string_view name) : bits(bitOf(name)) {}

Layers::Layers(std::initializer_list<std::string_view> names) {
    for (const std::string_view name : names) bits |= bitOf(name);
}

}  // namespace engine
