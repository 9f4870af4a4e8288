#include "enemies/effects/Enemy_buff_tomb.h"

#include "app/tool/v.h"
#include "battle/Battle.h"
#include "battle/camera/ScreenZoom.h"
#include "battle/map/Map.h"
#include "enemies/Enemies.h"
#include "platform/animation/Animator.h"
#include "platform/time/Clock.h"
#include "progress/tutorial/Tutorial.h"

namespace orvanthal {

void Enemy_buff_tomb::update() {
    auto& enemies = v::trSystem().Get<Enemies>();
    timer -= engine::Clock::Delta();
    if (timer <= 0) return Crumble(enemies);
    const bool isLastThing = enemies.active_enemies.empty() && enemies.HaveAllCome();
    if (isLastThing && !isSinking && !Tutorial::isProgress) Show_sinking();
}

void Enemy_buff_tomb::Crumble(Enemies& enemies) {
    enemies.lastFall = GetNode().WorldPosition();
    GetNode().Destroy();
}

void Enemy_buff_tomb::Show_sinking() {
    isSinking = true;
    auto& animator = GetNode().Get<engine::Animator>();
    animator.Play("sink");
    animator.SetSpeed(duration / timer);
    if (Battle::screenZoom) Battle::screenZoom->FocusClosely(GetNode().WorldPosition());
}

void Enemy_buff_tomb::onDestroy() {
    std::erase_if(Map::tomb_instance, [&](const auto& tomb) { return !tomb || tomb == &GetNode(); });
}

}  // namespace orvanthal
