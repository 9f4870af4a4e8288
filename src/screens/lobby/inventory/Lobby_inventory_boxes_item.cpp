/*
 * Stands for one kind of box: Init ties the cell to a resource id, names the node after its key
 * and wires the press. The amount is read through Get_amount and handed back to SetUI by the
 * caller, so the cell stores no count that could grow stale.
 */
#include "lobby/inventory/Lobby_inventory_boxes_item.h"

#include "app/tool/tool.h"
#include "data/items/json_resource.h"
#include "lobby/inventory/Lobby_inventory.h"
#include "platform/drawing/Picture.h"
#include "platform/ui/Button.h"
#include "platform/ui/Image.h"
#include "platform/ui/Text.h"
#include "player/wallet/Resource.h"

namespace orvanthal {

const std::string& Lobby_inventory_boxes_item::item_key() const { return json_resource::key(item_id); }

void Lobby_inventory_boxes_item::Init(int id) {
    item_id = id;
    GetNode().Rename(item_key());
    GetNode().Get<engine::Button>().OnPress([this] { Press(); });
    const std::string icon = "new/icon/resource/" + item_key();
    // Without a picture the cell still works: its name and press are already set, and just the
    // icon stays as it was.
    if (!engine::Pictures::Has(icon)) return tool::tshow("NO ICON FOUND : " + item_key());
    GetNode().Get<engine::Image>("icon").SetPicture(icon);
}

engine::Task<int> Lobby_inventory_boxes_item::Get_amount() const { return Resource::getValue(item_key()); }

void Lobby_inventory_boxes_item::SetUI(int amount) {
    GetNode().Get<engine::Text>("count/t").SetText(tool::StrN(amount));
    GetNode().Get<engine::Text>("t_name").SetText(json_resource::name(item_id));
}

void Lobby_inventory_boxes_item::Press() const {
    if (item_key().find("totem") == std::string::npos) Lobby_inventory::Press_item(item_key());
}

}  // namespace orvanthal
