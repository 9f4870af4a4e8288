#include "battle/camera/LastLook.h"

#include <algorithm>

#include "app/tool/v.h"
#include "battle/Battle.h"
#include "battle/camera/ScreenZoom.h"
#include "battle/camera/ShakeCamera.h"
#include "battle/fx/Effects.h"
#include "battle/fx/SpriteOrders.h"
#include "battle/map/Map.h"
#include "battle/units/Unit.h"
#include "battle/units/Units.h"
#include "enemies/Enemies.h"
#include "enemies/Enemy.h"
#include "platform/animation/Animator.h"
#include "platform/drawing/Drawable.h"
#include "platform/navigation/Obstacle.h"
#include "platform/physics/Collider.h"
#include "platform/random/Whim.h"

namespace orvanthal {
namespace {

// What a thing looks like and where it stands; all else moves it or acts for it.
bool isOnlyThere(const engine::Component& part) {
    return dynamic_cast<const engine::Drawable*>(&part) || dynamic_cast<const engine::Collider*>(&part) ||
           dynamic_cast<const engine::Obstacle*>(&part);
}

void lookAt(engine::Vec2 place) {
    if (Battle::screenZoom) Battle::screenZoom->FocusClosely(place);
}

// Each at its own pace. One that has just landed or struck would go on squashing what hops.
void hop(engine::Node& tower) {
    tower.Get<engine::Animator>().Finish();
    auto& animator = tower.Get<engine::Animator>("sprite");
    animator.SetSpeed(engine::Whim::Between(0.85f, 1.15f));
    animator.Play("cheer");
}

}  // namespace

void LastLook::Begin(bool isWon) {
    Stop_field();
    isWon ? Show_lastFall() : Show_breakthrough();
}

// Effects play to their end: they show the last blow.
void LastLook::Stop_field() {
    for (const char* layer : {"layout/ally", "layout/bullet", "layout/enemy"}) {
        for (auto* part : v::trIngame().Get(layer).FindAllBelow<engine::Component>()) {
            if (auto* animator = dynamic_cast<engine::Animator*>(part)) {
                animator->SetSpeed(0);
            } else if (!isOnlyThere(*part)) {
                part->SetEnabled(false);
            }
        }
    }
}

Enemy* LastLook::Breaker() {
    const auto all = Enemies::Get_enemiesAll();
    const auto nearest =
        std::ranges::min_element(all, {}, [](const auto& each) { return each->distanceToBase(); });
    return nearest == all.end() ? nullptr : nearest->Get();
}

void LastLook::Show_breakthrough() {
    constexpr engine::Vec2 aboveTheResult{0, -45};  // where it stays in sight
    Enemy* breaker = Breaker();
    const engine::Vec2 place = breaker ? breaker->trCenter->WorldPosition() : Map::pos_base();
    if (breaker) breaker->trSprite->Get<SpriteOrders>().Set_order_top();
    lookAt(place + aboveTheResult);
    ShakeCamera::Shake();
    Effects::Show("new/fx/fx_breakthrough", place, seconds);
}

void LastLook::Cheer() {
    hop(*Map::objLifetower);
    for (const auto& [id, unit] : Units::units) hop(unit->GetNode());
}

void LastLook::Show_lastFall() {
    constexpr float untilCovered = seconds + 1;  // the result takes a moment to open
    Cheer();
    const auto* enemies = v::trSystem().Find<Enemies>();
    if (!enemies || !enemies->lastFall) return lookAt(Map::pos_base());
    lookAt(*enemies->lastFall);
    Effects::Show("new/fx/fx_last_fall", *enemies->lastFall, untilCovered);
}

}  // namespace orvanthal
