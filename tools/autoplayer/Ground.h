#pragma once

#include <vector>

#include "platform/base/Rect.h"

// The field of the running battle in cells of 10 × 10, as a player sees it: where a tower may stand, and
// which way the enemies take.
class Ground {
public:
    static constexpr float cellSize = 10;
    using Cells = std::vector<int>;  // places in the lists below

    Ground();          // surveys the map, before anything is built
    void SeeTowers();  // what stands on it now

    // The cells that a tower of so many cells across would cover; empty where it can't stand. `place` is its
    // middle.
    Cells Footprint(engine::Vec2 place, int width) const;
    // Every place where a tower of that width can stand.
    std::vector<engine::Vec2> FreePlaces(int width) const;

    int CellCount() const { return width * height; }
    engine::Vec2 CenterOf(int cell) const;
    bool IsOnWay(const Cells& cells) const;
    // The shortest way of each spawn point, when these cells are blocked as well; one is empty when it is
    // sealed.
    std::vector<Cells> Ways(const Cells& blocked = {}) const;
    // When towers have sealed them, the last ones that were open: the enemies will break through there.
    const std::vector<Cells>& CurrentWays() const { return ways; }
    bool IsSealed() const { return isSealed; }

private:
    int At(engine::Vec2 point) const;  // -1 off the field
    std::vector<int> Distances(const Cells& blocked) const;
    Cells WayFrom(int cell, const std::vector<int>& distances) const;

    int width = 0;
    int height = 0;
    engine::Vec2 corner;
    std::vector<char> isWalkable, isBuildable;  // of the map
    std::vector<char> isTaken, isBlocked;       // by towers
    std::vector<char> isWay;
    bool isSealed = false;
    Cells goals;
    Cells starts;
    std::vector<Cells> ways;
};
