/*
 * Shows the materials as chips and merges the powders among them. A chip's node name is its
 * resource key, which leads to the picture, the amount and the price. mergePrice decides for the
 * display and for MergeAll alike what can merge, so the shade of the button and the merge follow
 * one rule. MergeAll gathers the whole exchange first, hands it over as one trade, and then draws
 * the chips again.
 */
#include "lobby/inventory/Lobby_inventory_materials.h"

#include <string>
#include <vector>

#include "app/tool/Filled.h"
#include "app/tool/Highlighted.h"
#include "app/tool/OneAtATime.h"
#include "app/tool/tool.h"
#include "app/windows/BusyOverlay.h"
#include "app/windows/Toast.h"
#include "data/items/json_resource.h"
#include "data/json.h"
#include "dialogs/info/elementWord.h"
#include "lobby/inventory/Lobby_inventory.h"
#include "platform/ui/Button.h"
#include "platform/ui/Image.h"
#include "platform/ui/Text.h"
#include "player/wallet/Resource.h"

namespace orvanthal {
namespace {

// They stay for the whole run.
std::vector<engine::Node*> materialChips() {
    return Lobby_inventory::tr->Get("layout/layout_material/chips/viewport/content").Children();
}

// So many make one result; 0 or less for what doesn't merge.
int mergePrice(const std::string& key) {
    const int id = json_resource::id(key);
    // Both this fixed list and the resource table have to allow a key, so a new powder needs an
    // entry in each.
    const bool isPowder = key == "bone" || key == "wood" || key == "metal";
    return isPowder && json_resource::isAbleToFusion(id) ? json_resource::fusion_price(id) : 0;
}

}  // namespace

void Lobby_inventory_materials::Prepare() {
    for (engine::Node* chip : materialChips()) {
        chip->Get<engine::Image>("icon").SetPicture("new/icon/resource/" + chip->Name());
        chip->Get<engine::Button>().OnPress([key = chip->Name()] { Lobby_inventory::Press_item(key); });
    }
}

engine::Task<> Lobby_inventory_materials::SetUI() {
    const BusyOverlay overlay{BusyOverlay::Unseen};
    co_await SetUI_items();
    co_await Resource::SetUI_all();
}

engine::Task<> Lobby_inventory_materials::SetUI_items() {
    bool canMerge = false;
    for (engine::Node* chip : materialChips()) {
        const std::string key = chip->Name();
        const int amount = co_await Resource::getValue(key);
        const int price = mergePrice(key);
        // One material that reaches its price is enough to light the button. A price of 0 must not
        // count, since any amount would reach it.
        canMerge = canMerge || (price > 0 && amount >= price);
        chip->Get<engine::Text>("t_count").SetText(Highlighted(amount) +
                                                   (price > 0 ? " / " + tool::StrN(price) : ""));
        chip->Get<engine::Text>("t_name").SetText(
            Filled(json_resource::name(key), {{"{name}", elementWord(key, text::fireMaterial)}}));
    }
    Lobby_inventory::ShowWork("btn_fusionAll", canMerge);
}

engine::Task<> Lobby_inventory_materials::MergeAll() {
    const OneAtATime run{Lobby_inventory::isBusy};
    if (!run) co_return;
    Resource::Amounts used;
    Reward_records results;
    for (const std::string& key : json_resource::material_keys()) {
        const int price = mergePrice(key);
        if (price <= 0) continue;
        const int owned = co_await Resource::getValue(key);
        // Whole division leaves the remainder with the player: 17 owned at a price of 5 give a
        // count of 3, use up 15 and leave 2. The check of the price above keeps zero out of this
        // division.
        const int count = owned / price;
        if (count <= 0) continue;
        const std::string& result = json_resource::fusion_result(json_resource::id(key));
        used.Set(key, count * price);
        results.push_back(ResourceReward(json_resource::id(result), count));
    }
    // With nothing to merge the run ends here, before a trade with an empty price.
    if (results.empty()) {
        Toast::Show(FilledWithWords(json::strUI(text::notEnoughOf), {{"##", json::strUI(text::materials)}}),
                    "negative");
        co_return;
    }
    co_await Lobby_inventory::Trade(used, results, "inventory_merge");
    co_await SetUI();
}

}  // namespace orvanthal
