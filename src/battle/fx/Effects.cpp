/*
 * Makes an effect from a template on the effects layer and schedules its end at once, so the
 * returned reference mustn't be used after `seconds` have passed.
 */
#include "battle/fx/Effects.h"

#include "app/tool/v.h"
#include "platform/scene/Templates.h"

namespace orvanthal {

engine::Node& Effects::Show(std::string_view template_, engine::Vec2 worldPosition, float seconds,
                            float scale) {
    engine::Node& effect = engine::Templates::Make(template_, v::trFxs());
    effect.SetScale(v::default_size * scale);
    effect.SetWorldPosition(worldPosition);
    effect.DestroyAfter(seconds);
    return effect;
}

}  // namespace orvanthal
