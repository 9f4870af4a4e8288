/*
 * Draws the stage map window and binds its buttons. Prepare wires the presses; Press_tap sets the
 * chosen map type and stage, and SetUI then redraws the window part by part from that shared
 * choice. Where the chosen type is a special map, most parts hand over to Lobby_map_special, which
 * draws into the same nodes. SetUI returns at once while isShow is false, so Show must set the
 * flag before it draws.
 */
#include "lobby/map/Lobby_map.h"

#include "app/config/config_limit.h"
#include "app/state/CheatSwitches.h"
#include "app/state/states.h"
#include "app/tool/refusals.h"
#include "app/tool/v.h"
#include "app/windows/Toast.h"
#include "app/windows/Waiting.h"
#include "data/battle/json_enemy.h"
#include "data/battle/json_wave.h"
#include "dialogs/info/Dialog_infoMap.h"
#include "lobby/Lobby.h"
#include "lobby/map/Lobby_map_special.h"
#include "platform/animation/Animator.h"
#include "platform/scene/Templates.h"
#include "platform/ui/Button.h"
#include "platform/ui/Image.h"
#include "platform/ui/Text.h"
#include "player/store/userData.h"
#include "progress/rank/Rank.h"
#include "progress/rewards/Rewards.h"
#include "progress/tutorial/Tutorial.h"
#include "shop/refills/Dialog_chargeStoneDeath.h"

