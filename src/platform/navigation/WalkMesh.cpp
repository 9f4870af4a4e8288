/*
 * Cuts the ground into tiles of 64 by 64 squares, has the Detour libraries turn each into convex
 * polygons, and lists what came out under plain numbers. BuildTile replaces one tile in the
 * library's mesh; Connect then derives the rest from that mesh, first the polygons, then the doors
 * between them, then the islands, each from the result before. After a BuildTile the lists still
 * describe the old mesh, so Nearest and the getters fit the ground again only once Connect has
 * run.
 */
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
constexpr float widestDoor = 20;

void check(dtStatus status, const char* what) {
    if (dtStatusFailed(status)) throw std::runtime_error(std::string("the walk mesh can't ") + what);
}

// The library keeps three floats for a vertex; the middle one is the height, which is dropped
// here.
Vec2 cornerOf(const dtMeshTile& tile, unsigned short vertex) {
    const float* at = &tile.verts[vertex * 3];
    return {at[0], at[2]};
}

// What the tile builder makes on its way, freed at the end of it.
struct TileWork {
    // Must stay the first member: the two below are allocated from it, and it has to outlive them
    // in the destructor.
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
    // The order is the library's own numbering of directions, so a way's index is also its bit.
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
            // Looks at the stored ground and not at the tile as it was cut. At x 63 of a tile, way
            // 2 leads out, and with ground there the bit is 16 << 2 = 64.
            bits |= static_cast<uint8_t>(16 << way);
        }
    }
    return bits;
}

}  // namespace

// Keeps a reference to the ground, which must outlive the mesh, since TileSquares and BuildTile
// read it again. The tile counts round up: 65 squares make (65 + 63) / 64 = 2 tiles.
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
    check(query->init(mesh.get(), 1), "be searched");  // no searches of its own: GoalSearch does them
}

// Each tile comes out full size, row by row as Squares::At counts. Where the last tiles reach
// beyond the ground, At fills them with holes.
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

// Runs the library's steps on one layer without heights: regions, their outlines, then polygons.
// The tile must have tileSize * tileSize squares, because the library reads the areas by that
// size. A hole is 0, which is also the library's mark for no ground.
void WalkMesh::BuildTile(int column, int row, const Squares& tile) {
    constexpr size_t count = tileSize * tileSize;
    // A copy, because the layer wants pointers it may write through and the tile is const.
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

    // The old tile goes only after the new polygons are made, so a failure in the steps above
    // leaves it in place. It must go before addTile, which refuses a place that is taken.
    mesh->removeTile(mesh->getTileRefAt(column, row, 0), nullptr, nullptr);
    // A tile of holes alone stays out of the mesh; the library would refuse to pack it.
    if (work.polygons->npolys == 0) return;
    // The library's query filter passes only polygons that have a flag it asks for, so with 0 none
    // could be found.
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
    // With DT_TILE_FREE_DATA the mesh owns the data, but only once it has taken the tile. After a
    // failure it is still ours, and has to be freed before check throws.
    if (dtStatusFailed(added)) dtFree(data);
    check(added, "take a tile");
}

void WalkMesh::Connect() {
    ListPolygons();
    ListDoors();
    FindIslands();
}

// Adds the polygon's index within its tile to the tile's first number. If tile 0 has 5 polygons,
// polygon 2 of tile 1 is number 5 + 2 = 7.
int WalkMesh::NumberOf(dtPolyRef polygon) const {
    return firstOfTile[mesh->decodePolyIdTile(polygon)] + static_cast<int>(mesh->decodePolyIdPoly(polygon));
}

void WalkMesh::ListPolygons() {
    polygons.clear();
    firstOfTile.clear();
    for (int i = 0; i < mesh->getMaxTiles(); ++i) {
        const dtMeshTile* tile = std::as_const(*mesh).getTile(i);
        // Empty tiles get an entry too, so that the list can be indexed by the library's tile
        // number.
        firstOfTile.push_back(static_cast<int>(polygons.size()));
        if (!tile->header) continue;
        const dtPolyRef base = mesh->getPolyRefBase(tile);
        for (int p = 0; p < tile->header->polyCount; ++p) {
            const dtPoly& polygon = tile->polys[p];
            const Vec2 first = cornerOf(*tile, polygon.verts[0]);
            Rect bounds{first, first};
            for (int v = 1; v < polygon.vertCount; ++v)
                bounds = bounds.Including(cornerOf(*tile, polygon.verts[v]));
            // The library keeps the polygon's index in the lowest bits of a reference, so it can
            // be put into the base. The new entry starts with no door and no island, which
            // ListDoors and FindIslands rely on.
            polygons.push_back({base | static_cast<dtPolyRef>(p), bounds, polygon.getArea()});
        }
    }
}

