/*
 * Lays a grid over the map and finds the shortest way from each spawn point to the life tower,
 * round the towers that block it. The constructor samples the map once; SeeTowers then reads the
 * towers, and Footprint, IsOnWay and Ways answer from what it saw last, so it has to run again
 * after the towers change. A search spreads outward from the life tower and leaves a distance in
 * each cell it reaches, and a way is read off by walking down those distances. A cell is one
 * index, counted row by row, into lists of equal length.
 */
#include "Ground.h"

#include <algorithm>
#include <cmath>
#include <queue>

#include "battle/map/Map.h"
#include "battle/units/Unit.h"
#include "battle/units/Unit_overlap_checker.h"
#include "battle/units/Units.h"
#include "data/battle/json_unit.h"
#include "platform/navigation/Navigation.h"

using namespace orvanthal;
using engine::Vec2;

namespace {

// Whole numbers near the ratio of 1 to the root of 2, so that WayFrom can compare sums exactly.
// Going round a corner in two straight steps costs 20, cutting across costs 14.
constexpr int straight = 10;
constexpr int diagonal = 14;
constexpr int noWay = 1 << 20;
// The points lie 10 apart, exactly one cell, so around any position they fall in four different
// cells, two by two.
constexpr Vec2 quarters[] = {{-5, -5}, {5, -5}, {-5, 5}, {5, 5}};

}  // namespace

Ground::Ground() {
    const engine::Rect field = Map::field();
    // Rounded down to a multiple of the cell size, so that cell borders fall on round coordinates:
    // a field that begins at -47 gets its corner at -50. Width and height are rounded up to take
    // in the far edge.
    corner = {std::floor(field.min.x / cellSize) * cellSize, std::floor(field.min.y / cellSize) * cellSize};
    width = static_cast<int>(std::ceil((field.max.x - corner.x) / cellSize));
    height = static_cast<int>(std::ceil((field.max.y - corner.y) / cellSize));
    const auto count = static_cast<size_t>(width * height);
    isWalkable.resize(count);
    isBuildable.resize(count);
    for (int cell = 0; cell < width * height; ++cell) {
        const Vec2 center = CenterOf(cell);
        isWalkable[static_cast<size_t>(cell)] = engine::Navigation::IsOnGround(center);
        isBuildable[static_cast<size_t>(cell)] = Unit_overlap_checker::IsFreeCell(center);
    }
    // The search starts from these cells without asking whether they are walkable, but a diagonal
    // step past one of them needs it open, whatever the map says of the ground under the life
    // tower.
    for (const Vec2 quarter : quarters) {
        goals.push_back(At(Map::pos_base() + quarter));
        isWalkable[static_cast<size_t>(goals.back())] = true;
    }
    // One cell for each spawn point, in their order, which is also the order of the lists that
    // Ways returns.
    for (const auto& point : Map::spawnPoints) starts.push_back(At(point->WorldPosition() + quarters[0]));
    // Last, because it already searches for ways and needs the goals, the starts and the walkable
    // cells.
    SeeTowers();
}

// Begins from cleared lists, so the cells of towers that are gone become free again.
void Ground::SeeTowers() {
    isTaken.assign(isWalkable.size(), false);
    isBlocked.assign(isWalkable.size(), false);
    for (const auto& [id, unit] : Units::units) {
        if (!unit) continue;
        for (const engine::Node* part : unit->GetNode().Get("col_obstacle").Children()) {
            const int cell = At(part->WorldPosition());
            if (cell < 0) continue;
            isTaken[static_cast<size_t>(cell)] = true;
            // Each tower keeps others from being built on its cells, but only one that is an
            // obstacle also turns the enemies aside.
            isBlocked[static_cast<size_t>(cell)] = json_unit::Is_obstacle(unit->towerId);
        }
    }
    std::vector<Cells> open = Ways();
    isSealed = std::ranges::any_of(open, &Cells::empty);
    // Leaving here keeps both `ways` and `isWay` as they were when each spawn point last had a
    // way, so the two continue to agree.
    if (isSealed) return;
    ways = std::move(open);
    isWay.assign(isWalkable.size(), false);
    for (const Cells& way : ways) {
        for (const int cell : way) isWay[static_cast<size_t>(cell)] = true;
    }
}

int Ground::At(Vec2 point) const {
    // Rounding down matters left of and below the corner: a point 3 before it gives -0.3 and so
    // -1, off the field, where a plain cast would give 0 and place it in the first column.
    const int x = static_cast<int>(std::floor((point.x - corner.x) / cellSize));
    const int y = static_cast<int>(std::floor((point.y - corner.y) / cellSize));
    return x < 0 || y < 0 || x >= width || y >= height ? -1 : y * width + x;
}

Vec2 Ground::CenterOf(int cell) const {
    // Undoes the index: with a width of 20, cell 45 is column 5 of row 2, and its middle lies 55
    // and 25 from the corner.
    return corner +
           Vec2{static_cast<float>(cell % width) + 0.5f, static_cast<float>(cell / width) + 0.5f} * cellSize;
}

