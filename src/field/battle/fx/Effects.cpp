#include "battle/fx/Effects.h"

#include <iterator>

#include "app/tool/v.h"
#include "battle/pools/SelfPoolKeeper.h"
#include "battle/pools/poolManager.h"
#include "platform/scene/Templates.h"
#include "platform/ui/Text.h"

namespace orvanthal {
namespace {

// Plain numbers make room for any others.
bool findsRoom(std::string_view pool, engine::Vec2 place) {
    constexpr int most = 40;  // wherever they are
    if (std::ssize(SelfPoolKeeper::running) >= most) return false;
    std::vector<SelfPoolKeeper*> plain;
    for (SelfPoolKeeper* shown : SelfPoolKeeper::running) {
        if (!shown->Hides(place)) continue;
        if (!shown->IsPlain() || pool == "tDamage_general") return false;
        plain.push_back(shown);
    }
    for (SelfPoolKeeper* shown : plain) shown->End();
    return true;
}

}  // namespace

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
    if (std::ssize(SelfPoolKeeper::running) >= mostHeaped && !findsRoom(pool, worldPosition)) return;
    engine::Node& shown = *poolManager::Get_tDamage(pool);
    shown.SetWorldPosition(worldPosition);
    shown.Get<engine::Text>("t").SetText(std::move(number));
    shown.GetOrAdd<SelfPoolKeeper>().Init(pool, seconds);
}

}  // namespace orvanthal
