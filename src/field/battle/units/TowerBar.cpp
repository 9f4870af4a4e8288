/*
 * Keeps a gauge in the HUD in step with a tower. Make builds it and must run first, as the other
 * methods do nothing without a root. SetUI_bar brings new shares, while update follows the anchor
 * and the player's switch.
 */
#include "battle/units/TowerBar.h"

#include "app/tool/v.h"
#include "enemies/Enemies.h"
#include "platform/scene/Templates.h"
#include "platform/ui/Image.h"
#include "player/store/userData.h"

namespace orvanthal {

void TowerBar::Make(std::string_view templateName, std::string_view gaugePath, engine::Node& anchorNode,
                    float share) {
    root = engine::Templates::Make(templateName, v::trHudDynamic());
    gauge = gaugePath.empty() ? *root : root->Get(gaugePath);
    image = gauge->Get<engine::Image>("bar");
    anchor = anchorNode;
    position = anchor->WorldPosition();
    root->SetWorldPosition(position);
    isWanted = userData::is_progressBar();
    SetUI_bar(share);
}

void TowerBar::SetUI_bar(float share) {
    fill = share;
    Refresh();
}

void TowerBar::Refresh() {
    if (!root) return;
    Show_gauge(isWanted && fill < 1);
    image->SetFill(fill);
}

void TowerBar::update() {
    if (!root) return;
    // Looked up until found; meanwhile the setting read in Make holds.
    if (!enemies) enemies = v::trSystem().Find<Enemies>();
    if (enemies && isWanted != enemies->showsBars) {
        isWanted = !isWanted;
        Refresh();
    }
    if (anchor->WorldPosition() != position) {
        position = anchor->WorldPosition();
        root->SetWorldPosition(position);
    }
}

void TowerBar::onDestroy() {
    // The bar hangs under the HUD, not the tower, so it wouldn't go by itself.
    if (root) root->Destroy();
}

}  // namespace orvanthal
