#include "battle/hud/Battle_hud_indicator.h"

#include <cmath>
#include <numbers>

#include "app/state/states.h"
#include "app/tool/tool.h"
#include "app/tool/v.h"
#include "battle/hud/Screen_offscreenIndicator.h"
#include "battle/map/Map.h"
#include "platform/scene/Templates.h"
#include "platform/ui/ScreenRoot.h"
#include "progress/tutorial/Tutorial.h"

namespace orvanthal {
namespace {

void pointAt(engine::Node& arrow, engine::Vec2 target) {
    const auto [isOffscreen, position, direction] = Screen_offscreenIndicator::GetPos(target.x, target.y);
    arrow.SetActive(isOffscreen);
    if (!isOffscreen) return;
    const engine::ScreenRoot& screen = *engine::ScreenRoot::Above(arrow);
    arrow.SetWorldPosition(
        screen.GetNode().World().Point(screen.FromPixels(tool::Pos_worldToScreen(position))));
    arrow.SetRotation(std::atan2(-direction.x, direction.y) * 180 / std::numbers::pi_v<float>);
}

}  // namespace

void Battle_hud_indicator::start() {
    Add_arrow("new/ui/indicator_lifetower", Map::objLifetower);
    for (const auto& point : Map::spawnPoints) Add_arrow("new/ui/indicator_tomb", point);
}

void Battle_hud_indicator::Add_arrow(std::string_view template_, const engine::Ref<engine::Node>& target) {
    engine::Node& arrow = engine::Templates::Make(template_, v::trLayout_fx());
    arrow.SetActive(false);
    arrows.push_back({arrow, target});
}

// The arrows' layer lies above the windows, so they step aside for these.
void Battle_hud_indicator::update() {
    const bool isFieldSeen =
        states::isIngamePlay && states::openedWindows.Count() == 0 && !Tutorial::isProgress;
    for (const auto& [node, target] : arrows) {
        if (isFieldSeen && target) {
            pointAt(*node, target->WorldPosition());
        } else {
            node->SetActive(false);
        }
    }
}

void Battle_hud_indicator::onDestroy() {
    for (const Arrow& arrow : arrows) {
        if (arrow.node) arrow.node->Destroy();
    }
}

}  // namespace orvanthal
