#include "platform/navigation/GoalSearch.h"

#include <algorithm>

namespace engine {
namespace {

// Enemies head for the nearest edge of what they attack: a few goals side by side.
constexpr float closeBy = 10;

constexpr float stride = 10;  // by which a search grows until it meets a start

// Above 0 when b lies to the left of a, seen from a third point.
float leftness(Vec2 from, Vec2 a, Vec2 b) {
    const Vec2 toA = a - from;
    const Vec2 toB = b - from;
    return toA.x * toB.y - toA.y * toB.x;
}

}  // namespace

GoalSearch::GoalSearch(const WalkMesh& mesh, WalkMesh::Spot goal)
    : mesh(mesh), goal(goal), steps(static_cast<size_t>(mesh.DoorCount())) {
    Cross(goal.polygon, none);
}

// Finds the ways through a polygon that go on by one of its doors, or end in it.
void GoalSearch::Cross(int polygon, int nextDoor) {
    const int onwards = nextDoor == none ? none : mesh.GetDoor(nextDoor).to;
    for (int out = mesh.GetPolygon(polygon).firstDoor; out != none; out = mesh.GetDoor(out).next) {
        const int in = WalkMesh::Back(out);
        Step& step = steps[static_cast<size_t>(in)];
        if (step.isFinal || mesh.GetDoor(out).to == onwards) continue;
        const float length = LengthFrom(mesh.GetDoor(in).middle, nextDoor);
        if (length >= step.length) continue;
        step.length = length;
        step.nextDoor = nextDoor;
        open.emplace(length, in);
    }
}

void GoalSearch::GrowTo(float length) {
    while (!open.empty() && open.top().first <= length) {
        const int door = open.top().second;
        open.pop();
        Step& step = steps[static_cast<size_t>(door)];
        if (step.isFinal) continue;
        step.isFinal = true;
        step.leftLength = LengthFrom(mesh.GetDoor(door).left, step.nextDoor);
        step.rightLength = LengthFrom(mesh.GetDoor(door).right, step.nextDoor);
        Cross(mesh.GetDoor(WalkMesh::Back(door)).to, door);
    }
}

bool GoalSearch::Serves(const WalkMesh::Spot& other) const {
    return other.polygon == goal.polygon &&
           (other.position - goal.position).LengthSquared() < closeBy * closeBy;
}

// As long as the doors leave a gap to look through, the way is straight.
GoalSearch::Turn GoalSearch::FirstTurn(Vec2 from, int door, Vec2 end) const {
    Turn left{from, none, true};
    Turn right{from, none, false};
    for (; door != none; door = steps[static_cast<size_t>(door)].nextDoor) {
        const Vec2 nextLeft = mesh.GetDoor(door).left;
        const Vec2 nextRight = mesh.GetDoor(door).right;
        if (leftness(from, right.corner, nextRight) >= 0) {
            if (leftness(from, left.corner, nextRight) > 0) return left;
            right = {nextRight, door, false};
        }
        if (leftness(from, left.corner, nextLeft) <= 0) {
            if (leftness(from, right.corner, nextLeft) < 0) return right;
            left = {nextLeft, door, true};
        }
    }
    if (leftness(from, left.corner, end) > 0) return left;
    if (leftness(from, right.corner, end) < 0) return right;
    return {end, none, false};
}

float GoalSearch::LengthFrom(Vec2 from, int door) const {
    const Turn turn = FirstTurn(from, door, goal.position);
    const float first = from.Distance(turn.corner);
    if (turn.door == none) return first;
    const Step& step = steps[static_cast<size_t>(turn.door)];
    return first + (turn.isLeft ? step.leftLength : step.rightLength);
}

int GoalSearch::BestDoor(const WalkMesh::Spot& from) {
    int best = none;
    float shortest = 1e30f;
    while (from.polygon != goal.polygon) {
        float farthest = 0;  // of the doors that the search has yet to reach
        for (int door = mesh.GetPolygon(from.polygon).firstDoor; door != none;
             door = mesh.GetDoor(door).next) {
            if (!steps[static_cast<size_t>(door)].isFinal) {
                farthest = std::max(farthest, from.position.Distance(mesh.GetDoor(door).middle));
                continue;
            }
            const float length = LengthFrom(from.position, door);
            if (length >= shortest) continue;
            shortest = length;
            best = door;
        }
        // The way through one of those can't be shorter any more once its middle is this far from the goal.
        const float enough = shortest + farthest;
        if (open.empty() || open.top().first > enough) break;
        GrowTo(best == none ? open.top().first + stride : enough);
    }
    return best;
}

std::vector<Vec2> GoalSearch::Corners(const WalkMesh::Spot& from, const WalkMesh::Spot& to) {
    std::vector<Vec2> corners{from.position};
    Turn turn;
    int door = BestDoor(from);
    do {
        turn = FirstTurn(corners.back(), door, to.position);
        if (turn.corner != corners.back()) corners.push_back(turn.corner);
        if (turn.door != none) door = steps[static_cast<size_t>(turn.door)].nextDoor;
    } while (turn.door != none);
    return corners;
}

}  // namespace engine
