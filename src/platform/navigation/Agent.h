#pragma once

#include "platform/navigation/WalkPath.h"
#include "platform/scene/Node.h"

namespace engine {

// Walks along planned ways, in game time, from corner to corner. By default it takes its node along; one
// that doesn't only says where it would be (NextPosition), and game code moves the node.
// In templates: <Agent speed="8" acceleration="1000"/>
class Agent final : public Component {
public:
    void SetSpeed(float unitsPerSecond) { speed = unitsPerSecond; }
    float Speed() const { return speed; }
    void SetAcceleration(float unitsPerSecond) { acceleration = unitsPerSecond; }
    void SetMovesNode(bool moves) { movesNode = moves; }

    // Puts the agent somewhere else; its way is forgotten.
    void Warp(Vec2 position);
    // Walks a way that was planned from where the agent stands.
    void SetPath(WalkPath newPath);
    // Plans and walks the way to a point, or as near to it as there is ground.
    void SetDestination(Vec2 point);
    void ClearPath() { SetPath({}); }
    const WalkPath& GetPath() const { return path; }

    void Stop() { isStopped = true; }
    void Resume() { isStopped = false; }
    bool IsStopped() const { return isStopped; }

    Vec2 NextPosition() const { return position; }
    Vec2 Velocity() const { return velocity; }
    bool IsOnGround() const;

    void awake() override;
    void fixedUpdate() override;
    void Read(const Attributes& attributes) override;

private:
    void FollowNode();

    float speed = 3;
    float acceleration = 1000;
    bool movesNode = true;
    bool isStopped = false;

    WalkPath path;
    size_t nextCorner = 0;  // the one that it walks to
    Vec2 position;
    Vec2 velocity;
};

}  // namespace engine
