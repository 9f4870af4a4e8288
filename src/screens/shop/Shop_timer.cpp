#include "shop/Shop_timer.h"

#include "platform/scene/Node.h"
#include "platform/time/Clock.h"
#include "platform/ui/Text.h"
#include "shop/Lobby_shop_item.h"

namespace orvanthal {

void Shop_timer::update() {
    untilCheck -= engine::Clock::RealDelta();
    if (untilCheck > 0) return;
    untilCheck = 0.2f;
    auto& item = GetNode().Parent()->Parent()->Parent()->Get<Lobby_shop_item>();
    if (Lobby_shop_item::IsCooledDown(item.shopId)) return item.Show_btnTypes("ad");
    GetNode().Get<engine::Text>("t").SetText(Lobby_shop_item::strLeftTime(item.shopId));
}

}  // namespace orvanthal
