/*
 * Moves a position along the corners of a path, one stretch for each fixed step. SetDestination
 * asks Navigation for the path once, and fixedUpdate then walks it without asking again. While the
 * agent moves its node, the node's place is read before the walk and written after it.
 */
#include "platform/navigation/Agent.h"

#include <algorithm>

#include "platform/navigation/Navigation.h"
#include "platform/scene/Attributes.h"
#include "platform/time/Clock.h"

namespace engine {

void Agent::awake() { position = GetNode().WorldPosition(); }

void Agent::Warp(Vec2 newPosition) {
    ClearPath();
    position = newPosition;
    if (movesNode) GetNode().SetWorldPosition(position);
}

void Agent::SetPath(WalkPath newPath) {
    path = std::move(newPath);
    nextCorner = 0;
}

void Agent::SetDestination(Vec2 point) {
    FollowNode();
    SetPath(Navigation::FindPath(position, point));
}

// Game code may have put a node elsewhere that the agent moves.
void Agent::FollowNode() {
    if (movesNode) position = GetNode().WorldPosition();
}

bool Agent::IsOnGround() const { return Navigation::IsOnGround(position); }

void Agent::fixedUpdate() {
    constexpr float step = Clock::fixedStep;
    if (isStopped || nextCorner == path.corners.size()) {
        velocity = {};
        return;
    }
    FollowNode();
    const Vec2 before = position;
    // Builds on the velocity really reached in the last step. A stop or the path's end sets that
    // to zero, so the next walk speeds up from rest.
    const float pace = std::min(speed, velocity.Length() + acceleration * step);
    // What is left at a corner goes into the next leg: with 3 units to walk and a corner 1 away, 2
    // remain.
    for (float left = pace * step; left > 0 && nextCorner < path.corners.size();) {
        const Vec2 corner = path.corners[nextCorner];
        const float distance = position.Distance(corner);
        position = MoveTowards(position, corner, left);
        if (distance > left) break;
        left -= distance;
        ++nextCorner;
    }
    velocity = (position - before) / step;
    if (movesNode) GetNode().SetWorldPosition(position);
}

void Agent::Read(const Attributes& attributes) {
    speed = attributes.Number("speed", speed);
    acceleration = attributes.Number("acceleration", acceleration);
}

}  // namespace engine
