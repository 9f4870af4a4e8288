#include "app/windows/OpenedWindows.h"

#include <vector>

#include "platform/scene/Node.h"

namespace orvanthal {
namespace {

// The way from the root of the scene: what has the greater one is drawn later.
std::vector<int> placeInScene(const engine::Node* node) {
    std::vector<int> place;
    for (; node && node->Parent(); node = node->Parent()) place.insert(place.begin(), node->SiblingIndex());
    return place;
}

}  // namespace

std::string_view OpenedWindows::Last() const {
    std::string_view last;
    std::vector<int> highest;
    for (const auto& [code, window] : windows) {
        std::vector<int> place = placeInScene(window.node.Get());
        if (place < highest) continue;
        last = code;
        highest = std::move(place);
    }
    return last;
}

}  // namespace orvanthal
