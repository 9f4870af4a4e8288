#include "battle/BattleHints.h"

#include <optional>
#include <utility>

#include "app/state/states.h"
#include "app/tool/v.h"
#include "battle/Battle.h"
#include "battle/camera/ScreenZoom.h"
#include "battle/cards/Battle_cardSelect.h"
#include "battle/fx/Effects.h"
#include "battle/map/Map.h"
#include "progress/tutorial/Tutorial.h"

namespace orvanthal {
namespace {

std::optional<engine::Vec2> placeOfFirstChild(const engine::Node* parent) {
    if (!parent || parent->ChildCount() == 0) return std::nullopt;
    return parent->Child(0).WorldPosition();
}

std::optional<engine::Vec2> placeOfFirstTower() {
    return placeOfFirstChild(v::trIngame().Find("layout/ally"));
}

std::optional<engine::Vec2> placeOf(std::string_view focus) {
    if (focus == "tower") return placeOfFirstTower();
    if (focus == "livetower") return Map::pos_base();
    if (focus == "tomb" && Map::objMap) return placeOfFirstChild(Map::objMap->Find("tombs"));
    return std::nullopt;
}

// Where the whole field is in sight, the camera has hardly moved.
void pointAtGate(engine::Vec2 place) {
    constexpr float seconds = 1;  // ten while the hint slows the battle
    Effects::Show("new/ui/fx_targetPoint", place, seconds, 2);
}

// The battle creeps on behind its windows, and what happens there must not talk over them. Only the draft has
// hints of its own.
bool isBehindWindow() { return states::openedWindows.Count() > (Battle_cardSelect::isShow() ? 1 : 0); }

}  // namespace

bool BattleHints::Allows(int topicId) {
    if (Battle::isFloating) return false;
    if (states::isIngamePlay && (!Battle::screenZoom || isBehindWindow())) return false;
    if (topicId == topic::placeTower) return Tutorial::IsComplete(topic::firstTower);
    if (topicId != topic::selectTower) return true;
    return Tutorial::IsComplete(topic::placeTower) && Tutorial::IsComplete(topic::firstTower) &&
           Battle::tower_point_exp >= 2 && placeOfFirstTower();
}

bool BattleHints::Look_at(std::string_view focus, std::function<void()> arrived) {
    const std::optional<engine::Vec2> place = placeOf(focus);
    if (!place) return false;
    const engine::Vec2 view = Battle::screenZoom->ViewOf(*place);
    Battle::screenZoom->FocusToBack(view.x, view.y, [=] {
        if (Tutorial::isProgress && focus == "tomb") pointAtGate(*place);
        arrived();
    });
    return true;
}

}  // namespace orvanthal
