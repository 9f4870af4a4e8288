#pragma once

#include "towers/Shot.h"

namespace orvanthal {

class Unit_tower_balloonbomb;

// A balloon with its bomb. Near or far, it takes as long as the whole range would, unless it brushes an enemy
// on the way, also one that the blast can't hurt.
class Unit_tower_balloonbomb_bullet final : public Shot {
public:
    Unit_tower_balloonbomb_bullet(Unit_tower_balloonbomb& launcher, engine::Vec2 muzzle, engine::Vec2 spot);

    using Shot::SelfDestroy;                                             // without a blast
    engine::Vec2 Position() const { return trSprite->WorldPosition(); }  // at which enemies aim

    void awake() override { trSprite = GetNode().Get("sprite"); }

private:
    void Move() override;
    bool Touches_enemy() const;
    void Hit();

    engine::Ref<Unit_tower_balloonbomb> tower;
    engine::Ref<engine::Node> trSprite;
    engine::Vec2 pos_end;
    float speed;
};

}  // namespace orvanthal
