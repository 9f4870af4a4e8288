/*
 * Runs the window of one life stone slot. Prepare ties the buttons, Show stores the slot and the
 * mode and draws, and Hide closes and saves what is still marked as changed. Titles, stones and
 * prices are drawn at once, while the player's resources and the check for a level-up are awaited
 * and fill in later. `opening` ties those answers to the window they were asked for. A press on a
 * stone asks first, and only the answer empties its place.
 */
#include "dialogs/stones/Dialog_magicstones.h"

#include "app/config/config_price.h"
#include "app/tool/Filled.h"
#include "app/tool/Highlighted.h"
#include "app/tool/tool.h"
#include "app/tool/v.h"
#include "app/windows/Dialog_notice.h"
#include "data/json.h"
#include "dialogs/stones/StoneSheet.h"
#include "items/stats/ItemManager_magicstoneSlotLevel.h"
#include "lobby/lifestone/Lobby_lifestone_magicstone.h"
#include "platform/scene/Node.h"
#include "platform/ui/Button.h"
#include "platform/ui/Image.h"
#include "platform/ui/Text.h"
#include "player/store/userData.h"
#include "player/wallet/Resource.h"

namespace orvanthal {
namespace {

using engine::Button;
using engine::Image;
using engine::Text;

constexpr const char* slotWindowCode = "DIALOG_MAGICSTONES";
// Indexed by the tower slot's id, so the order must be that of the slots: 0 is fire, 1 is ice. An
// id outside 0 to 5 makes at() throw.
constexpr std::array slotTitles{text::elementFire,   text::elementIce,   text::elementAir,
                                text::elementNature, text::elementLight, text::elementSpirit};

std::string elementIcon(const std::string& attribute) {
    return "new/icon/resource/element_" + attribute + "_small";
}
std::string highlighted(TextId id) { return tool::Set_yellow(json::strUI(id)); }

}  // namespace

engine::Node& Dialog_magicstones::tr() { return v::trUI_new().Get("window/dialog_magicstones"); }

std::string Dialog_magicstones::attribute() {
    return Lobby_lifestone_magicstone::GetAttributeKey(selected_tower_slot_id);
}

// The key under which the player data holds a place: tower slot 2 and stone place 4 give "2_4".
// Both count from 0.
std::string Dialog_magicstones::SlotKey(int tower_slot_id, int stone_slot_id) {
    return tool::StrN(tower_slot_id) + "_" + tool::StrN(stone_slot_id);
}

void Dialog_magicstones::Prepare() {
    // Hide is a task; Detach lets it run without anyone waiting for it.
    for (const char* path : {"btn_close", "layout/btns/btn_close"})
        tr().Get<Button>(path).OnPress([] { Hide().Detach(); });
    tr().Get<Button>("layout/btns/btn_levelup").OnPress([] { Press_levelup().Detach(); });
    // The place is captured by value, so each button keeps its own number, 0 to 4, after the loop
    // has moved on.
    for (int place = 0; place < stonesPerSlot; ++place)
        tr().Get<Button>("layout/items/slot_" + tool::StrN(place)).OnPress([place] {
            Press_stoneSlot(place);
        });
}

void Dialog_magicstones::Show(int tower_slot_id, bool isChange) {
    selected_tower_slot_id = tower_slot_id;
    is_change = isChange;
    // Raised before SetUI, because the tasks started there remember the number they began with.
    ++opening;
    tool::ShowLayout(tr(), slotWindowCode, [] { Hide().Detach(); });
    SetUI();
}

engine::Task<> Dialog_magicstones::Hide() {
    // Makes the answers still awaited stale, so they no longer touch the closed window.
    ++opening;
    tool::HideLayout(tr(), slotWindowCode);
    if (isChanged_playerStats) userData::Save_process();
    // Cleared so that the next Hide doesn't save again without a new change.
    isChanged_playerStats = false;
    co_return;
}

void Dialog_magicstones::SetUI() {
    SetUI_title();
    SetUI_equip();
    SetUI_btns().Detach();
    SetUI_desc();
    SetUI_resource().Detach();
}

void Dialog_magicstones::SetUI_title() {
    engine::Node& title = tr().Get("layout/top/title");
    // Level ids count from 0 and the shown levels from 1: id 4 reads as level 5. maxLevel has the
    // same 1 added.
    const int level = userData::GetLevelId_lifetowerSlot(selected_tower_slot_id) + 1;
    title.Get<Text>("t_title").SetText(
        json::strUI(slotTitles.at(static_cast<size_t>(selected_tower_slot_id))));
    title.Get<Image>("level/body").SetPicture("new/icon/ui/attribute_" + attribute());
    title.Get<Text>("level/t").SetText(json::strUI(text::level) + " " + Highlighted(level) + " / " +
                                       tool::StrN(maxLevel));
}

void Dialog_magicstones::SetUI_equip() {
    StoneSheet::ShowSlot(tr().Get("layout/items"), selected_tower_slot_id, StoneSheet::CardWithTargets);
}

engine::Task<> Dialog_magicstones::SetUI_btns() {
    // The prices are looked up by the level the slot has now, not by the one it would reach.
    const int level_id = userData::GetLevelId_lifetowerSlot(selected_tower_slot_id);
    engine::Node& button = tr().Get("layout/btns/btn_levelup");
    button.Get<Text>("t").SetText(json::strUI(text::levelUp));
    button.Get<Image>("icon_element").SetPicture(elementIcon(attribute()));
    button.Get<Text>("t_price_element")
        .SetText(tool::StrN(config_price::Get_magicstone_levelup_element(level_id)));
    button.Get<Text>("t_price_magicscroll")
        .SetText(tool::StrN(config_price::Get_magicstone_levelup_magicscroll(level_id)));
    // While the answer is awaited, the window may be closed or opened for another slot. If this
    // began at 1 and Hide has made it 2, the result is dropped. A mere redraw doesn't change the
    // number.
    const int begunIn = opening;
    const bool canRise = co_await CanLevelUp(selected_tower_slot_id);
    if (begunIn == opening) tr().Get("layout/btns/btn_levelup/dis").SetActive(!canRise);
}

void Dialog_magicstones::SetUI_desc() {
    // Already in percent, so it isn't multiplied by 100 as the rates of items are.
    const std::string perLevel = tool::StrN(ItemManager_magicstoneSlotLevel::attackPercent) + "%";
    Text& desc = tr().Get<Text>("layout/desc/t");
    tool::Set_lineSpacing(desc);
    desc.SetText(json::strUI(text::elementStonesHint) + "\n" +
                 Filled(json::strUI(text::bonusPerSlotLevel), {{"{name}", highlighted(text::tower)},
                                                               {"{stat}", highlighted(text::attack)},
                                                               {"{amount}", tool::Set_yellow(perLevel)}}));
    tr().Get("layout/desc_change").SetActive(is_change);
    tr().Get<Text>("layout/desc_change/t")
        .SetText(
            FilledWithWords(json::strUI(text::tapToMakeRoom), {{"{name}", highlighted(text::magicStone)}}));
}

engine::Task<> Dialog_magicstones::SetUI_resource() {
    tr().Get<Image>("layout/top/resource/element/icon").SetPicture(elementIcon(attribute()));
    const int begunIn = opening;
    // The icon was set at once, but both amounts are awaited before the one check, so either both
    // texts are written or neither.
    const int elements = co_await Resource::getValue("element_" + attribute());
    const int scrolls = co_await Resource::getValue("magicscroll");
    if (begunIn != opening) co_return;
    tr().Get<Text>("layout/top/resource/element/t").SetText(tool::StrN(elements));
    tr().Get<Text>("layout/top/resource/magicscroll/t").SetText(tool::StrN(scrolls));
}

void Dialog_magicstones::Press_stoneSlot(int stone_slot_id) {
    // The key is copied into the answer's function, so the answer still means the place that was
    // pressed, even if another slot is selected by then.
    const std::string key = SlotKey(selected_tower_slot_id, stone_slot_id);
    if (!userData::IsStone_inSlotKey(key)) return;
    Dialog_notice::Ask(
        json::strUI(text::takeOff), json::strUI(text::takeStoneOutQuestion), [key] { Set_unequip(key); },
        "unequip_magicstone");
}

void Dialog_magicstones::Set_unequip(const std::string& slot_key) {
    // Checked again, since the place may have been emptied between the question and the answer.
    if (!userData::IsStone_inSlotKey(slot_key)) return;
    // Comes before the redraws, which show this window and the lobby without the stone.
    userData::SetEmpty_bySlotKey(slot_key);
    SetUI();
    Lobby_lifestone_magicstone::SetUI();
    isChanged_playerStats = true;
    userData::Save_process();
}

}  // namespace orvanthal
