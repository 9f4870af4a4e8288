#pragma once

#include <DetourNavMesh.h>
#include <DetourNavMeshQuery.h>

#include <memory>
#include <optional>
#include <vector>

#include "platform/navigation/Ground.h"

namespace engine {

// The ground as convex polygons, made and searched by the navigation library, in tiles that are built anew
// one by one. The library's world lies flat on its x and z axes. Only this folder sees it.
class WalkMesh {
public:
    static constexpr int tileSize = 64;  // squares; the library's builder takes up to 255
    static constexpr int anyIsland = -1;

    // A point of the mesh, and the polygon that it lies on.
    struct Spot {
        dtPolyRef polygon;
        Vec2 position;
        uint8_t area;
        int island;  // polygons with the same number are connected
    };

    explicit WalkMesh(const Squares& ground);

    int Columns() const { return columns; }
    int Rows() const { return rows; }
    // The squares of a tile, to be cut and given to BuildTile.
    Squares TileSquares(int column, int row) const;
    void BuildTile(int column, int row, const Squares& tile);
    // Must follow the last BuildTile.
    void Connect();

    // The point of the mesh nearest to a point, no farther away than a radius.
    std::optional<Spot> Nearest(Vec2 point, float radius, int island = anyIsland) const;

    dtNavMeshQuery& Query() const { return *query; }
    int PolygonCount() const { return static_cast<int>(polygons.size()); }
    // A polygon's number, below PolygonCount.
    size_t IndexOf(dtPolyRef polygon) const;

private:
    struct Polygon {
        dtPolyRef id;
        Rect bounds;
        uint8_t area;
        int island;
    };
    void ListPolygons();
    void FindIslands();

    const Squares& ground;
    int columns;
    int rows;
    std::unique_ptr<dtNavMesh, void (*)(dtNavMesh*)> mesh;
    std::unique_ptr<dtNavMeshQuery, void (*)(dtNavMeshQuery*)> query;
    std::vector<Polygon> polygons;
    std::vector<size_t> firstOfTile;  // where each tile's polygons begin
};

}  // namespace engine
