#include "enemies/EnemyLook.h"

#include <algorithm>
#include <cmath>

#include "battle/fx/SpriteOrders.h"
#include "platform/animation/Animator.h"
#include "platform/loop/Loop.h"
#include "platform/ui/Fade.h"

namespace orvanthal {

void EnemyLook::Init(engine::Node& enemy) {
    if (!sprite) {
        sprite = enemy.Get("sprite");
        shadow = enemy.Get("shadow");
        orders = sprite->Get<SpriteOrders>();
        anim = enemy.Find<engine::Animator>();
        tint = enemy.GetOrAdd<engine::Fade>();
        spritePlace = sprite->Position();
        shadowPlace = shadow->Position();
    }
    root = enemy;
    now = {};
    now.stepEnd = enemy.WorldPosition();
    sprite->SetScale(1);
    Refresh();
    Follow();
}

void EnemyLook::Face(float directionX) {
    constexpr float straightOn = 0.2f;  // or one that walks down the screen would flicker
    if (std::abs(directionX) > straightOn) sprite->SetScale({directionX < 0 ? -1.0f : 1.0f, 1});
}

void EnemyLook::Play(std::string_view state) {
    if (anim) anim->Play(state, true);
}

void EnemyLook::Show_pace(float shareOfItsOwn) {
    now.pace = std::clamp(shareOfItsOwn, 0.25f, 3.0f);
    Refresh();
}

void EnemyLook::Show_slow(bool isOn) {
    now.isSlowed = isOn;
    Refresh();
}

void EnemyLook::Show_stun(bool isOn, std::string_view type) {
    now.stun = !isOn ? Stun::None : type == "ice" ? Stun::Frozen : Stun::Dazed;
    Refresh();
}

void EnemyLook::Refresh() {
    constexpr engine::Color frost{0.5f, 0.85f, 1.35f};
    constexpr engine::Color daze{0.66f, 0.6f, 0.72f};
    constexpr engine::Color honey{1, 0.8f, 0.38f};
    constexpr float dazedPace = 0.12f;  // it sways
    if (now.stun == Stun::None) {
        tint->SetColor(now.isSlowed ? honey : engine::Color{});
        if (anim) anim->SetSpeed(now.pace);
    } else {
        tint->SetColor(now.stun == Stun::Frozen ? frost : daze);
        if (anim) anim->SetSpeed(now.stun == Stun::Frozen ? 0 : dazedPace);
    }
}

void EnemyLook::Note_step() {
    constexpr float longestStride = 4;  // anything longer is a jump
    const engine::Vec2 position = root->WorldPosition();
    now.stride = position - now.stepEnd;
    if (now.stride.LengthSquared() > longestStride * longestStride) now.stride = {};
    now.stepEnd = position;
}

void EnemyLook::Slide_from(engine::Vec2 position) {
    if (!root) return;
    now.stepEnd = root->WorldPosition();
    now.slide += position - now.stepEnd;
}

void EnemyLook::Slide(float seconds) {
    constexpr float slideSpeed = 120;
    if (now.slide != engine::Vec2{}) now.slide = engine::MoveTowards(now.slide, {}, slideSpeed * seconds);
}

void EnemyLook::Follow() {
    now.shift = now.slide + crowdPlace.Aside() - now.stride * (1 - engine::Loop::FixedStepShare());
    const engine::Vec2 local = now.shift / root->Scale().x;
    sprite->SetPosition(spritePlace + local);
    shadow->SetPosition(shadowPlace + local);
    orders->Set_rise(crowdPlace.Rise());
}

}  // namespace orvanthal
