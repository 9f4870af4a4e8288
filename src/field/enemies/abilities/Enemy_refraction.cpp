#include "enemies/abilities/Enemy_refraction.h"

#include "app/sound/Sound.h"
#include "app/tool/v.h"
#include "battle/units/Unit.h"
#include "enemies/Enemy.h"
#include "enemies/abilities/Enemy_shoot.h"
#include "platform/drawing/Sprite.h"
#include "platform/scene/Templates.h"

namespace orvanthal {

void Enemy_refraction::Refraction_light(const Enemy& enemy) {
    Unit* unit = Enemy::Nearest_unit(enemy.trCenter->WorldPosition(), enemy.stats->range);
    if (unit) Make_bullet(enemy, *unit);
}

void Enemy_refraction::Make_bullet(const Enemy& enemy, Unit& unit_targeted) {
    constexpr float beamSeconds = 2;
    const engine::Vec2 from = enemy.trHitbox->WorldPosition();
    const engine::Vec2 to = unit_targeted.trCenter->WorldPosition();
    engine::Node& beam = engine::Templates::Make("new/bullet/1", v::trBullet());
    const auto sprites = beam.FindAllBelow<engine::Sprite>();
    const float ownLength = sprites.empty() ? 1 : sprites.front()->Bounds().Width();
    const float length = from.Distance(to);
    beam.SetScale({length > 0 && ownLength > 0 ? length / ownLength : v::default_size.x, v::default_size.y});
    beam.SetWorldPosition(from);
    Enemy_shoot::Aim(beam, to);
    beam.DestroyAfter(beamSeconds);

    unit_targeted.TakeDamage(enemy.stats->atk);
    Sound::Playsfx("shoot_light");
}

}  // namespace orvanthal
