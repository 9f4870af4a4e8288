#include "lobby/lifestone/Lobby_lifestone_tower.h"

#include "app/tool/tool.h"
#include "data/battle/json_unit.h"
#include "data/json.h"
#include "dialogs/items/Dialog_unitDetail.h"
#include "lobby/items/ItemCell.h"
#include "lobby/lifestone/Lobby_lifestone.h"
#include "platform/scene/Node.h"
#include "platform/ui/Button.h"
#include "platform/ui/Image.h"
#include "platform/ui/Text.h"
#include "player/store/userData.h"

namespace orvanthal {

engine::Node& Lobby_lifestone_tower::tr() { return Lobby_lifestone::trLayout_tower(); }
engine::Node& Lobby_lifestone_tower::trContent() { return tr().Get("items/viewport/content/lifetower"); }
bool Lobby_lifestone_tower::isShow() { return trContent().IsActiveInScene(); }

void Lobby_lifestone_tower::SetUI() {
    // Asked for first: a player without any life tower gets one by it.
    const int towerId = userData::Get_itemId("lifetower", userData::selected_lifeTowerId());
    SetUI_items();
    SetUI_tower(towerId);
    SetUI_desc(towerId);
    userData::Clear_isNew("lifetower");
}

void Lobby_lifestone_tower::SetUI_items() {
    ClearItems();
    for (const int uniqueId : userData::Get_myLifetowerIdsAll()) Make_item(uniqueId);
}

void Lobby_lifestone_tower::ClearItems() { trContent().DestroyChildren(); }

void Lobby_lifestone_tower::Make_item(int uniqueId) {
    engine::Node& cell = tr().Get("items/templateItem").CloneInto(trContent());
    cell.Rename(tool::StrN(uniqueId));
    cell.Get<engine::Button>().OnPress([uniqueId] { Press_lifetower(uniqueId); });
    const int noGrade = -1;
    ItemCell::ShowKind(cell, "lifetower", userData::Get_itemId("lifetower", uniqueId), noGrade);
    cell.Get("equip").SetActive(uniqueId == userData::selected_lifeTowerId());
    cell.SetActive(true);
}

void Lobby_lifestone_tower::SetUI_tower(int towerId) {
    tr().Get<engine::Image>("icon").SetPicture("new/icon/unit/" + tool::StrN(towerId) + "_big");
    tr().Get<engine::Text>("t_name_tower").SetText(json_unit::name(towerId));
}

void Lobby_lifestone_tower::SetUI_desc(int towerId) {
    tr().Get<engine::Text>("desc/t").SetText(json::strUI(text::lifeTowerDesc));
    tr().Get<engine::Text>("desc_tower/t").SetText(json_unit::desc(towerId));
}

void Lobby_lifestone_tower::Press_lifetower(int uniqueId) {
    if (userData::HasLifeTowerUniqueId(uniqueId)) Dialog_unitDetail::Show(uniqueId);
}

}  // namespace orvanthal
