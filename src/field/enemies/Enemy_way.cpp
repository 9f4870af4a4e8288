#include <algorithm>

#include "app/config/config_limit.h"
#include "app/state/states.h"
#include "battle/Battle.h"
#include "battle/map/Map.h"
#include "battle/units/Unit.h"
#include "battle/units/Units.h"
#include "enemies/Enemy.h"
#include "enemies/effects/Enemy_buff_fast.h"
#include "enemies/effects/Enemy_buff_slow.h"
#include "platform/navigation/Agent.h"
#include "platform/navigation/Navigation.h"
#include "platform/physics/Body.h"
#include "platform/physics/Collider.h"
#include "platform/physics/Physics.h"
#include "progress/tutorial/Tutorial.h"

namespace orvanthal {
namespace {

constexpr float warningDistance = 25;  // from the life tower's edge
constexpr float defeatDistance = 5;
constexpr float searchRadius = 100;  // in which a blocked enemy sees towers

engine::Vec2 lifetowerEdgeFrom(engine::Vec2 position) {
    static engine::Ref<engine::Collider> lifetowerCollider;
    if (!lifetowerCollider && Map::objLifetower) {
        lifetowerCollider = Map::objLifetower->Get("col_unit").Find<engine::Collider>();
    }
    return lifetowerCollider ? lifetowerCollider->Bounds().ClosestPoint(position) : Map::pos_base();
}

bool hasWalkedItsWay(const engine::Agent& agent) {
    const auto& corners = agent.GetPath().corners;
    return corners.empty() || corners.back() == agent.NextPosition();
}

std::vector<Unit*> towersByDistance(engine::Vec2 from) {
    std::vector<Unit*> towers;
    for (const auto& [id, unit] : Units::units) {
        if (unit && !unit->isDead) towers.push_back(unit.Get());
    }
    std::ranges::stable_sort(
        towers, {}, [&](const Unit* unit) { return from.Distance(unit->GetNode().WorldPosition()); });
    return towers;
}

}  // namespace

// --- Where it is

engine::Vec2 Enemy::pos_base() const {
    const auto ground = engine::Navigation::Nearest(lifetowerEdgeFrom(Position()), 1);
    return ground ? ground->position : Map::pos_base();
}

bool Enemy::isClosed() const {
    const float distance = Position().Distance(lifetowerEdgeFrom(Position()));
    if (distance < warningDistance) Tutorial::Show(topic::danger);
    return distance < defeatDistance;
}

bool Enemy::isPath() const { return agent && agent->GetPath().IsComplete(); }

float Enemy::distanceToUnit() const { return Position().Distance(targetUnit->GetNode().WorldPosition()); }

Unit* Enemy::Nearest_unit(engine::Vec2 center, float radius) {
    static const engine::Layers towers("unit");
    Unit* nearest = nullptr;
    float shortest = 0;
    for (const engine::Collider* collider : engine::Physics::OverlapCircle(center, radius, towers)) {
        Unit* unit = collider->GetNode().Parent()->Find<Unit>();
        if (!unit || unit->isDead) continue;
        const float distance = (collider->GetNode().WorldPosition() - center).LengthSquared();
        if (nearest && distance >= shortest) continue;
        nearest = unit;
        shortest = distance;
    }
    return nearest;
}

// --- Its agent

float Enemy::move_speed_current() const {
    float slow = 0;
    for (const auto* effect : GetNode().FindAll<Enemy_buff_slow>())
        slow = std::max(slow, effect->buff_amount);
    if (slow > 0) return stats->move_speed_current() * (1 - std::min(slow, config_limit::ENEMY_SLOW_MAX));
    const auto* dash = GetNode().Find<Enemy_buff_fast>();
    return stats->move_speed_current() * (1 + (dash ? dash->buff_amount : 0));
}

void Enemy::Set_speed() {
    if (isDead || !agent) return;
    agent->SetSpeed(move_speed_current());
    if (stats->move_speed_default > 0) look.Show_pace(agent->Speed() / stats->move_speed_default);
}

void Enemy::Pause_agent() {
    if (!isDead && agent) agent->Stop();
}

void Enemy::Resume_agent() {
    if (!isDead && agent && states::isIngamePlay && !isStunned) agent->Resume();
}

void Enemy::Set_syncAgent() {
    if (!agent || !states::isIngamePlay) return;
    agent->Warp(Position());
    Resume_agent();
}

void Enemy::Set_path(engine::Vec2 goal) {
    if (isDead || !agent || isSettling) return;
    engine::WalkPath path = engine::Navigation::FindPath(agent->NextPosition(), goal);
    if (path.status == engine::WalkPath::Status::Invalid) {
        Snap_toGround();
        path = engine::Navigation::FindPath(agent->NextPosition(), goal);
    }
    Set_destination(std::move(path));
    if (!isStunned) agent->Resume();
}

void Enemy::Set_destination(engine::WalkPath path) {
    if (!isDead && agent) agent->SetPath(std::move(path));
}

// However far that is: a tower that is built on top of an enemy shoves it aside.
void Enemy::Snap_toGround() {
    constexpr float nearby = 30;
    constexpr float anywhere = 1000;
    const engine::Vec2 from = Position();
    auto ground = engine::Navigation::Nearest(from, nearby);
    if (!ground) ground = engine::Navigation::Nearest(from, anywhere);
    if (!ground) return;
    GetNode().SetWorldPosition(ground->position);
    if (agent) agent->Warp(ground->position);
    look.Slide_from(from);
}

// After a punch or a jump.
void Enemy::Walk_on() {
    isSettling = false;
    isSync = true;
    rb->SetVelocity({});
    Snap_toGround();
    NewPath();
}

// --- To the life tower

// All head for its middle, so that one search serves the crowd; the battle is lost before they get there.
void Enemy::NewPath() {
    targetType = Target::Base;
    searchWait = 0;
    Set_path(Map::pos_base());
}

void Enemy::Set_targetBase() {
    targetUnit = nullptr;
    reach = stats->range;
    NewPath();
}

void Enemy::Float_toBase(float delta) {
    const engine::Vec2 from = Position();
    const engine::Vec2 edge = lifetowerEdgeFrom(from);
    GetNode().SetWorldPosition(engine::MoveTowards(from, edge, stats->move_speed_current() * delta));
    look.Face(edge.x - from.x);
    if (isClosed()) Battle::Defeat_by(enemy_id);
}

void Enemy::Walk_toBase(float delta) {
    if (!isPath()) {
        searchWait -= delta;
        if (searchWait <= 0) Turn_toUnit();
    } else if (isClosed()) {
        Pause_agent();
        return Battle::Defeat_by(enemy_id);
    }
    if (agent->IsStopped()) Resume_agent();
}

// --- Against towers

// One that still has no way goes on to the tower that it is after. That may stand far around a chasm, and who
// turned back to its edge whenever another is built would never get there.
void Enemy::Repath() {
    Set_path(Map::pos_base());
    if (targetType == Target::Unit && !isPath()) Turn_toUnit();
}

// Back to the one from which a stun or a punch has turned it: towers that stun could hold it off for ever.
void Enemy::Turn_toUnit() {
    Set_targetUnit();
    if (targetUnit && !isInRange()) Set_path(targetUnit->GetNode().WorldPosition());
}

void Enemy::Attack_unit(float delta) {
    if (!targetUnit) return Search_unit();
    if (targetUnit->isDead) return Set_targetBase();
    if (Check_stuck(delta)) return;
    if (isInRange()) {
        Pause_agent();
        look.Face(targetUnit->GetNode().WorldPosition().x - Position().x);
        Shoot();
    } else if (agent->IsStopped()) {
        Resume_agent();
    }
}

// One that has stood for a second thinks again.
bool Enemy::Check_stuck(float delta) {
    constexpr float slowestWalk = 0.1f;
    constexpr float patience = 1;
    if (Position().Distance(lastPosition) >= slowestWalk * delta) {
        timeStuck = 0;
        lastPosition = Position();
        return false;
    }
    timeStuck += delta;
    if (timeStuck <= patience) return false;
    timeStuck = 0;
    if (!isInRange() && !isStunned && hasWalkedItsWay(*agent)) {
        Break_out();
    } else {
        Search_unit();
    }
    return true;
}

void Enemy::Search_unit() {
    constexpr float secondsBetweenLooks = 0.5f;
    if (Unit* unit = Nearest_unit(Position(), searchRadius)) {
        targetUnit = unit;
        if (!isInRange()) Set_path(unit->GetNode().WorldPosition());
        return;
    }
    if (targetUnit) Set_targetBase();
    targetType = Target::Base;
    searchWait = secondsBetweenLooks;
    if (!isPath() && !isStunned && hasWalkedItsWay(*agent)) Break_out();
}

// Its way has ended, and there is nothing to strike: the nearest tower stands across the water, or the one
// that blocks it is far behind. It goes for the nearest that it can get at. With none, it was thrown where no
// way leads, and begins again at its spawn point.
void Enemy::Break_out() {
    constexpr float fromAnyCorner = 30;  // of the widest tower to its root
    const float longReach = std::max(stats->range, fromAnyCorner);
    for (Unit* unit : towersByDistance(Position())) {
        const engine::Vec2 goal = unit->GetNode().WorldPosition();
        engine::WalkPath path = engine::Navigation::FindPath(agent->NextPosition(), goal);
        if (path.corners.empty() || path.corners.back().Distance(goal) >= longReach) continue;
        if (path.corners.back().Distance(goal) >= reach) reach = longReach;
        targetUnit = unit;
        Set_targetUnit();
        return Set_destination(std::move(path));
    }
    const auto point = static_cast<size_t>(selected_pathId);
    if (point >= Map::spawnPoints.size() || !Map::spawnPoints[point]) return;
    GetNode().SetWorldPosition(Map::spawnPoints[point]->WorldPosition());
    targetUnit = nullptr;
    Walk_on();
}

}  // namespace orvanthal
