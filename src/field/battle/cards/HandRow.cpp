#include "battle/cards/HandRow.h"

#include <algorithm>

#include "platform/scene/Node.h"
#include "platform/ui/ScrollView.h"

namespace orvanthal {

void HandRow::update() {
    constexpr float leftEdge = 18, gap = 6, rightEdge = 12;
    engine::Node& row = GetNode();
    const std::vector<engine::Node*> items = row.Children();
    float width = leftEdge - gap + rightEdge;
    for (const engine::Node* item : items) width += item->Size().x + gap;
    row.SetSize({width, row.Size().y});

    const auto& hand = row.Parent()->Parent()->Get<engine::ScrollView>();
    float place = leftEdge;                                    // where an item stands in the row …
    float stop = leftEdge + std::max(0.0f, -hand.Offset().x);  // … and how far to the left it may go
    for (size_t i = 0; i < items.size(); ++i) {
        const float step = items[i]->Size().x + gap;
        const bool isCovered = i > 0 && i + 1 < items.size() && place + step <= stop;
        items[i]->SetActive(!isCovered);
        items[i]->SetPosition({std::max(place, stop) + items[i]->Size().x / 2, items[i]->Position().y});
        place += step;
        if (i == 0) stop += step;
    }
}

}  // namespace orvanthal
