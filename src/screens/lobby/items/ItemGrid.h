#pragma once

#include <functional>
#include <vector>

#include "platform/scene/Component.h"
#include "platform/scene/Node.h"

namespace orvanthal {

// A scrolled grid of items that has cells only for the rows that show, and hands them on as it moves: a
// thousand items cost what twenty do. It stands on the template "items/grid", has as many columns as fit, and
// copies its hidden child "templateItem". A cell in "viewport/content" is named after its item's unique id.
//
//     auto& grid = panel.Get<ItemGrid>("items");
//     grid.Init([](Node& cell, int id) { ItemCell::Show(cell, "part", id, isInDeck(id)); }, openDetail);
//     grid.Show(uniqueIds);
class ItemGrid final : public engine::Component {
public:
    // A cell comes as its last item left it: set all that can differ.
    using Draw = std::function<void(engine::Node& cell, int uniqueId)>;
    using Press = std::function<void(int uniqueId)>;

    void Init(Draw drawCell, Press pressCell);
    // Draws all anew, and stays where it was scrolled to as far as the list reaches.
    void Show(std::vector<int> uniqueIds);
    int Count() const { return static_cast<int>(items.size()); }

    void update() override;

private:
    struct Cell {
        engine::Ref<engine::Node> node;
        int index = -1;  // of the item that it shows
    };

    void Arrange();
    void AddCell();
    void FillRowsInView();
    void Fill(Cell& cell, int index);

    Draw draw;
    Press press;
    std::vector<int> items;
    std::vector<Cell> cells;  // item i is shown by cell i modulo their number
    engine::Vec2 room;        // the size that the grid was arranged for
    engine::Vec2 pitch;       // from one cell to the next
    int columns = 1;
};

}  // namespace orvanthal
