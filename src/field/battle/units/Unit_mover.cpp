/*
 * Steers a walking soldier with a navigation agent and draws a line to its goal. Init must come
 * before MoveTo, which needs the agent. From then on update renews the destination, moves the line
 * and watches for the end, where Finish renews the buffs and removes the component.
 */
#include "battle/units/Unit_mover.h"

#include "battle/fx/Effects.h"
#include "battle/units/Unit.h"
#include "battle/units/Units.h"
#include "platform/drawing/Line.h"
#include "platform/navigation/Agent.h"
#include "platform/time/Clock.h"
#include "towers/TowerBehaviour.h"

namespace orvanthal {
namespace {

constexpr float cool_move = 0.1f;  // between two looks at the way, which a new tower may block
constexpr float arrivalDistance = 0.3f;

}  // namespace

void Unit_mover::Init(Unit& soldier) {
    unit = soldier;
    agent = GetNode().Add<engine::Agent>();
    agent->SetAcceleration(100);
    // The agent gets a tenth of the stat, read once: a move_speed of 30 walks at 3 for the whole
    // way.
    agent->SetSpeed(unit->stats->move_speed() * 0.1f);
    if (unit->behaviour) unit->behaviour->SetAnimation_run();

    lineRenderer = GetNode().Get("range").AddChild("lineTarget").Add<engine::Line>();
    lineRenderer->SetInWorld(true);
    lineRenderer->SetWidth(0.5f);
}

void Unit_mover::MoveTo(float x, float y) {
    pos_targetMove = {x, y};
    agent->SetDestination(pos_targetMove);
    Effects::Show("new/ui/fx_targetPoint", pos_targetMove, 1);
    if (unit->behaviour) unit->behaviour->SetSprite_dir(x, y);
}

bool Unit_mover::isSelected() const { return unit && Units::IsSelected(unit->uniqueId_battle); }

void Unit_mover::update() {
    cool_move_timer += engine::Clock::Delta();
    if (cool_move_timer >= cool_move) {
        cool_move_timer = 0;
        isReadyMove = true;
        agent->SetDestination(pos_targetMove);
    }
    // The way's end counts, not the tap: that may lie a little off the ground.
    const engine::WalkPath& path = agent->GetPath();
    const engine::Vec2 position = GetNode().WorldPosition();
    // A way that can't be completed ends the walk at once. Arrival counts only after the first 0.1
    // seconds, and the corners are read only when the path is complete.
    if (!path.IsComplete() || (isReadyMove && position.Distance(path.corners.back()) <= arrivalDistance)) {
        Finish();
    } else {
        lineRenderer->SetPoints({position, pos_targetMove});
    }
}

void Unit_mover::Finish() {
    if (unit->behaviour) unit->behaviour->SetAnimation_idle();
    unit->Clear_buffLinks();
    // Buffs from the old place must go before CheckBuff, which links the soldier to the buff
    // towers around the new one; the other way round, the new buffs would be wiped.
    unit->stats->Clear_buffs();
    Units::CheckBuff();
    Destroy();
}

void Unit_mover::onDestroy() {
    // The agent and the line sit on the soldier's own nodes, so they would outlast this component.
    if (agent) agent->Destroy();
    if (lineRenderer) lineRenderer->GetNode().Destroy();
}

}  // namespace orvanthal
