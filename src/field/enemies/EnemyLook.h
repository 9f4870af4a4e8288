#pragma once

#include <string_view>

#include "enemies/CrowdPlace.h"
#include "platform/scene/Node.h"

namespace engine {
class Animator;
class Fade;
}  // namespace engine

namespace orvanthal {

class SpriteOrders;

// What is seen of an enemy: which way it faces, its gait and tint, and its glide between the steps of the
// physics. Nothing in here decides anything.
class EnemyLook {
public:
    void Init(engine::Node& enemy);

    void Face(float directionX);  // stays as it is for next to none
    void Play(std::string_view state);
    void Show_pace(float shareOfItsOwn);
    void Show_slow(bool isOn);
    void Show_stun(bool isOn, std::string_view type);

    // The enemy moves fifty times a game second, which is five times a second while a card is dragged. Its
    // picture trails by up to one such step, and so moves in every frame.
    void Note_step();
    // It was put elsewhere: the picture hurries after it.
    void Slide_from(engine::Vec2 position);
    void Slide(float seconds);
    void Follow();
    engine::Vec2 Shift() const { return now.shift; }  // from the enemy to its picture, in the world

    CrowdPlace crowdPlace;

private:
    enum class Stun { None, Dazed, Frozen };
    struct State {
        engine::Vec2 stepEnd;  // where the last step left the enemy
        engine::Vec2 stride;
        engine::Vec2 slide;
        engine::Vec2 shift;
        float pace = 1;
        bool isSlowed = false;
        Stun stun = Stun::None;
    };

    void Refresh();

    engine::Ref<engine::Node> root;
    engine::Ref<engine::Node> sprite;
    engine::Ref<engine::Node> shadow;
    engine::Ref<SpriteOrders> orders;
    engine::Ref<engine::Animator> anim;
    engine::Ref<engine::Fade> tint;
    engine::Vec2 spritePlace;  // as the template has them
    engine::Vec2 shadowPlace;
    State now;
};

}  // namespace orvanthal
