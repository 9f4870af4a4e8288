#include "battle/fx/SpriteOrders.h"

#include <algorithm>

#include "app/state/states.h"
#include "battle/units/Unit.h"
#include "platform/time/Clock.h"

namespace orvanthal {
namespace {

constexpr int orderOfDragged = 2100;

}  // namespace

void SpriteOrders::Init() {
    engine::Node& node = GetNode();
    const engine::Node& parent = *node.Parent();
    CheckUnit();
    const auto groups = node.FindAllBelow<engine::SortingGroup>();
    sortingGroup = groups.empty() ? nullptr : groups.front();
    trCenter = parent.Find("pos_center");
    if (!trCenter) trCenter = node;
    isDummy = parent.Name().find("dummy") != std::string::npos;
    isGrabbed = node.Name() == "grabbedItem" || parent.Name() == "grabbedItem";
    isGrabbed ? Set_order_top() : Set_order();
}

void SpriteOrders::CheckUnit() {
    const Unit* unit = GetNode().Parent()->Find<Unit>();
    isFixed = unit && unit->type != "soldier";
}

void SpriteOrders::Set_order() {
    if (!sortingGroup || !trCenter) return;
    const float y = trCenter->WorldPosition().y + rise;
    const float share = std::clamp(isDummy ? (y + 10) / 40 : (y + 250) / 500, 0.0f, 1.0f);
    sortingGroup->SetOrder(static_cast<int>(1000 - 1000 * share));
}

void SpriteOrders::Set_order_top() {
    if (sortingGroup) sortingGroup->SetOrder(orderOfDragged);
}

void SpriteOrders::update() {
    if (!engine::Clock::IsSeen()) return;
    if (states::isIngamePlay ? !isFixed && !isGrabbed : isDummy) Set_order();
}

}  // namespace orvanthal
