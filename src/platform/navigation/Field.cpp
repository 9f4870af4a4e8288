/*
 * Keeps the mesh of a ground in step with its obstacles and answers ways from shared searches.
 * Touch only marks tiles; Carve rebuilds the marked ones and drops all searches. So Carve has to
 * run between a change and the next call of Corners.
 */
#include "platform/navigation/Field.h"

#include <algorithm>

namespace engine {
namespace {

constexpr size_t mostSearches = 256;

}  // namespace

// The mesh is made from the member, as the parameter has been moved from by then; ground must stay
// declared before mesh. With all tiles marked, the first Carve builds every one.
Field::Field(Ground loaded) : ground(std::move(loaded)), mesh(ground.GetSquares()) {
    isTouched.assign(static_cast<size_t>(mesh.Columns() * mesh.Rows()), true);
}

void Field::Touch(const Cut& cut) {
    const Vec2 origin = ground.GetSquares().origin;
    const Rect rect = Rect::Around(cut);
    // Clamped to the grid, so a shape beyond the ground marks tiles at the border and no index
    // leaves isTouched.
    const auto tileOf = [](float at, int count) {
        return static_cast<int>(
            std::clamp(std::floor(at / WalkMesh::tileSize), 0.0f, static_cast<float>(count - 1)));
    };
    for (int row = tileOf(rect.min.y - origin.y, mesh.Rows());
         row <= tileOf(rect.max.y - origin.y, mesh.Rows()); ++row) {
        for (int column = tileOf(rect.min.x - origin.x, mesh.Columns());
             column <= tileOf(rect.max.x - origin.x, mesh.Columns()); ++column) {
            isTouched[static_cast<size_t>(row * mesh.Columns() + column)] = true;
        }
    }
}

void Field::Carve(const std::vector<Cut>& cuts) {
    searches.clear();  // they name polygons that are about to go
    for (int row = 0; row < mesh.Rows(); ++row) {
        for (int column = 0; column < mesh.Columns(); ++column) {
            const size_t index = static_cast<size_t>(row * mesh.Columns() + column);
            if (!isTouched[index]) continue;
            Squares tile = mesh.TileSquares(column, row);
            // Every cut is painted, not just the changed one, since a rebuilt tile may lie under
            // several.
            for (const Cut& cut : cuts) tile.Paint(cut, Squares::hole);
            mesh.BuildTile(column, row, tile);
            isTouched[index] = false;
        }
    }
    mesh.Connect();
}

GoalSearch& Field::SearchTo(const WalkMesh::Spot& goal) {
    for (GoalSearch& search : searches) {
        if (search.Serves(goal)) return search;
    }
    // The oldest search goes first, however often it was used. A deque keeps references to the
    // others valid here.
    if (searches.size() == mostSearches) searches.pop_front();
    return searches.emplace_back(mesh, goal);
}

std::vector<Vec2> Field::Corners(const WalkMesh::Spot& from, const WalkMesh::Spot& to) {
    return SearchTo(to).Corners(from, to);
}

}  // namespace engine
