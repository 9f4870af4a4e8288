#include "platform/navigation/WalkMesh.h"

#include <DetourNavMeshBuilder.h>
#include <DetourTileCacheBuilder.h>

#include <algorithm>
#include <stdexcept>
#include <string>
#include <utility>

namespace engine {
namespace {

constexpr float flat = 1;  // the height of everything

void check(dtStatus status, const char* what) {
    if (dtStatusFailed(status)) throw std::runtime_error(std::string("the walk mesh can't ") + what);
}

// What the tile builder makes on its way, freed at the end of it.
struct TileWork {
    dtTileCacheAlloc memory;
    dtTileCacheContourSet* contours = dtAllocTileCacheContourSet(&memory);
    dtTileCachePolyMesh* polygons = dtAllocTileCachePolyMesh(&memory);

    ~TileWork() {
        dtFreeTileCacheContourSet(&memory, contours);
        dtFreeTileCachePolyMesh(&memory, polygons);
    }
};

// How a square hangs together with its neighbours: the low bits inside the tile, the high ones beyond it.
uint8_t connections(const Squares& ground, int x, int y, int tileX, int tileY) {
    constexpr int ways[4][2] = {{-1, 0}, {0, 1}, {1, 0}, {0, -1}};
    uint8_t bits = 0;
    for (int way = 0; way < 4; ++way) {
        const int otherX = tileX + ways[way][0];
        const int otherY = tileY + ways[way][1];
        const bool isInside =
            otherX >= 0 && otherY >= 0 && otherX < WalkMesh::tileSize && otherY < WalkMesh::tileSize;
        if (isInside) {
            bits |= static_cast<uint8_t>(1 << way);
        } else if (ground.At(x + ways[way][0], y + ways[way][1]) != Squares::hole) {
            bits |= static_cast<uint8_t>(16 << way);
        }
    }
    return bits;
}

}  // namespace

WalkMesh::WalkMesh(const Squares& ground)
    : ground(ground),
      columns((ground.width + tileSize - 1) / tileSize),
      rows((ground.height + tileSize - 1) / tileSize),
      mesh(dtAllocNavMesh(), dtFreeNavMesh),
      query(dtAllocNavMeshQuery(), dtFreeNavMeshQuery) {
    dtNavMeshParams params{};
    params.orig[0] = ground.origin.x;
    params.orig[2] = ground.origin.y;
    params.tileWidth = params.tileHeight = tileSize;
    params.maxTiles = columns * rows;
    params.maxPolys = 1024;
    check(mesh->init(&params), "be made");
}

Squares WalkMesh::TileSquares(int column, int row) const {
    const int left = column * tileSize;
    const int bottom = row * tileSize;
    Squares tile{
        ground.origin + Vec2{static_cast<float>(left), static_cast<float>(bottom)}, tileSize, tileSize, {}};
    tile.areas.reserve(tileSize * tileSize);
    for (int y = 0; y < tileSize; ++y) {
        for (int x = 0; x < tileSize; ++x) tile.areas.push_back(ground.At(left + x, bottom + y));
    }
    return tile;
}

void WalkMesh::BuildTile(int column, int row, const Squares& tile) {
    constexpr size_t count = tileSize * tileSize;
    std::vector<uint8_t> areas = tile.areas;
    std::vector<uint8_t> heights(count, 0);
    std::vector<uint8_t> regions(count, 0);
    std::vector<uint8_t> links(count);
    for (int y = 0; y < tileSize; ++y) {
        for (int x = 0; x < tileSize; ++x) {
            links[static_cast<size_t>(y * tileSize + x)] =
                connections(ground, column * tileSize + x, row * tileSize + y, x, y);
        }
    }
    dtTileCacheLayerHeader header{};
    header.width = header.height = tileSize;
    header.maxx = header.maxy = tileSize - 1;
    dtTileCacheLayer layer{&header, 0, heights.data(), areas.data(), links.data(), regions.data()};

    TileWork work;
    constexpr int climb = 1;
    constexpr float smoothing = 1;  // slanted edges are steps of squares: draw them straight
    check(dtBuildTileCacheRegions(&work.memory, layer, climb), "divide a tile");
    check(dtBuildTileCacheContours(&work.memory, layer, climb, smoothing, *work.contours), "outline a tile");
    check(dtBuildTileCachePolyMesh(&work.memory, *work.contours, *work.polygons), "fill a tile");

    mesh->removeTile(mesh->getTileRefAt(column, row, 0), nullptr, nullptr);
    if (work.polygons->npolys == 0) return;
    std::fill_n(work.polygons->flags, work.polygons->npolys, static_cast<unsigned short>(1));
    dtNavMeshCreateParams params{};
    params.verts = work.polygons->verts;
    params.vertCount = work.polygons->nverts;
    params.polys = work.polygons->polys;
    params.polyAreas = work.polygons->areas;
    params.polyFlags = work.polygons->flags;
    params.polyCount = work.polygons->npolys;
    params.nvp = DT_VERTS_PER_POLYGON;
    params.walkableHeight = params.walkableClimb = flat;
    params.tileX = column;
    params.tileY = row;
    params.cs = params.ch = 1;
    params.bmin[0] = tile.origin.x;
    params.bmin[2] = tile.origin.y;
    params.bmax[0] = tile.origin.x + tileSize;
    params.bmax[1] = flat;
    params.bmax[2] = tile.origin.y + tileSize;
    unsigned char* data = nullptr;
    int size = 0;
    if (!dtCreateNavMeshData(&params, &data, &size))
        throw std::runtime_error("the walk mesh can't pack a tile");
    const dtStatus added = mesh->addTile(data, size, DT_TILE_FREE_DATA, 0, nullptr);
    if (dtStatusFailed(added)) dtFree(data);
    check(added, "take a tile");
}

void WalkMesh::Connect() {
    ListPolygons();
    FindIslands();
    // The search keeps a note of each polygon: room for all of them, and it can't run out of it.
    check(query->init(mesh.get(), std::clamp(PolygonCount() + 1, 64, 65535)), "be searched");
}

void WalkMesh::ListPolygons() {
    polygons.clear();
    firstOfTile.clear();
    for (int i = 0; i < mesh->getMaxTiles(); ++i) {
        const dtMeshTile* tile = std::as_const(*mesh).getTile(i);
        firstOfTile.push_back(polygons.size());
        if (!tile->header) continue;
        const dtPolyRef base = mesh->getPolyRefBase(tile);
        for (int p = 0; p < tile->header->polyCount; ++p) {
            const dtPoly& polygon = tile->polys[p];
            Rect bounds{{1e9f, 1e9f}, {-1e9f, -1e9f}};
            for (int v = 0; v < polygon.vertCount; ++v) {
                const float* corner = &tile->verts[polygon.verts[v] * 3];
                bounds.min = {std::min(bounds.min.x, corner[0]), std::min(bounds.min.y, corner[2])};
                bounds.max = {std::max(bounds.max.x, corner[0]), std::max(bounds.max.y, corner[2])};
            }
            polygons.push_back({base | static_cast<dtPolyRef>(p), bounds, polygon.getArea(), anyIsland});
        }
    }
}

void WalkMesh::FindIslands() {
    int islands = 0;
    std::vector<size_t> open;
    for (size_t first = 0; first < polygons.size(); ++first) {
        if (polygons[first].island != anyIsland) continue;
        polygons[first].island = islands;
        open.push_back(first);
        while (!open.empty()) {
            const dtMeshTile* tile = nullptr;
            const dtPoly* polygon = nullptr;
            mesh->getTileAndPolyByRefUnsafe(polygons[open.back()].id, &tile, &polygon);
            open.pop_back();
            for (unsigned link = polygon->firstLink; link != DT_NULL_LINK; link = tile->links[link].next) {
                const size_t neighbour = IndexOf(tile->links[link].ref);
                if (polygons[neighbour].island != anyIsland) continue;
                polygons[neighbour].island = islands;
                open.push_back(neighbour);
            }
        }
        ++islands;
    }
}

size_t WalkMesh::IndexOf(dtPolyRef polygon) const {
    return firstOfTile[mesh->decodePolyIdTile(polygon)] + mesh->decodePolyIdPoly(polygon);
}

std::optional<WalkMesh::Spot> WalkMesh::Nearest(Vec2 point, float radius, int island) const {
    std::optional<Spot> nearest;
    float limit = radius * radius;
    for (const Polygon& polygon : polygons) {
        if (island != anyIsland && polygon.island != island) continue;
        if ((polygon.bounds.ClosestPoint(point) - point).LengthSquared() > limit) continue;
        const float at[3] = {point.x, 0, point.y};
        float closest[3];
        bool isOver = false;
        query->closestPointOnPoly(polygon.id, at, closest, &isOver);
        const Vec2 position{closest[0], closest[2]};
        const float distance = (position - point).LengthSquared();
        if (distance > limit) continue;
        limit = distance;
        nearest = Spot{polygon.id, position, polygon.area, polygon.island};
        if (distance == 0) break;
    }
    return nearest;
}

}  // namespace engine
