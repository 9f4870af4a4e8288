/*
 * Tells about one box and fits the window's height to what is shown. Show remembers the box and
 * where the window was opened from; SetUI then writes the contents at once and, from the inventory
 * only, waits for the owned count that decides on the open button.
 */
#include "dialogs/info/Dialog_infoBox.h"

#include "data/items/json_resource.h"
#include "lobby/inventory/Lobby_inventory_boxes.h"
#include "platform/animation/Animator.h"
#include "platform/ui/LayoutGroup.h"
#include "player/wallet/Resource.h"

namespace orvanthal {

void Dialog_infoBox::Show(const std::string& box_key, const std::string& _from) {
    if (!window.Open(Press_close)) return;
    window.Button("layout/btns/btn_open").OnPress(Press_open);
    from = _from;
    selected_item_id = json_resource::id(box_key);
    SetUI(box_key).Detach();
}

// The key is taken by value because the task is detached and may outlive the caller's string.
engine::Task<> Dialog_infoBox::SetUI(std::string box_key) {
    window.Label("layout/info/range/tap/t", text::amount);
    window.Label("layout/info/type/tap/t", text::contents);
    window.Label("layout/info/grade/tap/t", text::grade);
    window.Label("layout/btns/btn_open/t", text::open);
    window.Image("layout/detail/icon/sprite").SetPicture("new/icon/resource/" + box_key);
    SetUI_title();
    SetUI_byKey(box_key);
    FitHeight();
    if (from != "inventory") co_return;

    // Taken before the wait, so that a late answer isn't written into a window that has moved on.
    const auto opening = window.Opening();
    const int owned = co_await Resource::getValue(box_key);
    if (!opening) co_return;
    window.Get("layout/btns/btn_open").SetActive(owned > 0);
    // The button may have come or gone, which changes the height.
    FitHeight();
}

void Dialog_infoBox::SetUI_title() {
    window.Text("layout/name/t").SetText(json_resource::name(selected_item_id));
}

void Dialog_infoBox::FitHeight() {
    constexpr float aboveBlocks = 350, margin = 50, button = 150;
    engine::Node& blocks = window.Get("layout/info");
    // The blocks go first, as their heights make up that of the whole. With blocks of 400 the
    // window gets 350 + 400 + 50 + 150 = 950, or 800 without the button.
    for (engine::Node* block : blocks.Children()) block->Get<engine::LayoutGroup>().Arrange();
    blocks.Get<engine::LayoutGroup>().Arrange();
    const float below = margin + (window.Get("layout/btns/btn_open").IsActive() ? button : 0);
    engine::Node& layout = window.Get("layout");
    layout.SetSize({layout.Size().x, aboveBlocks + blocks.Size().y + below});
}

void Dialog_infoBox::Rattle() {
    if (window.IsOpen()) window.Get("layout/detail/icon").Get<engine::Animator>().Play("rattle", true);
}

void Dialog_infoBox::Refresh() {
    if (window.IsOpen()) SetUI(json_resource::key(selected_item_id)).Detach();
}

void Dialog_infoBox::Press_open() {
    if (from == "inventory") Lobby_inventory_boxes::Process_openBox(selected_item_id).Detach();
}

}  // namespace orvanthal
