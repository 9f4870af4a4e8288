/*
 * Binds a press on the enemy's icon to its detail window; the id is copied into the handler, which
 * outlives Init.
 */
#include "lobby/map/Lobby_map_enemyItem.h"

#include "dialogs/info/Dialog_enemyDetail.h"
#include "platform/scene/Node.h"
#include "platform/ui/Button.h"

namespace orvanthal {

void Lobby_map_enemyItem::Init(int enemy_id) {
    GetNode().Get<engine::Button>().OnPress([enemy_id] { Dialog_enemyDetail::Show(enemy_id); });
}

}  // namespace orvanthal
