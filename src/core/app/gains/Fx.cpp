#include "app/gains/Fx.h"

#include "app/gains/Fx_rewardResource.h"
#include "app/gains/Fx_spawn.h"
#include "app/gains/ObjectMover.h"
#include "app/tool/v.h"
#include "platform/scene/Templates.h"
#include "platform/ui/Image.h"

namespace orvanthal {

void Fx::Show_rewardResource(std::string_view type, int amount) {
    v::trSystem().GetOrAdd<Fx_rewardResource>().Init(type, amount);
}

void Fx::Show_spawn(engine::Node& target) {
    engine::Node& effect = engine::Templates::Make("fx/spawn", v::trFxs());
    effect.SetWorldPosition(target.WorldPosition());
    effect.GetOrAdd<Fx_spawn>().Init(target);
}

void Fx::Make_resourceIcon(std::string_view type, int /*count*/, engine::Vec2 start, engine::Vec2 end) {
    engine::Node& icon = engine::Templates::Make("ui/resourceIcon", v::trHud());
    icon.Get<engine::Image>("icon").SetPicture(v::getIcon(std::string(type) + "_small", 0));
    icon.Add<ObjectMover>().Init(start, end);
}

}  // namespace orvanthal
