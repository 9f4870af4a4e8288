/*
 * Holds the one current field and the list of active obstacles, and answers questions about both.
 * Changes to obstacles are only noted; the next question goes through current(), which carves them
 * into the mesh first. Obstacles outlive the field: they stay listed while there is no ground, and
 * are cut into the next one that is loaded.
 */
#include "platform/navigation/Navigation.h"

#include <algorithm>

#include "platform/navigation/Field.h"
#include "platform/navigation/Obstacle.h"

namespace engine {
namespace {

constexpr float closeToGround = 0.5f;
constexpr float everywhere = 1e6f;

struct ActiveObstacle {
    // Not owned; the obstacle has to be removed from the list before it is destroyed.
    Obstacle* obstacle;
    Field::Cut cut;  // empty until it was cut out of the ground
    bool isMoved;
};

struct State {
    std::unique_ptr<Field> field;
    int handle = 0;
    std::vector<ActiveObstacle> obstacles;
    bool isChanged = false;  // the mesh has yet to follow the obstacles
};

// Never destroyed, so that calls during the program's exit still find it.
State& state() {
    static State& instance = *new State;
    return instance;
}

// A cut that is still empty marks no tiles, but the flag is set all the same.
void touch(const Field::Cut& cut) {
    if (state().field && !cut.empty()) state().field->Touch(cut);
    state().isChanged = true;
}

void carve() {
    State& s = state();
    std::vector<Field::Cut> cuts;
    for (ActiveObstacle& active : s.obstacles) {
        if (active.isMoved) {
            // Both places need new tiles: the old one gets its ground back, the new one loses it.
            touch(active.cut);
            const auto corners = active.obstacle->Corners();
            active.cut.assign(corners.begin(), corners.end());
            touch(active.cut);
            active.isMoved = false;
        }
        cuts.push_back(active.cut);
    }
    s.field->Carve(cuts);
    // Has to follow the loop, as touch sets the flag again.
    s.isChanged = false;
}

// The field as the obstacles leave it at this moment. Several changes in a row so cost one build; nobody
// can look in between.
Field* current() {
    State& s = state();
    if (s.field && s.isChanged) carve();
    return s.field.get();
}

}  // namespace

int Navigation::Load(std::string_view name) {
    State& s = state();
    // The old ground goes first, so after a failed load there is none.
    s.field.reset();
    auto ground = Ground::Read(name);
    if (!ground) return 0;
    s.field = std::make_unique<Field>(std::move(*ground));
    // Makes current() build the new field's tiles with all listed obstacles now, not at the first
    // question.
    s.isChanged = true;
    current();
    return ++s.handle;
}

void Navigation::Remove(int ground) {
    // After loads that gave 1 and 2, Remove(1) does nothing: the handle is 2 and its ground stays.
    if (ground == state().handle) state().field.reset();
}

WalkPath Navigation::FindPath(Vec2 from, Vec2 to) {
    Field* field = current();
    if (!field) return {};
    const WalkMesh& mesh = field->Mesh();
    const auto start = mesh.Nearest(from, closeToGround);
    if (!start) return {};
    const int island = mesh.GetPolygon(start->polygon).island;
    const auto goal = mesh.Nearest(to, closeToGround);
    if (goal && mesh.GetPolygon(goal->polygon).island == island) {
        return {WalkPath::Status::Complete, field->Corners(*start, *goal)};
    }
    // All sides of a tower are equally near to its middle: take the one that faces the start.
    const auto closest = mesh.Nearest(MoveTowards(to, from, 0.1f), everywhere, island);
    // A closest point exists, since the start itself lies on this island.
    return {WalkPath::Status::Partial, field->Corners(*start, *closest)};
}

std::optional<Navigation::GroundPoint> Navigation::Nearest(Vec2 point, float radius) {
    const Field* field = current();
    if (!field) return {};
    const auto spot = field->Mesh().Nearest(point, radius);
    if (!spot) return {};
    return GroundPoint{spot->position,
                       field->GetGround().AreaName(field->Mesh().GetPolygon(spot->polygon).area)};
}

bool Navigation::IsOnGround(Vec2 point) {
    const Field* field = current();
    return field && field->Mesh().Nearest(point, closeToGround);
}

void Navigation::AddObstacle(Obstacle& obstacle) {
    state().obstacles.push_back({&obstacle, {}, true});
    state().isChanged = true;
}

void Navigation::MoveObstacle(Obstacle& obstacle) {
    for (ActiveObstacle& active : state().obstacles) {
        if (active.obstacle == &obstacle) active.isMoved = true;
    }
    state().isChanged = true;
}

// Expects an obstacle that was added. The cut as last carved is touched, not the present corners,
// because that is where the mesh has its hole; this must happen before the entry is erased.
void Navigation::RemoveObstacle(Obstacle& obstacle) {
    auto& obstacles = state().obstacles;
    const auto found = std::find_if(obstacles.begin(), obstacles.end(), [&](const ActiveObstacle& active) {
        return active.obstacle == &obstacle;
    });
    touch(found->cut);
    obstacles.erase(found);
}

}  // namespace engine
