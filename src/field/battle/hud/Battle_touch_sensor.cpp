#include "battle/hud/Battle_touch_sensor.h"

#include <algorithm>
#include <utility>

#include "app/state/states.h"
#include "app/tool/tool.h"
#include "battle/Battle.h"
#include "battle/camera/ScreenZoom.h"
#include "battle/map/Map.h"
#include "battle/units/Unit.h"
#include "battle/units/Unit_overlap_checker.h"
#include "battle/units/Units.h"
#include "enemies/Enemy.h"
#include "platform/drawing/Display.h"
#include "platform/input/Input.h"
#include "platform/physics/Collider.h"
#include "platform/physics/Physics.h"
#include "platform/ui/ScreenRoot.h"
#include "platform/ui/TouchRouter.h"
#include "towers/lifetower/Lifetower.h"

namespace orvanthal {
namespace {

constexpr float longestTap = 10;  // pixels of the reference screen

bool isOnHud(engine::Vec2 pixels) { return engine::TouchRouter::TopmostAt(pixels) != nullptr; }

// It has no panel that leads back to the hand.
void leaveLifetower() {
    Lifetower* lifetower = Map::objLifetower ? Map::objLifetower->Find<Lifetower>() : nullptr;
    if (lifetower && lifetower->isSelected) lifetower->Set_unselect();
}

bool isFieldInPlay() {
    return states::isIngamePlay && !Battle::isPause && states::openedWindows.Count() == 0;
}

}  // namespace

void Battle_touch_sensor::update() {
    using Phase = engine::Input::Phase;
    const auto& touches = engine::Input::Touches();
    if (!Battle::screenZoom) return;
    if (touches.empty()) {
        if (std::exchange(isPressed, false)) Battle::Unlock_camera();
        return;
    }
    const engine::Input::Touch touch = touches.front();
    if (touches.size() == 1 && touch.phase == Phase::Down) Press(touch.position);
    if (touches.size() > 1 || !isFieldInPlay()) mayBeTap = false;
    if (touch.phase == Phase::Up && IsTap(touch.position)) Check_touch(tool::Pos_screenToWorld(pos_touched));
}

// A press on the HUD is no tap even if what was pressed is gone when the finger lifts, nor is the second tap
// of a double tap that has closed a window.
void Battle_touch_sensor::Press(engine::Vec2 position) {
    const bool isForHud = isOnHud(position);
    pos_touched = position;
    isPressed = true;
    mayBeTap = !isForHud && engine::TouchRouter::TakesPress(position);
    Battle::screenZoom->isLock = isForHud;
}

bool Battle_touch_sensor::IsTap(engine::Vec2 releasedAt) const {
    const float pixels = longestTap * engine::Display::Size().x / engine::ScreenRoot::referenceSize.x;
    return mayBeTap && releasedAt.Distance(pos_touched) < pixels && !isOnHud(releasedAt);
}

void Battle_touch_sensor::Check_touch(engine::Vec2 point) {
    // Where the areas of neighbours overlap, the finger means the one whose middle is nearest.
    const auto hits = engine::Physics::OverlapPoint(point, "touch");
    const auto hit = std::ranges::min_element(
        hits, {}, [point](const engine::Collider* area) { return area->Bounds().Center().Distance(point); });
    if (hit != hits.end()) {
        const engine::Node& owner = *(*hit)->GetNode().Parent();
        if (const auto* unit = owner.Find<Unit>()) {
            Units::Set_select_unit(unit->uniqueId_battle);
            return;
        }
        if (auto* enemy = owner.Find<Enemy>()) Units::Set_target(*enemy);
        if (auto* lifetower = owner.Find<Lifetower>()) lifetower->Set_selector();
    } else {
        leaveLifetower();
    }
    Send_selected(point);
}

void Battle_touch_sensor::Send_selected(engine::Vec2 point) {
    if (!Units::isSelectedUnit()) return;
    const Unit* first = Units::Find(Units::selected_units.front());
    if (first && first->type == "tower") return;
    if (Unit_overlap_checker::IsFreeCell(point)) Units::MoveTo(point.x, point.y);
}

}  // namespace orvanthal
