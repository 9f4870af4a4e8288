/*
 * Marks a circle where the target stands, waits a second and then scatters arrows over it.
 * Make_bullet starts Volley as a detached task, so the attack doesn't wait for the arrows to fall.
 * Each arrow is a node of its own that calls Hit with its collider as it starts, so an enemy under
 * several arrows can be hurt by each.
 */
#include "towers/shooting/Unit_tower_arrowrain.h"

#include <array>
#include <cmath>
#include <numbers>
#include <string_view>

#include "app/sound/Sound.h"
#include "battle/fx/Effects.h"
#include "enemies/Enemy.h"
#include "platform/physics/Collider.h"
#include "platform/random/Random.h"
#include "platform/random/Whim.h"
#include "towers/Shot.h"
#include "towers/shooting/Unit_tower_arrowrain_bullet.h"

namespace orvanthal {

void Unit_tower_arrowrain::Make_bullet(Enemy& target) {
    // With a radius of zero there is no area to mark or to scatter over, so no volley starts.
    if (stats().hit_radius() > 0) Volley(target.Position()).Detach();
}

engine::Task<> Unit_tower_arrowrain::Volley(engine::Vec2 center) {
    constexpr float secondsInTheAir = 1;
    constexpr float drawnRadius = 20;
    // The mark is scaled from its drawn radius: a hit radius of 30 gives a scale of 1.5.
    Effects::Show("new/fx/fx_arrowrain_mark", center, 1.5f, stats().hit_radius() / drawnRadius);
    co_await WaitSeconds(secondsInTheAir);
    // Checked after the wait: if the tower has no target by then, the volley ends without sound or
    // arrows.
    if (!hasFoundTarget) co_return;
    Sound::Playsfx("arrow_rain");
    for (int arrow = 0; arrow < stats().bullet_count(); ++arrow) Drop_arrow(center);
}

void Unit_tower_arrowrain::Drop_arrow(engine::Vec2 center) {
    constexpr std::array<std::string_view, 3> looks{"new/fx/fx_arrowrain_0", "new/fx/fx_arrowrain_1",
                                                    "new/fx/fx_arrowrain_2"};
    const float angle = engine::Random::Between(0, 2 * std::numbers::pi_v<float>);
    // The root spreads them evenly; without it they would crowd in the middle.
    const float distance = std::sqrt(engine::Random::Share()) * stats().hit_radius();
    const engine::Vec2 point = center + engine::Vec2{std::cos(angle), std::sin(angle)} * distance;
    const auto look = static_cast<size_t>(engine::Whim::Whole(0, static_cast<int>(looks.size())));
    Shot::Make(looks[look], point).Add<Unit_tower_arrowrain_bullet>(*this);
}

void Unit_tower_arrowrain::Hit(const engine::Collider& strike) {
    for (const auto& enemy : Attackable(strike.Overlapping(Targets::Bodies()))) {
        if (enemy) Deal(*enemy, stats().atk());
    }
}

}  // namespace orvanthal
