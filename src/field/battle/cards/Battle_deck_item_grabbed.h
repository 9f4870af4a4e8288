#pragma once

#include "app/state/SpeedHold.h"
#include "platform/base/Vec2.h"
#include "platform/scene/Component.h"

namespace orvanthal {

class Unit_overlap_checker;

// The copy of a tower that a finger drags over the map. It shows where it would land, how far it would reach
// and whom it would strengthen, and the battle stands nearly still. Let go on free ground, it is paid for and
// becomes the tower itself.
class Battle_deck_item_grabbed final : public engine::Component {
public:
    // So far above the finger, which would hide it otherwise.
    static constexpr float offset_hand = 20;

    void Init(int ownedId, int fingerId);
    static engine::Vec2 SnapPosistion(engine::Vec2 point);  // the closest point of the grid

    void update() override;
    void onDestroy() override;

private:
    void Disarm();
    void ShowUI_range();
    void Follow(engine::Vec2 pixels);
    void Check_buff();

    void Place(bool isLetGo);
    bool CanStand();
    void Become_tower();
    void CancelPlace();
    static void End_drag();

    int uniqueId = 0;
    int towerId = 0;
    int finger = 0;
    SpeedHold hold;
    engine::Ref<Unit_overlap_checker> navChecker;
    engine::Ref<engine::Node> trBuffArea;  // of a tower that strengthens its neighbours
};

}  // namespace orvanthal
