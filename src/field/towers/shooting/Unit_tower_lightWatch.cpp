/*
 * Lays a beam from the lamp through the target's hitbox, long enough for the range and for the
 * target, and tells the beam through Lit_by which attackable enemies it touches.
 */
#include "towers/shooting/Unit_tower_lightWatch.h"

#include <algorithm>

#include "app/sound/Sound.h"
#include "enemies/Enemy.h"
#include "platform/physics/BoxCollider.h"
#include "towers/shooting/Unit_tower_lightWatch_bullet.h"

namespace orvanthal {

void Unit_tower_lightWatch::Make_bullet(Enemy& target) {
    constexpr float overshoot = 10;
    const engine::Vec2 muzzle = trShoot->WorldPosition();
    const engine::Vec2 way = target.trHitbox->WorldPosition() - muzzle;
    const float length = std::max(stats().range(), way.Length()) + overshoot;  // the lamp stands high

    engine::Node& beam = Shot::Make("new/bullet/1", muzzle, Shot::smallSize);
    // The width is measured before the beam is turned, and at the size it has now: a length of 120
    // over a width of 40 triples its x scale.
    const float stretch = length / beam.Get<engine::BoxCollider>().Bounds().Width();
    beam.SetScale({beam.Scale().x * stretch, beam.Scale().y});
    beam.SetRotation(Shot::DegreesOf(way));
    // The strength is read at the shot and travels with the beam, so the hits need no stats from
    // the tower.
    beam.Add<Unit_tower_lightWatch_bullet>(*this,
                                           Blow{stats().atk(), stats().critical_rate(), unit->tower_key});
    Sound::Playsfx("shoot_light");
}

Targets::List Unit_tower_lightWatch::Lit_by(const engine::Collider& beam) const {
    return Attackable(beam.Overlapping(Targets::Hitboxes()));
}

}  // namespace orvanthal
