/*
 * Runs the inventory screen: it wires the buttons once, switches between the three tabs, and hands
 * the boxes and the materials to their own classes. Show leads through Prepare, which finds the
 * node tr that the other methods work on, and then to the tab chosen last. Both classes come back
 * here to shade their button through ShowWork and to exchange goods through Trade, and they share
 * isBusy, so an opening and a merge can't overlap.
 */
#include "lobby/inventory/Lobby_inventory.h"

#include <utility>

#include "app/tool/tool.h"
#include "app/tool/v.h"
#include "data/items/json_resource.h"
#include "data/json.h"
#include "data/progress/topic.h"
#include "dialogs/info/Dialog_infoBox.h"
#include "dialogs/info/Dialog_infoMaterial.h"
#include "lobby/Lobby.h"
#include "lobby/inventory/Lobby_inventory_boxes.h"
#include "lobby/inventory/Lobby_inventory_materials.h"
#include "platform/ui/Button.h"
#include "platform/ui/Image.h"
#include "platform/ui/Text.h"
#include "player/store/userData.h"
#include "progress/rewards/Claim.h"

namespace orvanthal {
namespace {

const char* const inventoryCode = "lobby_inventory";
const char* const inventoryTabs[]{"box", "item", "material"};

void labelInventory(const std::string& path, TextId words) {
    Lobby_inventory::tr->Get<engine::Text>("layout/" + path).SetText(json::strUI(words));
}

}  // namespace

void Lobby_inventory::Prepare() {
    // A set tr also tells that the setup was done; a second run would make a second set of box
    // cells.
    if (tr) return;
    tr = v::trWindow().Get("inventory");
    for (const std::string tab : inventoryTabs) {
        // The lambda keeps its own copy of the name, since tab ends with each turn of the loop.
        tr->Get<engine::Button>("layout/tap/btn_" + tab).OnPress([tab] { Press_tap(tab); });
    }
    tr->Get<engine::Button>("layout/btns/btn_openAll").OnPress(Press_openAll);
    tr->Get<engine::Button>("layout/btns/btn_fusionAll").OnPress(Press_mergeAll);
    Lobby_inventory_boxes::Prepare();
    Lobby_inventory_materials::Prepare();
}

void Lobby_inventory::Show() {
    Prepare();
    tool::ShowLayout(*tr, inventoryCode, Lobby::Press_home);
    Show_tap(selected_tap_name);
    SetUI();
    // The hint that leads here would else come when the boxes have been opened.
    userData::Set_complete_tutorial(topic::inventory);
}

void Lobby_inventory::Hide() {
    if (!isShow()) return;
    Check_new().Detach();
    tool::HideLayout(*tr, inventoryCode);
}

void Lobby_inventory::SetUI() {
    labelInventory("top/t_title", text::inventory);
    labelInventory("tap/btn_box/t", text::boxes);
    labelInventory("tap/btn_item/t", text::items);
    labelInventory("tap/btn_material/t", text::materials);
    labelInventory("layout_item/desc_dismantle/t", text::howToDismantle);
    labelInventory("layout_item/desc_item/t", text::itemsAreInDeck);
}

void Lobby_inventory::Press_tap(const std::string& key) {
    selected_tap_name = key;
    Show_tap(key);
}

void Lobby_inventory::Show_tap(const std::string& name) {
    for (const std::string tab : inventoryTabs) {
        tr->Get("layout/layout_" + tab).SetActive(tab == name);
        tr->Get("layout/tap/btn_" + tab + "/color").SetActive(tab == name);
    }
    if (name == "item") return;  // it keeps the button of the tab before it
    tr->Get("layout/btns/btn_openAll").SetActive(name == "box");
    tr->Get("layout/btns/btn_fusionAll").SetActive(name == "material");
    name == "box" ? SetUI_boxTap() : SetUI_materialTap();
}

void Lobby_inventory::SetUI_boxTap() {
    labelInventory("btns/btn_openAll/t", text::openAll);
    Lobby_inventory_boxes::RefreshUI_items().Detach();
}

void Lobby_inventory::SetUI_materialTap() {
    labelInventory("btns/btn_fusionAll/t", text::mergeAllMaterials);
    Lobby_inventory_materials::SetUI().Detach();
}

// Reading stops at the first kind of box the player owns: with amounts of 0, 0 and 3, the third
// settles it. If the loop runs out, owned is the last amount read, or 0 for an empty list, and the
// mark goes off.
engine::Task<> Lobby_inventory::Check_new() {
    int owned = 0;
    for (const std::string& key : json_resource::box_keys()) {
        owned = co_await Resource::getValue(key);
        if (owned > 0) break;
    }
    v::trHud().Get("btns/btn_inventory/new").SetActive(owned > 0);
}

void Lobby_inventory::OnChangedResource() {
    Check_new().Detach();
    // A hidden screen can skip this, since showing the box tab reads the amounts again.
    if (isShow()) Lobby_inventory_boxes::RefreshUI_items().Detach();
}

void Lobby_inventory::Press_item(const std::string& key) {
    const std::string& type = json_resource::type(json_resource::id(key));
    if (type == "box") return Dialog_infoBox::Show(key, "inventory");
    // Keys that are neither a box nor covered here do nothing when pressed. The search takes
    // "stone" anywhere in the key, as in "magicstone".
    const bool isExplained = key == "diamond" || key == "gem" || key == "magicscroll" || type == "material" ||
                             type == "element" || key.find("stone") != std::string::npos;
    if (isExplained) Dialog_infoMaterial::Show(key);
}

void Lobby_inventory::ShowWork(const std::string& button, bool hasWork) {
    tr->Get<engine::Image>("layout/btns/" + button)
        .SetPicture(hasWork ? "kit/button_gold" : "kit/button_off");
}

void Lobby_inventory::Press_openAll() { Lobby_inventory_boxes::Process_openBox_all().Detach(); }
void Lobby_inventory::Press_mergeAll() { Lobby_inventory_materials::MergeAll().Detach(); }

engine::Task<bool> Lobby_inventory::Trade(Resource::Amounts price, Reward_records rewards,
                                          std::string source) {
    // The payment and the rewards go into one claim, so that this code has no step of its own
    // between taking and giving.
    return Claim::Run({std::move(source), std::move(rewards), Payment::All(std::move(price))});
}

}  // namespace orvanthal
