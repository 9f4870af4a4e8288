/*
 * Fills the boxes tab and opens boxes. A table links each box key to a function that rolls its
 * rewards; a key that is absent from it can't be opened and isn't paid for. Opening one box or all
 * of them takes the same path: hold isBusy, read what is owned, start the rattling, and let Open
 * roll the rewards, trade them for the boxes and draw the cells again. The roll comes before the
 * trade, so price and rewards reach Lobby_inventory::Trade together.
 */
#include "lobby/inventory/Lobby_inventory_boxes.h"

#include <algorithm>
#include <functional>
#include <iterator>

#include "app/sound/Sound.h"
#include "app/tool/OneAtATime.h"
#include "app/tool/refusals.h"
#include "app/tool/tool.h"
#include "app/windows/BusyOverlay.h"
#include "app/windows/Toast.h"
#include "data/items/json_resource.h"
#include "data/json.h"
#include "dialogs/info/Dialog_infoBox.h"
#include "items/generators/Rewards_generator.h"
#include "lobby/inventory/Lobby_inventory.h"
#include "lobby/inventory/Lobby_inventory_boxes_item.h"
#include "platform/animation/Animator.h"
#include "platform/scene/Templates.h"
#include "platform/tasks/Waits.h"
#include "platform/ui/Text.h"