// Follows the chain of links that starts at the first polygon until one leads to the second or the
// chain ends.
bool WalkMesh::IsLinked(int from, int to) const {
    const dtMeshTile* tile = nullptr;
    const dtPoly* shape = nullptr;
    mesh->getTileAndPolyByRefUnsafe(GetPolygon(from).id, &tile, &shape);
    unsigned link = shape->firstLink;
    while (link != DT_NULL_LINK && tile->links[link].ref != GetPolygon(to).id) link = tile->links[link].next;
    return link != DT_NULL_LINK;
}

void WalkMesh::AddDoor(int from, const Door& door) {
    doors.push_back(door);
    // Puts the door at the head of its polygon's chain: it takes over the old first door as its
    // next, or -1 if there was none.
    doors.back().next = std::exchange(polygons[static_cast<size_t>(from)].firstDoor, DoorCount() - 1);
}

// Turns each link into doors in pairs, one for each side, added right after each other. The first
// of a pair so has an even number and the second the odd one after it, which is what Back flips
// between. Nothing else may add to the list in between.
void WalkMesh::ListDoors() {
    doors.clear();
    for (int from = 0; from < static_cast<int>(polygons.size()); ++from) {
        const dtMeshTile* tile = nullptr;
        const dtPoly* shape = nullptr;
        mesh->getTileAndPolyByRefUnsafe(GetPolygon(from).id, &tile, &shape);
        for (unsigned i = shape->firstLink; i != DT_NULL_LINK; i = tile->links[i].next) {
            const dtLink& link = tile->links[i];
            const int to = NumberOf(link.ref);
            // The library links a side to four polygons of the next tile at most, so some links lead one way.
            if (from > to && IsLinked(to, from)) continue;
            const Vec2 begin = cornerOf(*tile, shape->verts[link.edge]);
            // Side n runs from vertex n to the next one, and the last side closes the ring: side 3
            // of four goes from vertex 3 to vertex 0.
            const Vec2 way = cornerOf(*tile, shape->verts[(link.edge + 1) % shape->vertCount]) - begin;
            // Between tiles a side may be shared in part only.
            const bool isWhole = link.side == 0xff;
            // The library packs the shared part of a side into two bytes: a bmin of 51 starts it
            // at 51 / 255 = 0.2 of the side.
            const Vec2 left = begin + way * (isWhole ? 0 : static_cast<float>(link.bmin) / 255);
            const Vec2 right = begin + way * (isWhole ? 1 : static_cast<float>(link.bmax) / 255);
            // A border of 50 gives 1 + 2 = 3 doors with their middles at 1/6, 1/2 and 5/6 of it.
            // All three keep the ends of the whole border; only the middles differ.
            const int count = 1 + static_cast<int>(left.Distance(right) / widestDoor);
            for (int door = 0; door < count; ++door) {
                const float share = (static_cast<float>(door) + 0.5f) / static_cast<float>(count);
                const Vec2 middle = left + (right - left) * share;
                AddDoor(from, {to, left, right, middle});
                // The ends change places, since left and right are meant for one who walks the
                // other way.
                AddDoor(to, {from, right, left, middle});
            }
        }
    }
}

// Floods from each polygon that has no number yet through its doors, with a list of its own
// instead of recursion. Doors exist on both sides even where the library's link leads one way, so
// it doesn't matter where a flood begins.
void WalkMesh::FindIslands() {
    int islands = 0;
    std::vector<Polygon*> open;
    for (Polygon& first : polygons) {
        if (first.island != anyIsland) continue;
        first.island = islands;
        open.push_back(&first);
        while (!open.empty()) {
            const Polygon& polygon = *open.back();
            open.pop_back();
            for (int door = polygon.firstDoor; door >= 0; door = GetDoor(door).next) {
                Polygon& neighbour = polygons[static_cast<size_t>(GetDoor(door).to)];
                if (neighbour.island != anyIsland) continue;
                // Numbered before it is visited, so that no polygon gets into the list twice.
                neighbour.island = islands;
                open.push_back(&neighbour);
            }
        }
        ++islands;
    }
}

// Goes through all polygons and shrinks the limit to the best distance so far, so later ones must
// be at least as near. Gives nothing if no polygon of the island is within the radius.
std::optional<WalkMesh::Spot> WalkMesh::Nearest(Vec2 point, float radius, int island) const {
    std::optional<Spot> nearest;
    float limit = radius * radius;
    for (const Polygon& polygon : polygons) {
        if (island != anyIsland && polygon.island != island) continue;
        // The bounds are never farther away than the polygon inside them, so this cheap test can
        // skip the library's exact one.
        if ((polygon.bounds.ClosestPoint(point) - point).LengthSquared() > limit) continue;
        const float at[3] = {point.x, 0, point.y};
        float closest[3];
        bool isOver = false;
        query->closestPointOnPoly(polygon.id, at, closest, &isOver);
        const Vec2 position{closest[0], closest[2]};
        const float distance = (position - point).LengthSquared();
        if (distance > limit) continue;
        limit = distance;
        nearest = Spot{static_cast<int>(&polygon - polygons.data()), position};
        // Nothing can be nearer than the point itself.
        if (distance == 0) break;
    }
    return nearest;
}

}  // namespace engine
