// The part of Resource that leads from the resource bar to the shop.

#include "app/tool/v.h"
#include "lobby/Lobby.h"
#include "platform/scene/Node.h"
#include "platform/ui/Button.h"
#include "platform/ui/LayoutPass.h"
#include "platform/ui/ScrollView.h"
#include "player/wallet/Resource.h"
#include "shop/Lobby_shop.h"
#include "shop/refills/Dialog_chargeStoneDeath.h"

namespace orvanthal {
namespace {

const std::string list = "layout/layout_diamond/scroll_inventory";

void openShopAt(const std::string& row) {
    Lobby::Press_menu("shop");
    Lobby_shop::Press_tap("diamond");
    if (Lobby_shop::tr) Resource::FitContent(Lobby_shop::tr->Get(list + "/viewport/content/" + row));
}

}  // namespace

void Resource::WireButtons() {
    engine::Node& bar = v::trUI().Get("window/hud/resource/layout");
    bar.Get<engine::Button>("gem").OnPress(Press_chargeGem);
    bar.Get<engine::Button>("diamond").OnPress(Press_chargeDiamond);
}

void Resource::Press_chargeGem() { openShopAt("tap_gem"); }
void Resource::Press_chargeDiamond() { openShopAt("tap_diamond"); }
void Resource::Press_chargeDeathstone() { Dialog_chargeStoneDeath::Show(); }

void Resource::FitContent(engine::Node& target) {
    engine::LayoutPass::Run();
    engine::Node& scroll = Lobby_shop::tr->Get(list);
    const engine::Affine toScroll = scroll.World().Inverse();
    const engine::Vec2 viewport = toScroll.Point(scroll.Get("viewport").WorldPosition());
    const engine::Vec2 row = toScroll.Point(target.WorldPosition());
    auto& view = scroll.Get<engine::ScrollView>();
    view.SetOffset(view.Offset() + engine::Vec2{0, viewport.y - row.y});
}

}  // namespace orvanthal
