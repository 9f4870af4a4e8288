/*
 * Tests the ground under each cell of a dragged tower and colours its footprint by the result.
 * awake gathers the sensors, IsWalkables asks IsFreeCell about each of them in that order, and the
 * answers go both to the caller and to Set_sprites_overlaped.
 */
#include "battle/units/Unit_overlap_checker.h"

#include <algorithm>

#include "app/tool/v.h"
#include "battle/cards/Battle_deck.h"
#include "platform/drawing/Sprite.h"
#include "platform/physics/Collider.h"
#include "platform/physics/Physics.h"

namespace orvanthal {
namespace {

void tintFootprint(const engine::Node& node, engine::Color color) {
    if (auto* sprite = node.Find<engine::Sprite>()) sprite->SetColor(color);
}

}  // namespace

bool Unit_overlap_checker::IsFreeCell(engine::Vec2 point) {
    bool isCell = false;
    for (const engine::Collider* hit : engine::Physics::OverlapPoint(point, {"nav", "unit"})) {
        const std::string& name = hit->GetNode().Name();
        // One blocker refuses the point, even if a cell was hit before it. A point that hits
        // nothing is refused too, since no cell was seen.
        if (name == "col_unit" || name == "notWalkable" || name == "notInstall") return false;
        if (name == "cell") isCell = true;
    }
    return isCell;
}

void Unit_overlap_checker::awake() {
    for (engine::Node* sensor : GetNode().Get("col_obstacle").Children()) trSensors.emplace_back(sensor);
    objOverRap = GetNode().Find("overrap");
}

std::vector<bool> Unit_overlap_checker::IsWalkables() {
    std::vector<bool> result;
    for (const auto& sensor : trSensors) result.push_back(IsFreeCell(sensor->WorldPosition()));
    Set_sprites_overlaped(result);
    return result;
}

void Unit_overlap_checker::Set_sprites_overlaped(const std::vector<bool>& result) {
    // Without a footprint node nothing is drawn, but IsWalkables still returns its answers.
    if (!objOverRap) return;
    objOverRap->SetActive(!Battle_deck::isHoveringCancel);
    // One blocked cell turns the whole footprint: true, true, false shows the verdict "no" on
    // every part.
    const bool isBlocked = std::ranges::count(result, false) > 0;
    const engine::Color color = isBlocked ? v::color_obstacle_yes : v::color_obstacle_no;
    tintFootprint(*objOverRap, color);
    for (const engine::Node* child : objOverRap->Children()) tintFootprint(*child, color);
    objOverRap->Get("verdict/no").SetActive(isBlocked);
    objOverRap->Get("verdict/yes").SetActive(!isBlocked);
}

}  // namespace orvanthal
