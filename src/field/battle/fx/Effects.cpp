#include "battle/fx/Effects.h"

#include "app/tool/v.h"
#include "battle/pools/SelfPoolKeeper.h"
#include "battle/pools/poolManager.h"
#include "platform/scene/Templates.h"
#include "platform/ui/Text.h"

namespace orvanthal {

engine::Node& Effects::Show(std::string_view template_, engine::Vec2 worldPosition, float seconds,
                            float scale) {
    engine::Node& effect = engine::Templates::Make(template_, v::trFxs());
    effect.SetScale(v::default_size * scale);
    effect.SetWorldPosition(worldPosition);
    effect.DestroyAfter(seconds);
    return effect;
}

void Effects::Show_number(std::string_view pool, engine::Vec2 worldPosition, std::string number) {
    constexpr float seconds = 0.8f;  // by then the slowest kind has faded
    if (SelfPoolKeeper::running >= mostNumbers) return;
    engine::Node& shown = *poolManager::Get_tDamage(pool);
    shown.SetWorldPosition(worldPosition);
    shown.Get<engine::Text>("t").SetText(std::move(number));
    shown.GetOrAdd<SelfPoolKeeper>().Init(pool, seconds);
}

}  // namespace orvanthal
