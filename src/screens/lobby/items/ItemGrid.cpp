/*
 * Shows a long list in a scroll view with few cells, which move to the rows in view. Arrange
 * measures the room, sizes the content and makes enough cells; FillRowsInView then draws those
 * whose place in the list has changed. update repeats this as the view scrolls or changes its
 * size. Init must have set draw and press before a list with items is shown.
 */
#include "lobby/items/ItemGrid.h"

#include <algorithm>
#include <cmath>
#include <string>
#include <utility>

#include "platform/ui/Button.h"
#include "platform/ui/ScrollView.h"

namespace orvanthal {
namespace {

constexpr float cellGap = 12;

}  // namespace

void ItemGrid::Init(Draw drawCell, Press pressCell) {
    draw = std::move(drawCell);
    press = std::move(pressCell);
}

void ItemGrid::Show(std::vector<int> uniqueIds) {
    items = std::move(uniqueIds);
    Arrange();
    FillRowsInView();
}

void ItemGrid::update() {
    if (items.empty()) return;
    if ((GetNode().Size() - room).Length() > 1) Arrange();
    FillRowsInView();
}

void ItemGrid::Arrange() {
    room = GetNode().Size();
    pitch = GetNode().Get("templateItem").Size() + engine::Vec2{cellGap, cellGap};
    columns = std::max(1, static_cast<int>(room.x / pitch.x));

    auto& scroll = GetNode().Get<engine::ScrollView>();
    const int rows = (Count() + columns - 1) / columns;
    const float height = static_cast<float>(rows) * pitch.y + cellGap;
    const float offset = std::clamp(scroll.Offset().y, 0.0f, std::max(0.0f, height - room.y));
    scroll.Content().SetSize({scroll.Content().Size().x, height});
    scroll.SetOffset({0, offset});

    // One row more than fits, as scrolling can leave parts of two rows in view: a height of 250
    // with a pitch of 100 gives 3 + 1 rows.
    const int rowsInView = static_cast<int>(std::ceil(room.y / pitch.y)) + 1;
    while (std::ssize(cells) < std::min(Count(), rowsInView * columns)) AddCell();
    for (Cell& cell : cells) {
        // Forgetting the index makes the cells in use draw again, even where the new list has
        // another item at the same place.
        cell.index = -1;
        cell.node->SetActive(false);
        cell.node->Rename("spare");
    }
}

void ItemGrid::AddCell() {
    engine::Node& content = GetNode().Get<engine::ScrollView>().Content();
    engine::Node& node = GetNode().Get("templateItem").CloneInto(content);
    // The lambda keeps the cell's number and not its address, as the cells can move when the
    // vector grows.
    node.Get<engine::Button>().OnPress([this, number = cells.size()] {
        if (const int index = cells[number].index; index >= 0) press(items[static_cast<size_t>(index)]);
    });
    cells.push_back({node});
}

void ItemGrid::FillRowsInView() {
    const int cellCount = static_cast<int>(cells.size());
    const float offset = GetNode().Get<engine::ScrollView>().Offset().y;
    const int topRow = static_cast<int>(offset / pitch.y);
    const int first = std::clamp(topRow * columns, 0, std::max(0, Count() - cellCount));
    for (int index = first; index < std::min(first + cellCount, Count()); ++index) {
        // An item keeps its cell while it is in range: with 12 cells, going from a first of 0 to 4
        // gives items 12 to 15 the cells 0 to 3, and the others stay untouched.
        Cell& cell = cells[static_cast<size_t>(index % cellCount)];
        if (cell.index != index) Fill(cell, index);
    }
}

void ItemGrid::Fill(Cell& cell, int index) {
    const int uniqueId = items[static_cast<size_t>(index)];
    const int row = index / columns;
    // With 4 columns this gives -1.5, -0.5, 0.5 and 1.5, which centres the row.
    const float fromMiddle = static_cast<float>(index % columns) - static_cast<float>(columns - 1) / 2;
    cell.index = index;
    cell.node->Rename(std::to_string(uniqueId));
    cell.node->SetAnchoredPosition(
        {fromMiddle * pitch.x, -(static_cast<float>(row) + 0.5f) * pitch.y - cellGap / 2});
    cell.node->SetActive(true);
    draw(*cell.node, uniqueId);
}

}  // namespace orvanthal
