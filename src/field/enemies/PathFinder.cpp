#include "enemies/PathFinder.h"

#include <sstream>

#include "app/tool/tool.h"
#include "platform/base/Log.h"
#include "platform/navigation/Agent.h"
#include "platform/navigation/Navigation.h"

namespace orvanthal {

PerBattle<std::map<std::string, engine::WalkPath>> PathFinder::cache;

std::string PathFinder::GenerateKey(engine::Vec2 start, engine::Vec2 end) {
    std::ostringstream key;
    key << start.x << ',' << start.y << ",0-" << end.x << ',' << end.y << ",0";
    return key.str();
}

const engine::WalkPath* PathFinder::GetPath(engine::Vec2 start, engine::Vec2 end) {
    const auto found = cache.find(GenerateKey(start, end));
    return found == cache.end() ? nullptr : &found->second;
}

void PathFinder::SavePath(engine::Vec2 start, engine::Vec2 end, engine::WalkPath path) {
    cache.emplace(GenerateKey(start, end), std::move(path));
}

const engine::WalkPath* PathFinder::CalculateOrGetPath(engine::Vec2 start, engine::Vec2 end) {
    if (const engine::WalkPath* known = GetPath(start, end)) return known;
    engine::WalkPath path = engine::Navigation::FindPath(start, end);
    if (IsComplete(path)) SavePath(start, end, std::move(path));
    return GetPath(start, end);
}

void PathFinder::AssignPathToAgents(const std::vector<engine::Agent*>& agents, engine::Vec2 target) {
    if (agents.empty()) return;
    const engine::WalkPath* path = CalculateOrGetPath(agents.front()->NextPosition(), target);
    if (!path || !path->IsComplete()) {
        return engine::Log::Warning("Failed to assign path: Path is invalid or incomplete.");
    }
    for (engine::Agent* agent : agents) agent->SetPath(*path);
}

engine::WalkPath PathFinder::getNew(int pointId, engine::Agent& agent, engine::Vec2 end) {
    agent.SetDestination(end);
    tool::tshow("|||||||||||||||| ADD NEW PATH. id : " + std::to_string(pointId) +
                " | corners : " + std::to_string(agent.GetPath().corners.size()) + " | " +
                GenerateKey(agent.NextPosition(), end));
    return agent.GetPath();
}

}  // namespace orvanthal
