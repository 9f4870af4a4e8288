#include "battle/cards/Battle_deck_item_grabbed.h"

#include <algorithm>
#include <cmath>

#include "app/sound/Sound.h"
#include "app/tool/tool.h"
#include "app/tool/v.h"
#include "battle/Battle.h"
#include "battle/Battle_towerPoint.h"
#include "battle/cards/Battle_deck.h"
#include "battle/map/Map.h"
#include "battle/units/RangeDisplay.h"
#include "battle/units/Unit.h"
#include "battle/units/Unit_overlap_checker.h"
#include "battle/units/Units.h"
#include "data/battle/json_unit.h"
#include "data/reading/pieces.h"
#include "enemies/Enemies.h"
#include "items/stats/ItemManager.h"
#include "platform/input/Input.h"
#include "platform/navigation/Obstacle.h"
#include "player/store/userData.h"
#include "progress/tutorial/Tutorial.h"

namespace orvanthal {
namespace {

constexpr float gridStep = 10;

void showPart(engine::Node& tower, std::string_view name, bool isShown) {
    if (engine::Node* part = tower.Find(name)) part->SetActive(isShown);
}

// Only for a tower that lands: they set off again one by one, and a cancelled drag must not hold them up for
// free.
void restartEnemies() {
    Enemies& enemies = v::trSystem().Get<Enemies>();
    enemies.Pause_spawn();
    enemies.Pause_agentAll();
    enemies.Resume_agents();
    enemies.Resume_spawn();
}

// The first upgrade that is meant for others tells whom a tower strengthens.
bool strengthens(int towerId, const Unit& other) {
    for (const UpgradeCard& card : json_unit::getIngame_upgradeCards(towerId)) {
        if (card.target.empty()) continue;
        return std::ranges::any_of(pieces(card.target, ','), [&](std::string_view key) {
            return key == "all" || key == json_unit::tower_key(other.towerId);
        });
    }
    return false;
}

}  // namespace

void Battle_deck_item_grabbed::Init(int ownedId, int fingerId) {
    uniqueId = ownedId;
    towerId = userData::Get_itemId("unit", uniqueId);
    finger = fingerId;
    hold.Slow();
    if (json_unit::Get_buffCount(towerId) > 0) trBuffArea = GetNode().Find("buffArea");
    Disarm();
    ShowUI_range();
    navChecker = GetNode().Add<Unit_overlap_checker>();
    Follow(engine::Input::Find(finger)->position);
}

// While it hovers it is in nobody's way.
void Battle_deck_item_grabbed::Disarm() {
    engine::Node& copy = GetNode();
    for (auto* obstacle : copy.Get("col_obstacle").FindAllBelow<engine::Obstacle>())
        obstacle->SetEnabled(false);
    for (const char* part : {"col", "col_unit", "badge_upgrade", "selector"}) showPart(copy, part, false);
    showPart(copy, "buffArea", static_cast<bool>(trBuffArea));
}

void Battle_deck_item_grabbed::ShowUI_range() {
    const bool hasRange = json_unit::range(towerId) > 0;
    RangeDisplay::Show(GetNode(), towerId,
                       hasRange ? ItemManager::get_base_stats(uniqueId).Float("range") : 0);
}

engine::Vec2 Battle_deck_item_grabbed::SnapPosistion(engine::Vec2 point) {
    return {std::nearbyint(point.x / gridStep) * gridStep, std::nearbyint(point.y / gridStep) * gridStep};
}

// The tower lands where the finger let go of it, which may be far from where the last frame showed it. A
// finger that was lost on the way, since the player turned to another window, lets it land nowhere.
void Battle_deck_item_grabbed::update() {
    const engine::Input::Touch* touch = engine::Input::Find(finger);
    const bool isLost = !touch || touch->phase == engine::Input::Phase::Lost;
    if (!isLost) Follow(touch->position);
    if (!isLost && !touch->HasLeft()) return;

    Battle::Unlock_camera();
    Place(!isLost);
}

void Battle_deck_item_grabbed::Follow(engine::Vec2 pixels) {
    // A tower of an odd width stands in the middle of a cell.
    const float aside = json_unit::place_width(towerId) % 2 == 0 ? 0 : gridStep / 2;
    const engine::Vec2 shift{aside, aside};
    const engine::Vec2 snapped = SnapPosistion(tool::Pos_screenToWorld(pixels) - shift) + shift;
    GetNode().SetWorldPosition({snapped.x, snapped.y + offset_hand});
    Check_buff();
    Battle_deck::Hovering_cancelArea(snapped.y < Battle_deck::y_cancelLine());
    navChecker->IsWalkables();  // tints the footprint, or hides it over the cancel area
}

void Battle_deck_item_grabbed::Check_buff() {
    if (!trBuffArea) return;
    for (engine::Node* cell : trBuffArea->Children()) {
        const Unit* other = Unit::Check_overlap(*cell);
        cell->Get("icon").SetActive(other && strengthens(towerId, *other));
    }
}

void Battle_deck_item_grabbed::Place(bool isLetGo) {
    if (Battle::isPause) {  // the battle is over, and tidies up by itself
        CancelPlace();
        return;
    }
    if (isLetGo && CanStand() && Battle_towerPoint::Pay(json_unit::price_spawn(towerId))) {
        restartEnemies();
        Become_tower();
    } else {
        CancelPlace();
    }
    End_drag();
}

bool Battle_deck_item_grabbed::CanStand() {
    return !Battle_deck::isHoveringCancel && std::ranges::count(navChecker->IsWalkables(), false) == 0;
}

void Battle_deck_item_grabbed::Become_tower() {
    engine::Node& tower = GetNode();
    Destroy();
    RangeDisplay::Hide(tower, towerId);
    tower.Add<Unit>().Init(uniqueId);
    showPart(tower, "col", true);
    showPart(tower, "col_unit", true);
    Battle_deck::SetTowerPlaced(uniqueId);
    Sound::Playsfx("tower_place");
    userData::Set_complete_tutorial(topic::placeTower);
}

void Battle_deck_item_grabbed::CancelPlace() {
    Battle::isFloating = false;
    GetNode().Destroy();
}

void Battle_deck_item_grabbed::End_drag() {
    if (!userData::isGridBtn() || !Battle::isShowGrid) Map::Show_limit(false);
    Battle_deck::Hide_cancelArea();
    Battle::isFloating = false;
    if (!Battle::isStartedWave) Battle::Show_msg(true);  // the card went back into the hand
    Tutorial::Show(topic::towerPoints);
    Units::CheckBuff();
}

void Battle_deck_item_grabbed::onDestroy() {
    if (navChecker) navChecker->Destroy();
}

}  // namespace orvanthal
