#pragma once

#include <string>
#include <vector>

#include "platform/base/Rect.h"

namespace engine {
class Image;
class Node;
class Text;
}  // namespace engine

// Looks over the screen for what no player should see: texts that are cut off, lie over each other, leave
// their box or still hold the mark of a value.
class ScreenCheck {
public:
    // What is wrong now, a sentence each.
    static std::vector<std::string> Find();

private:
    struct Seen {
        const engine::Text* text;    // or nullptr
        const engine::Image* image;  // or nullptr
        engine::Rect area;           // pixels, without what is cut off
    };

    void Collect(const engine::Node& node, const engine::Rect& clip, float alpha);
    void CheckText(size_t index);
    void CheckBox(size_t index);
    void CheckOverlaps(size_t index);
    bool IsCovered(const engine::Rect& area, size_t after, size_t before) const;

    std::vector<Seen> seen;  // from back to front
    std::vector<std::string> problems;
};