Ground::Cells Ground::Footprint(Vec2 place, int across) const {
    Cells cells;
    // Counts in cells from the tower's middle to that of its first cell: two across gives -0.5 and
    // 0.5, three across gives -1, 0 and 1. One cell that is off the field, unbuildable or taken
    // refuses the whole place.
    const float first = -static_cast<float>(across - 1) / 2;
    for (int i = 0; i < across * across; ++i) {
        const Vec2 offset{first + static_cast<float>(i % across), first + static_cast<float>(i / across)};
        const int cell = At(place + offset * cellSize);
        if (cell < 0 || !isBuildable[static_cast<size_t>(cell)] || isTaken[static_cast<size_t>(cell)])
            return {};
        cells.push_back(cell);
    }
    return cells;
}

std::vector<Vec2> Ground::FreePlaces(int across) const {
    std::vector<Vec2> places;
    // An even tower has its middle on a corner between cells, an odd one in the middle of a cell.
    // That way the points that Footprint tests are middles of cells, not borders.
    const float aside = across % 2 == 0 ? 0 : cellSize / 2;
    // From 1, since a tower two or more cells across would reach over the edge from 0. The far
    // edges are left to Footprint.
    for (int y = 1; y < height; ++y) {
        for (int x = 1; x < width; ++x) {
            const Vec2 place =
                corner + Vec2{static_cast<float>(x), static_cast<float>(y)} * cellSize + Vec2{aside, aside};
            if (!Footprint(place, across).empty()) places.push_back(place);
        }
    }
    return places;
}

// While the field is sealed, this still answers for the last open ways.
bool Ground::IsOnWay(const Cells& cells) const {
    return std::ranges::any_of(cells, [this](int cell) { return isWay[static_cast<size_t>(cell)]; });
}

std::vector<Ground::Cells> Ground::Ways(const Cells& blocked) const {
    // One search from the goals serves every spawn point, since a step costs the same in both
    // directions.
    const std::vector<int> distances = Distances(blocked);
    std::vector<Cells> found;
    for (const int start : starts) found.push_back(WayFrom(start, distances));
    return found;
}

// From the life tower to every cell. Nobody squeezes past the corner of a tower.
std::vector<int> Ground::Distances(const Cells& blocked) const {
    std::vector<int> distances(isWalkable.size(), noWay);
    std::vector<char> isFree(isWalkable.size());
    for (size_t i = 0; i < isFree.size(); ++i) isFree[i] = isWalkable[i] && !isBlocked[i];
    for (const int cell : blocked) isFree[static_cast<size_t>(cell)] = false;

    using Step = std::pair<int, int>;
    // With std::greater the shortest distance comes out first; the default order would give the
    // longest.
    std::priority_queue<Step, std::vector<Step>, std::greater<>> next;
    for (const int goal : goals) {
        distances[static_cast<size_t>(goal)] = 0;
        next.emplace(0, goal);
    }
    while (!next.empty()) {
        const auto [distance, cell] = next.top();
        next.pop();
        // An entry in the queue can't be shortened, so a cell is added again when a better way to
        // it turns up. The older, longer entry is dropped here.
        if (distance > distances[static_cast<size_t>(cell)]) continue;
        const int x = cell % width;
        const int y = cell / width;
        const auto isOpen = [&](int atX, int atY) {
            return atX >= 0 && atY >= 0 && atX < width && atY < height &&
                   isFree[static_cast<size_t>(atY * width + atX)];
        };
        for (int dy = -1; dy <= 1; ++dy) {
            for (int dx = -1; dx <= 1; ++dx) {
                const bool isDiagonal = dx != 0 && dy != 0;
                if (!isOpen(x + dx, y + dy)) continue;
                if (isDiagonal && (!isOpen(x + dx, y) || !isOpen(x, y + dy))) continue;
                const int to = (y + dy) * width + x + dx;
                const int length = distance + (isDiagonal ? diagonal : straight);
                // This also drops the step from a cell to itself, which the loops don't leave out:
                // it would add 10 to a distance already known.
                if (length >= distances[static_cast<size_t>(to)]) continue;
                distances[static_cast<size_t>(to)] = length;
                next.emplace(length, to);
            }
        }
    }
    return distances;
}

// Runs from the spawn cell to a goal, both included; empty when the search never reached the spawn
// cell.
Ground::Cells Ground::WayFrom(int cell, const std::vector<int>& distances) const {
    Cells way;
    if (distances[static_cast<size_t>(cell)] >= noWay) return way;
    way.push_back(cell);
    while (distances[static_cast<size_t>(cell)] > 0) {
        int best = cell;
        for (int dy = -1; dy <= 1; ++dy) {
            for (int dx = -1; dx <= 1; ++dx) {
                const int x = cell % width + dx;
                const int y = cell / width + dy;
                if (x < 0 || y < 0 || x >= width || y >= height) continue;
                const int beside = y * width + x;
                const int step = dx != 0 && dy != 0 ? diagonal : straight;
                const int here = distances[static_cast<size_t>(cell)];
                // A neighbour lies on a shortest way when its distance and the step make up
                // exactly this cell's: from 24, that is 14 by a straight step or 10 by a diagonal
                // one. Among several, the last one looked at wins, so the same field gives the
                // same way.
                if (distances[static_cast<size_t>(beside)] + step == here) best = beside;
            }
        }
        // Without a fitting neighbour the cell would stay the same and the loop would not end.
        if (best == cell) break;
        way.push_back(cell = best);
    }
    return way;
}
