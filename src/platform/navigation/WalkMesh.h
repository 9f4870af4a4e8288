#pragma once

#include <DetourNavMesh.h>
#include <DetourNavMeshQuery.h>

#include <memory>
#include <optional>
#include <vector>

#include "platform/base/Rect.h"
#include "platform/navigation/Squares.h"

namespace engine {

// The ground as convex polygons, made by the navigation library in tiles that are built anew one by one.
// The library's world lies flat on its x and z axes. Only this folder sees it.
class WalkMesh {
public:
    static constexpr int tileSize = 64;  // squares; the library's builder is made for small tiles
    static constexpr int anyIsland = -1;

    struct Polygon {
        dtPolyRef id;
        Rect bounds;
        uint8_t area;
        int island = anyIsland;  // polygons with the same number are connected
        int firstDoor = -1;
    };
    // A border that two polygons share, as one of them sees it. A long one counts as several doors side by
    // side: the best way on may differ from one end to the other.
    struct Door {
        int to;     // the polygon behind it
        Vec2 left;  // the border's ends, for one who walks through
        Vec2 right;
        Vec2 middle;    // of this door
        int next = -1;  // the next door of the same polygon; -1 after the last
    };
    // The same door seen from the other side.
    static int Back(int door) { return door ^ 1; }

    // A point of the mesh, and the polygon that it lies on.
    struct Spot {
        int polygon;
        Vec2 position;
    };

    explicit WalkMesh(const Squares& ground);

    int Columns() const { return columns; }
    int Rows() const { return rows; }
    // The squares of a tile, to be cut and given to BuildTile.
    Squares TileSquares(int column, int row) const;
    void BuildTile(int column, int row, const Squares& tile);
    // Must follow the last BuildTile. Polygons and doors get new numbers.
    void Connect();

    // The point of the mesh nearest to a point, no farther away than a radius.
    std::optional<Spot> Nearest(Vec2 point, float radius, int island = anyIsland) const;

    const Polygon& GetPolygon(int polygon) const { return polygons[static_cast<size_t>(polygon)]; }
    const Door& GetDoor(int door) const { return doors[static_cast<size_t>(door)]; }
    int DoorCount() const { return static_cast<int>(doors.size()); }
    dtNavMeshQuery& Query() const { return *query; }

private:
    int NumberOf(dtPolyRef polygon) const;
    void ListPolygons();
    void ListDoors();
    bool IsLinked(int from, int to) const;
    void AddDoor(int from, const Door& door);
    void FindIslands();

    const Squares& ground;
    int columns;
    int rows;
    std::unique_ptr<dtNavMesh, void (*)(dtNavMesh*)> mesh;
    std::unique_ptr<dtNavMeshQuery, void (*)(dtNavMeshQuery*)> query;
    std::vector<Polygon> polygons;
    std::vector<Door> doors;       // in pairs, one for each side
    std::vector<int> firstOfTile;  // where each tile's polygons begin
};

}  // namespace engine
