/*
 * Converts points through the shared camera, jitters them and asks physics whether a block is in
 * the way. A block is known by its node's name alone, as both queries take in all layers.
 */
#include <algorithm>

#include "app/tool/tool.h"
#include "app/tool/v.h"
#include "platform/drawing/Camera.h"
#include "platform/physics/Collider.h"
#include "platform/physics/Physics.h"
#include "platform/random/Whim.h"

namespace orvanthal {
namespace {

bool hasBlock(const std::vector<engine::Collider*>& colliders) {
    return std::any_of(colliders.begin(), colliders.end(), [](const engine::Collider* collider) {
        // A part of the name is enough, in lower case: "block_3" counts, "Block" doesn't.
        return collider->GetNode().Name().find("block") != std::string::npos;
    });
}

}  // namespace

engine::Vec2 tool::Pos_screenToWorld(engine::Vec2 vec) { return v::cam().ScreenToWorld(vec); }
engine::Vec2 tool::Pos_worldToScreen(engine::Vec2 vec) { return v::cam().WorldToScreen(vec); }
engine::Vec2 tool::Pos_screenToViewport(engine::Vec2 vec) { return v::cam().ScreenToViewport(vec); }
engine::Vec2 tool::Pos_viewportToWorld(engine::Vec2 vec) { return v::cam().ViewportToWorld(vec); }

engine::Vec2 tool::JitterPos(engine::Vec2 pos, float strength) {
    // One draw moves both axes, so the point shifts along a diagonal: (1, 2) with 0.5 becomes
    // (0.5, 1.5) or (1.5, 2.5).
    const float shift = engine::Whim::Whole(0, 2) == 0 ? -strength : strength;
    return {pos.x + shift, pos.y + shift};
}

bool tool::isBlockedWay(engine::Vec2 pos_start, engine::Vec2 pos_end) {
    // Stored before the cast, so it holds the latest start whatever the ray hits.
    blockedWayStartPos = pos_start;
    return hasBlock(engine::Physics::RayCast(pos_start, pos_end, engine::Layers::All()));
}

bool tool::isInBlock(engine::Vec2 pos_start) {
    return hasBlock(engine::Physics::OverlapPoint(pos_start, engine::Layers::All()));
}

}  // namespace orvanthal
