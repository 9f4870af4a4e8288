#pragma once

#include "platform/scene/Node.h"

namespace engine {
class Agent;
class Line;
}  // namespace engine

namespace orvanthal {

class Unit;

// Walks a soldier to the point that the player tapped, with a line that shows where to. It is there only for
// as long as the walk lasts.
class Unit_mover final : public engine::Component {
public:
    void Init(Unit& soldier);
    void MoveTo(float x, float y);

    void update() override;
    void onDestroy() override;

private:
    void Finish();

    engine::Ref<Unit> unit;
    engine::Ref<engine::Agent> agent;
    engine::Vec2 pos_targetMove;
    float cool_move_timer = 0;
    bool isReadyMove = false;
    engine::Ref<engine::Line> lineRenderer;

public:
    // --- Nothing in the game calls these. ---
    bool isSelected() const;
};

}  // namespace orvanthal