namespace orvanthal {
namespace {

constexpr float rattleSeconds = 0.5f;  // as in the animation inventory/box
constexpr size_t rewardsAFrame = 50;

using Roll = std::function<Reward_records()>;

engine::OrderedMap<Roll> makeBoxContents() {
    using Make = Rewards_generator;
    constexpr int drawn = -1;
    engine::OrderedMap<Roll> contents;
    // An entry stores a function and not a reward, so that every opening rolls again. The function
    // captures copies, because the table outlives this call and its arguments.
    const auto holdsOne = [&](const std::string& key, auto make, auto... wishes) {
        contents.Set(key, [=] { return Reward_records{make(wishes...)}; });
    };
    for (const std::string grade : {"", "epic", "legend", "mythic"}) {
        // The empty grade gives the plain key, such as "box_unit", while "epic" gives
        // "box_unit_epic".
        const std::string ending = grade.empty() ? "" : "_" + grade;
        const int grade_id = grade.empty() ? drawn : tool::grade_id(grade);
        holdsOne("box_unit" + ending, Make::GetReward_tower, drawn, grade_id, "unit");
        holdsOne("box_part" + ending, Make::GetReward_part, drawn, grade_id, "general");
        holdsOne("box_magicstone" + ending, Make::GetReward_magicstone, drawn, grade_id, "general");
    }
    holdsOne("box_part_special", Make::GetReward_part, drawn, drawn, "special");
    holdsOne("box_magicstone_special", Make::GetReward_magicstone, drawn, drawn, "special");
    holdsOne("box_artifact", Make::GetReward_artifact, drawn, drawn);
    holdsOne("box_gem", Make::GetReward_gem, drawn, "box_gem");
    holdsOne("box_element", Make::GetReward_element, "", 1, "general");
    holdsOne("box_element_large", Make::GetReward_element, "", 1, "large");
    for (const std::string element : {"fire", "ice", "light", "spirit", "nature", "air"}) {
        holdsOne("box_element_" + element, Make::GetReward_element, element, 1, "general");
    }
    holdsOne("box_magicscroll", Make::Get_magicScroll, "");
    holdsOne("box_powder", Make::Get_powder, 0, "box_powder");
    contents.Set("box_supply_large", [] {
        const auto& goods = Lobby_inventory_boxes::largeSupply;
        return Make::Make_rewards({"unit_" + tool::StrN(goods.towers), "part_" + tool::StrN(goods.parts),
                                   "magicstone_" + tool::StrN(goods.magicStones),
                                   "element_" + tool::StrN(goods.elements)});
    });
    return contents;
}

const Roll* rollOfBox(std::string_view key) {
    // Built at the first call and not changed afterwards, so the pointers handed out stay valid.
    static const engine::OrderedMap<Roll> contents = makeBoxContents();
    return contents.Find(key);
}

// Hundreds of boxes take some frames.
engine::Task<Reward_records> rollBoxes(Resource::Amounts boxes) {
    const BusyOverlay overlay;
    Reward_records rewards;
    size_t nextPause = rewardsAFrame;
    for (const auto& [key, count] : boxes) {
        for (int i = 0; i < count; ++i) {
            std::ranges::move(Lobby_inventory_boxes::Get_rewardsInBox(key), std::back_inserter(rewards));
            // The pause goes by rewards and not by boxes, as one box may hold several. With one
            // reward a box, 120 boxes pause after the 50th and the 100th.
            if (rewards.size() < nextPause) continue;
            nextPause = rewards.size() + rewardsAFrame;
            co_await engine::NextFrame();
        }
    }
    co_return rewards;
}

}  // namespace

engine::Node& Lobby_inventory_boxes::tr() { return Lobby_inventory::tr->Get("layout/layout_box"); }
engine::Node& Lobby_inventory_boxes::trContent() { return tr().Get("viewport/content"); }

void Lobby_inventory_boxes::Prepare() {
    for (const int id : json_resource::box_ids) {
        // Init renames the cell to the key of its box, by which Process_openBox_all finds it
        // later.
        engine::Templates::Make("inventory/box", trContent()).Add<Lobby_inventory_boxes_item>().Init(id);
    }
}

engine::Task<> Lobby_inventory_boxes::RefreshUI_items() {
    const BusyOverlay overlay{BusyOverlay::Unseen};
    bool isEmpty = true;
    for (engine::Node* cell : trContent().Children()) {  // they stay for the whole run
        auto& box = cell->Get<Lobby_inventory_boxes_item>();
        const int amount = co_await box.Get_amount();
        // A cell at zero is hidden and not destroyed, so it can come back when the player gets
        // such a box.
        cell->SetActive(amount > 0);
        if (amount <= 0) continue;
        box.SetUI(amount);
        isEmpty = false;
    }
    Lobby_inventory::ShowWork("btn_openAll", !isEmpty);
    tr().Get("t_empty").SetActive(isEmpty);
    tr().Get<engine::Text>("t_empty").SetText(json::strUI(text::empty));
    tr().Get<engine::Text>("t_empty/t_hint").SetText(json::strUI(text::whereBoxesComeFrom));
}

bool Lobby_inventory_boxes::HasContents(std::string_view box_key) { return rollOfBox(box_key) != nullptr; }

Reward_records Lobby_inventory_boxes::Get_rewardsInBox(std::string_view box_key) {
    const Roll* roll = rollOfBox(box_key);
    return roll ? (*roll)() : Reward_records{};
}

engine::Task<> Lobby_inventory_boxes::Process_openBox(int selected_item_id) {
    // Held until the coroutine ends, through every wait in it. While another opening or merge
    // holds isBusy, run is false and the press does nothing.
    const OneAtATime run{Lobby_inventory::isBusy};
    const std::string key = json_resource::key(selected_item_id);
    if (!run || !HasContents(key)) co_return;
    const int owned = co_await Resource::getValue(key);
    if (owned <= 0) co_return;
    Dialog_infoBox::Rattle();
    const Resource::Amounts one{{key, 1}};
    co_await Open(one);
    // Read again after the trade: if it went through, 1 owned has become 0 and the dialog closes,
    // while 3 have become 2 and it is refreshed.
    const int left = co_await Resource::getValue(key);
    left > 0 ? Dialog_infoBox::Refresh() : Dialog_infoBox::Hide();
}

engine::Task<> Lobby_inventory_boxes::Process_openBox_all() {
    const OneAtATime run{Lobby_inventory::isBusy};
    if (!run) co_return;
    Resource::Amounts boxes;
    for (const std::string& key : json_resource::box_keys()) {
        const int owned = co_await Resource::getValue(key);
        // Kinds without contents are left out here, so they never become part of the price.
        if (owned > 0 && HasContents(key)) boxes.Set(key, owned);
    }
    if (boxes.empty()) {
        Toast::Show(refusals::NotEnough(text::boxes), "negative");
        co_return;
    }
    for (const auto& box : boxes) trContent().Get(box.first).Get<engine::Animator>().Play("rattle", true);
    co_await Open(boxes);
}

// Nothing is paid before the boxes have rattled: a game that ends meanwhile has lost nothing.
engine::Task<> Lobby_inventory_boxes::Open(Resource::Amounts boxes) {
    Sound::Playsfx("open_box");
    {
        // The braces end this unseen overlay before rollBoxes puts up its own.
        const BusyOverlay overlay{BusyOverlay::Unseen};
        co_await engine::WaitRealSeconds(rattleSeconds);
    }
    // The roll gets a copy of boxes, since the trade below needs the same list as its price.
    Reward_records rewards = co_await rollBoxes(boxes);
    co_await Lobby_inventory::Trade(boxes, std::move(rewards), "box_open");
    // This runs whether or not the trade was made, and shows what is owned by then.
    co_await RefreshUI_items();
}

}  // namespace orvanthal
