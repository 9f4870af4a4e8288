#pragma once

#include <map>
#include <string>
#include <vector>

#include "app/state/PerBattle.h"
#include "platform/navigation/WalkPath.h"

namespace engine {
class Agent;
}

namespace orvanthal {

// Plans ways and remembers them by their two ends. It doesn't notice when the ground changes. Nothing in the
// game uses it.
class PathFinder {
public:
    // Whether it leads anywhere, be it only part of the way.
    static bool IsComplete(const engine::WalkPath& path) { return !path.corners.empty(); }

    static std::string GenerateKey(engine::Vec2 start, engine::Vec2 end);
    static bool HasPath(engine::Vec2 start, engine::Vec2 end) { return GetPath(start, end); }
    static const engine::WalkPath* GetPath(engine::Vec2 start, engine::Vec2 end);       // or nullptr
    static void SavePath(engine::Vec2 start, engine::Vec2 end, engine::WalkPath path);  // the first one stays
    static const engine::WalkPath* CalculateOrGetPath(engine::Vec2 start, engine::Vec2 end);
    // All walk the way of the first one.
    static void AssignPathToAgents(const std::vector<engine::Agent*>& agents, engine::Vec2 target);
    static engine::WalkPath getNew(int pointId, engine::Agent& agent, engine::Vec2 end);

    static PerBattle<std::map<std::string, engine::WalkPath>> cache;
};

}  // namespace orvanthal