namespace orvanthal {
namespace {

using engine::Button;
using engine::Image;
using engine::Node;
using engine::Text;

// IsOnTop looks for this code at the end of the opened windows, so Show, Hide and IsOnTop must use
// the same one.
const char* const mapWindowCode = "dialog_map";

// The tabs come with so many normal stages, or with the player's level.
constexpr int specialTabStages = config_limit::CLEARED_STAGE_MIN_FOR_CHALLENGE_MAGICSTONE;  // the first one
// So many cleared normal stages bring the boss tab even below the boss level, but Get_refusal
// still asks for the level before a battle.
constexpr int bossTabStages = 20;
// From this level on the bar shows even with too few cleared stages for the special tab, whose
// button then stays hidden.
constexpr int tabBarLevel = 20;

// The name is both the argument of Press_tap and a part of node paths such as
// "layout/tap/btn_boss" and "layout/layout_boss", so it must match the scene.
struct MapTab {
    const char* name;
    TextId label;
};
constexpr MapTab mapTabs[] = {{"special", text::specialMaps}, {"tiny", text::normal}, {"boss", text::boss}};

// The card of a stage's land; a plain one for a stage that isn't there yet.
std::string landOf(const std::string& map_type, int stageId) {
    // The picture follows the row's map_id, not the stage: map_id 3 of "tiny" gives
    // "new/icon/map/tiny_land_3". A stage past the end of the table finds no row and falls
    // through.
    if (const WaveRow* row = json_wave::data.At(map_type).Find(stageId))
        return "new/icon/map/" + map_type + "_land_" + tool::StrN(row->map_id);
    return map_type == "boss" ? "new/icon/map/boss_none" : "new/icon/map/tiny";
}

}  // namespace

Node& Lobby_map::tr() { return v::trWindow().Get("map"); }
Node& Lobby_map::trThumb(std::string_view tab) {
    return tr().Get("layout/layout_" + std::string(tab) + "/thumb");
}

// A second call would put SetUI_resource on the OnChangedResource list twice, as nothing here
// takes it off again.
void Lobby_map::Prepare() {
    for (const MapTab& tab : mapTabs) {
        const std::string name = tab.name;
        tr().Get<Button>("layout/tap/btn_" + name).OnPress([name] { Press_tap(name); });
        Node& thumb = trThumb(name);
        // The three thumbs share these handlers, which read the selected map type to know what to
        // turn or show.
        thumb.Get<Button>("btn_previous").OnPress(Set_stagePrevious);
        thumb.Get<Button>("btn_next").OnPress(Set_stageNext);
        thumb.Get<Button>("btn_info").OnPress(Press_info);
        // A press can't wait for a task, so the sweep is detached and runs on by itself.
        thumb.Get<Button>("sweep/btn_sweep").OnPress([] { Press_sweep().Detach(); });
    }
    trThumb("special").Get<Button>("lock/btn_refresh").OnPress([] {
        Lobby_map_special::Press_unlock().Detach();
    });
    tr().Get<Button>("layout/top/resource/sweep").OnPress(Press_chargeSweep);
    tr().Get<Button>("layout/top/resource/deathstone").OnPress([] { Dialog_chargeStoneDeath::Show(); });
    // Press_deck is overloaded, and the lambda picks the form without a deck id; which slot was
    // pressed makes no difference.
    for (Node* slot : tr().Get("layout/deck").Children()) slot->Get<Button>().OnPress([] { Press_deck(); });
    tr().Get<Button>("layout/btns/btn_battle").OnPress([] { Press_battle().Detach(); });
    tr().Get<Button>("layout/btns/btn_rank").OnPress(Press_rank);
    tr().Get<Button>("layout/btns/btn_close").OnPress(Hide);
    tr().Get<Button>("btn_close").OnPress(Hide);
    states::OnChangedResource.push_back(SetUI_resource);
}

void Lobby_map::Show() {
    Waiting::Show_trans();
    // The tab name is empty only until the player's first look. Press_tap chooses the stage and
    // switches the tabs here, while its SetUI does nothing because isShow is still false. Later
    // shows keep the tab and the stage as they were left.
    if (selected_tap_name.empty()) Press_tap("tiny");
    if (!Rewards::isShow()) Tutorial::Show(topic::stageMap);
    tool::ShowLayout(tr(), mapWindowCode, Hide);
    // Must come before SetUI, which would otherwise return without drawing.
    isShow = true;
    SetUI();
    Waiting::Hide();
}

void Lobby_map::Hide() {
    CheatSwitches::cheatPass.clear();
    tool::HideLayout(tr(), mapWindowCode);
    // From here on SetUI does nothing and IsOnTop is false, which also stops a Process_battle that
    // is still waiting for the stones.
    isShow = false;
}

bool Lobby_map::IsOnTop() { return isShow && states::openedWindows.Last() == mapWindowCode; }

// ---- Presses

void Lobby_map::Press_tap(const std::string& name) {
    selected_tap_name = name;
    // "special" is a tab and not a map type, so the type comes from the page that was last turned
    // to. It has to be set before Set_stage_id, which reads it to tell which kind of stage to
    // choose.
    selected_map_type = name == "special" ? Lobby_map_special::selected_map_type() : name;
    // This goes back to the first uncleared stage, even when the open tab is pressed again: with
    // stages 0 to 6 cleared, stage 7 is chosen.
    Set_stage_id();
    for (const MapTab& tab : mapTabs) {
        // SetUI doesn't touch these selectors and layouts, so they are switched here even while
        // the window is hidden; Show relies on that.
        tr().Get(std::string("layout/tap/btn_") + tab.name + "/selector").SetActive(name == tab.name);
        tr().Get(std::string("layout/layout_") + tab.name).SetActive(name == tab.name);
    }
    SetUI();
    tr().Get("layout/top/resource/dis").SetActive(IsSpecial());
}

void Lobby_map::Press_info() {
    // Once the last stage is cleared, the choice may stand one past the table, where there is
    // nothing to tell.
    if (HasSelectedRow()) Dialog_infoMap::Show(selected_stage());
}

void Lobby_map::Press_rank() {
    const int level = selected_map_type == "boss" ? config_limit::RANK_BOSS_PLAYER_LEVEL_MIN
                                                  : config_limit::RANK_TINY_PLAYER_LEVEL_MIN;
    // The level is asked for normal and boss stages alone. The button is hidden for challenges, so
    // of the special maps just the endless one leads here.
    if (!IsSpecial() && PlayerLevel() < level) return Toast::Show(refusals::NeedsLevel(level), "negative");
    Rank::Show(selected_map_type);
}

void Lobby_map::Press_deck() {
    if (userData::GetValue("unlock_deck") <= 0) return;  // the first new tower or part opens the base camp
    Lobby::Press_menu("base");
}

void Lobby_map::Press_deck(int deckId) {
    userData::Set_selected_deck_id("unit", deckId);
    SetUI_deck();
}

// ---- Drawing

void Lobby_map::SetUI() {
    if (!isShow) return;
    SetUI_btns();
    SetUI_title();
    SetUI_stageMap();
    SetUI_deck();
    SetUI_desc();
    SetUI_page();
    // The stones come from a task; the rest of the window is drawn without waiting for them.
    SetUI_deathstone().Detach();
}

// All that changes from one stage to the next.
void Lobby_map::SetUI_stageMap() {
    SetUI_stageBtns_general();
    SetUI_thumb();
    SetUI_reward();
    SetUI_record();
    // A special map's type names no tab, so its thumb has to be asked for as "special"; the other
    // types are tab names themselves.
    trThumb(IsSpecial() ? "special" : std::string_view(selected_map_type))
        .Get<engine::Animator>()
        .Play("turn");
}

void Lobby_map::SetUI_title() { tr().Get<Text>("layout/top/t_title").SetText(json::strUI(text::stages)); }

void Lobby_map::SetUI_btns() {
    Node& btns = tr().Get("layout/btns");
    btns.Get("btn_rank").SetActive(!Lobby_map_special::IsChallenge());
    btns.Get<Text>("btn_battle/t").SetText(json::strUI(text::battle));
    // The price is 20 for a boss stage, 10 for a normal one and 0 for a special map, where the
    // cost disappears.
    btns.Get("btn_battle/cost").SetActive(price_battle() > 0);
    btns.Get<Text>("btn_battle/cost/t").SetText(tool::StrN(price_battle()));
    SetUI_taps();
    SetUI_sweep();
}

// A new player sees the normal stages alone, in a window that is lower by the bar of tabs.
void Lobby_map::SetUI_taps() {
    const int cleared = CountCleared("tiny");
    Node& layout = tr().Get("layout");
    Node& bar = layout.Get("tap");
    const bool hasBar = cleared >= specialTabStages || PlayerLevel() >= tabBarLevel;
    // The bar's own active state remembers whether the height was already changed. With a hidden
    // bar 90 high, the first call that needs it adds 90 and shows it; the next call finds both
    // equal and leaves the size alone. Switching the bar elsewhere would put the height out of
    // step.
    if (hasBar != bar.IsActive()) {
        layout.SetSize(layout.Size() + engine::Vec2{0, hasBar ? bar.Size().y : -bar.Size().y});
        bar.SetActive(hasBar);
    }
    for (const MapTab& tab : mapTabs)
        bar.Get<Text>(std::string("btn_") + tab.name + "/t").SetText(json::strUI(tab.label));
    bar.Get("btn_special").SetActive(cleared >= specialTabStages);
    // Either the level or the stages are enough for the button, so a player below the boss level
    // may see the tab and find its stage locked.
    bar.Get("btn_boss")
        .SetActive(PlayerLevel() >= config_limit::PLAYER_LEVEL_MIN_FOR_BOSS_STAGE ||
                   cleared >= bossTabStages);
}

void Lobby_map::SetUI_stageBtns_general() {
    if (IsSpecial()) return Lobby_map_special::SetUI_btnPage();
    Node& thumb = trThumb(selected_map_type);
    thumb.Get("btn_previous").SetActive(selected_stageId() > 0);
    // The player can go one stage past the highest cleared one. With 0 to 4 cleared the button
    // shows on stage 4 and is gone on stage 5; it is also gone on the table's last stage.
    thumb.Get("btn_next")
        .SetActive(IsSelectedCleared() && selected_stageId() < json_wave::last_stage_id(selected_map_type));
}

void Lobby_map::SetUI_thumb() {
    if (IsSpecial()) return Lobby_map_special::SetUI_thumb();
    // The countdown belongs to the special thumb, so it ends when another tab's thumb is drawn.
    Lobby_map_special::StopCountdown();
    Node& thumb = trThumb(selected_map_type);
    thumb.Get<Image>().SetPicture(landOf(selected_map_type, selected_stageId()));
    // Ids begin at 0 and the shown numbers at 1.
    thumb.Get<Text>("t_stage").SetText(
        Filled(json::strUI(text::stageNumber), {{"{num}", tool::StrN(selected_stageId() + 1)}}));
    if (selected_map_type == "boss") SetUI_thumb_boss();
    SetUI_thumb_preparing(selected_map_type);
}

void Lobby_map::SetUI_thumb_boss() {
    Node& thumb = trThumb("boss");
    const WaveRow* row = json_wave::data.At("boss").Find(selected_stageId());
    // Both a stage past the table and a row without fixed enemies leave the name empty and the
    // picture hidden. Otherwise the first fixed enemy stands for the stage.
    const bool hasBoss = row && !row->fixed_enemy.empty();
    thumb.Get<Text>("t_name").SetText(hasBoss ? json_enemy::name(row->fixed_enemy.front()) : "");
    thumb.Get("boss").SetActive(hasBoss);
    if (hasBoss)
        thumb.Get<Image>("boss/sprite").SetPicture("new/icon/enemy/" + tool::StrN(row->fixed_enemy.front()));
    // The same check stops Process_battle, so the lock gives the reason that a press on the battle
    // button would give.
    const std::string refusal = Get_refusal();
    thumb.Get("lock").SetActive(!refusal.empty());
    thumb.Get<Text>("lock/t").SetText(refusal);
}

void Lobby_map::SetUI_thumb_preparing(std::string_view tab) {
    Node& cover = trThumb(tab).Get("preparing");
    // The cover tells of stages that are missing or still out of reach. A level that is too low is
    // left to the lock on the boss thumb.
    cover.SetActive(!IsSelectedOpen());
    cover.Get<Text>("t").SetText(json::strUI(text::notOpenYet));
}

void Lobby_map::SetUI_reward() {
    const bool isEndless = selected_map_type == "infinite";
    // The endless map is measured in time and uses the other panel. Panels and captions are set
    // before the special maps take over, since their SetUI_reward fills in just the mission, the
    // amount and the box.
    tr().Get("layout/info_reward_wave").SetActive(!isEndless);
    tr().Get("layout/info_reward_time").SetActive(isEndless);
    for (const char* path : {"layout/info_reward_wave/reward/t", "layout/info_reward_time/reward/t"})
        tr().Get<Text>(path).SetText(json::strUI(text::mapReward));
    if (IsSpecial()) return Lobby_map_special::SetUI_reward();
    // With no row there is no last wave to name, so the mission is a question mark, without an
    // amount or a check.
    if (!HasSelectedRow()) return SetUI_mission("?", "", false);
    if (selected_map_type == "boss")
        return SetUI_mission(json::strUI(text::defeatTheBoss), "2", IsSelectedCleared());
    const std::string lastWave = tool::StrN(json_wave::wave_max("tiny", selected_stageId()));
    SetUI_mission(Filled(json::strUI(text::clearWave), {{"{wave_number}", lastWave}}), "1",
                  IsSelectedCleared());
}

void Lobby_map::SetUI_mission(const std::string& mission, const std::string& amount, bool isDone,
                              std::string_view box) {
    // Writes to the wave panel alone; the endless map fills the time panel itself.
    Node& preview = tr().Get("layout/info_reward_wave");
    preview.Get<Text>("mission/t_wave").SetText(mission);
    preview.Get<Text>("reward/t_amount").SetText(amount);
    preview.Get<Image>("reward/icon").SetPicture(box);
    preview.Get("mission/checkbox/check").SetActive(isDone);
}

void Lobby_map::SetUI_record() {
    if (IsSpecial()) Lobby_map_special::SetUI_record();
}

void Lobby_map::SetUI_desc() {
    if (IsSpecial()) return Lobby_map_special::SetUI_desc();
    const bool isBoss = selected_map_type == "boss";
    SetUI_desc(json::strUI(isBoss ? text::bossStageDesc : text::normalStageDesc),
               json::strUI(isBoss ? text::bossStageRule : text::oneEnemyEndsIt));
}

void Lobby_map::SetUI_desc(const std::string& desc, const std::string& warning) {
    // An empty warning adds no line at all. Otherwise it follows the description on a line of its
    // own, smaller and in red.
    const std::string secondLine =
        warning.empty() ? "" : "\n<size=20>" + tool::Set_red_light(warning) + "</size>";
    tr().Get<Text>("layout/desc/t").SetText(desc + secondLine);
}

void Lobby_map::SetUI_deck() {
    int slot = 0;
    for (const int uniqueId : userData::towerUniqueIds_currentDeck()) {
        // Cells are numbered from 0 in the order of the deck, so the scene needs a cell for each
        // tower of the deck.
        Node& cell = tr().Get("layout/deck/" + tool::StrN(slot++));
        // A negative id marks an empty slot and must be told apart before the item and grade are
        // looked up. The transparent picture wipes the icon of a tower that stood there before.
        const bool isEmpty = uniqueId < 0;
        cell.Get<Image>("icon").SetPicture(
            isEmpty ? v::getSprite_trans()
                    : engine::Pictures::Get("new/icon/unit/" +
                                            tool::StrN(userData::Get_itemId("unit", uniqueId))));
        cell.Get<Image>("grade").SetColor(
            isEmpty ? v::color_noGrade : tool::GetGradeColor(userData::Get_gradeId("unit", uniqueId)));
    }
}

// The special maps have a dot each. The rows of stages are too long for that: three dots hint at more.
void Lobby_map::SetUI_page() {
    Node& pages = tr().Get("layout/pages");
    // Without this, the dots of the last drawing would stay and pile up.
    pages.DestroyChildren();
    const int count = IsSpecial() ? Lobby_map_special::pageCount : 3;
    for (int i = 0; i < count; ++i) {
        Node& dot = engine::Templates::Make("point_mappage", pages);
        dot.Rename(tool::StrN(i));
        // On the normal and boss tabs no dot is marked, since the three stand for no particular
        // stage.
        dot.Get("selector").SetActive(IsSpecial() && i == Lobby_map_special::selected_map_id);
    }
}

}  // namespace orvanthal
