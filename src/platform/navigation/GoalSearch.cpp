#include "platform/navigation/GoalSearch.h"

#include <stdexcept>

namespace engine {
namespace {

// Enemies head for the nearest edge of what they attack: a few goals side by side.
constexpr float closeBy = 10;
constexpr float everywhere = 1e6f;

}  // namespace

GoalSearch::GoalSearch(const WalkMesh& mesh, const WalkMesh::Spot& goal)
    : mesh(mesh), goal(goal), next(static_cast<size_t>(mesh.PolygonCount())) {
    std::vector<dtPolyRef> found(next.size());
    std::vector<dtPolyRef> parents(next.size());
    int count = 0;
    const float center[3] = {goal.position.x, 0, goal.position.y};
    const dtQueryFilter filter;
    const dtStatus status =
        mesh.Query().findPolysAroundCircle(goal.polygon, center, everywhere, &filter, found.data(),
                                           parents.data(), nullptr, &count, static_cast<int>(found.size()));
    if (dtStatusFailed(status) || dtStatusDetail(status, DT_BUFFER_TOO_SMALL | DT_OUT_OF_NODES)) {
        throw std::logic_error("a path search ran out of room");
    }
    for (size_t i = 0; i < static_cast<size_t>(count); ++i) next[mesh.IndexOf(found[i])] = parents[i];
}

bool GoalSearch::Serves(const WalkMesh::Spot& other) const {
    return other.polygon == goal.polygon &&
           (other.position - goal.position).LengthSquared() < closeBy * closeBy;
}

std::vector<Vec2> GoalSearch::Corners(const WalkMesh::Spot& from, const WalkMesh::Spot& to) const {
    std::vector<dtPolyRef> corridor;
    for (dtPolyRef polygon = from.polygon; polygon; polygon = next[mesh.IndexOf(polygon)]) {
        corridor.push_back(polygon);
    }
    const float start[3] = {from.position.x, 0, from.position.y};
    const float end[3] = {to.position.x, 0, to.position.y};
    std::vector<float> points((corridor.size() + 2) * 3);  // a corner for each border, and the ends
    int count = 0;
    const dtStatus status = mesh.Query().findStraightPath(
        start, end, corridor.data(), static_cast<int>(corridor.size()), points.data(), nullptr, nullptr,
        &count, static_cast<int>(points.size() / 3));
    if (dtStatusFailed(status) || dtStatusDetail(status, DT_BUFFER_TOO_SMALL)) {
        throw std::logic_error("a path has more corners than there was room for");
    }
    std::vector<Vec2> corners;
    corners.reserve(static_cast<size_t>(count));
    for (int i = 0; i < count; ++i)
        corners.push_back({points[static_cast<size_t>(i) * 3], points[static_cast<size_t>(i) * 3 + 2]});
    return corners;
}

}  // namespace engine
