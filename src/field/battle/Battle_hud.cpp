/*
 * Fills the battle's on-screen controls and answers their buttons. Nodes are looked up by path
 * below the HUD instead of being kept in fields. SetUI_begin brings everything to its starting
 * state through the narrower SetUI functions, which can also be called alone when one value
 * changes. Bind_buttons connects the buttons to the Press functions, which work on state shared
 * with the rest of Battle, such as isShowGrid and selected_speed. The advert buttons merely
 * request an advert; the faster speed and the extra point are applied separately, by Set_2xAd and
 * Get_lifePoint.
 */
#include "account/settings/Setting.h"
#include "app/state/Ingame.h"
#include "app/tool/separators.h"
#include "app/tool/tool.h"
#include "app/tool/v.h"
#include "battle/Battle.h"
#include "battle/Battle_skills.h"
#include "battle/Battle_towerPoint.h"
#include "battle/camera/ScreenZoom.h"
#include "battle/cards/Battle_deck.h"
#include "battle/cards/CardFace.h"
#include "battle/map/Map.h"
#include "battle/map/Minimap.h"
#include "battle/units/Battle_upgrade.h"
#include "battle/units/Units.h"
#include "battle/windows/Dialog_infoSkills_ingame.h"
#include "data/json.h"
#include "dialogs/info/Dialog_infoMap.h"
#include "enemies/Enemies.h"
#include "platform/animation/Animator.h"
#include "platform/scene/Scene.h"
#include "platform/ui/Button.h"
#include "platform/ui/Image.h"
#include "platform/ui/Text.h"
#include "player/store/userData.h"
#include "shop/adverts/ads.h"
#include "shop/store/iap.h"

namespace orvanthal {
namespace {

engine::Node& hudPart(std::string_view path) { return v::trHud_ingame().Get(path); }
engine::Text& hudText(std::string_view path) { return hudPart(path).Get<engine::Text>(); }

// The advert button and the speed buttons exclude each other: after this call exactly one of the
// two is active.
void showSpeedButtons(bool isShown) {
    Battle::trBtn_2xAd().SetActive(!isShown);
    Battle::trBtns_timespeed().SetActive(isShown);
}

// At which the label's arrow points.
bool isFirstCardInReach() {
    const auto& cards = Battle_deck::deck_cards_current;
    // The test for an empty hand must come first, as begin() of an empty map has no card to read.
    // Only the first card is priced; a cheaper one behind it does not count.
    return !cards.empty() && CardFace::Price(Card::Tower(cards.begin()->first)) <= Battle::tower_point;
}

void askForFirstTower(const std::string& why) {
    hudText("label_start/content/desc/t_msg")
        .SetText(json::strUI(text::dragFirstTower) + "\n<color=red>" + why + "</color>");
}

// A line may end in front of it, not between a number and its unit.
std::string timeOnOneLine(int seconds) {
    // A no-break space takes more than one byte in UTF-8 and cannot replace a char in place, so
    // the line is built anew. Copying byte by byte keeps other letters whole, because no byte of a
    // multi-byte letter equals a plain space.
    std::string line;
    for (const char letter : tool::TimeString(seconds, "SEC")) {
        letter == ' ' ? line += "\u00A0" : line += letter;
    }
    return line;
}

}  // namespace

engine::Node& Battle::trHud_ingame() { return v::trHud_ingame(); }
engine::Node& Battle::trDeck() { return hudPart("bottom/deck"); }
engine::Node& Battle::trUpgrade() { return hudPart("bottom/upgrade"); }
engine::Node& Battle::trUpgradeInfo() { return hudPart("bottom/upgrades"); }
engine::Node& Battle::trCancelFloating() { return hudPart("bottom/cancelFloating"); }
engine::Node& Battle::trRecord() { return hudPart("top/leftTop/record"); }
engine::Node& Battle::trBtn_lifePoint() { return hudPart("label_start/content/btn_lifePoint"); }
engine::Node& Battle::trBtn_2xAd() { return hudPart("top/btn_2xAd"); }
engine::Node& Battle::trBtns_timespeed() { return hudPart("top/btns_timespeed"); }
engine::Text& Battle::t_wave() { return hudText("top/wave/t_wave"); }
engine::Text& Battle::t_wave_title() { return hudText("top/wave/t_title"); }
engine::Text& Battle::t_waveLeftTime() { return hudText("top/info/leftTime/t"); }
engine::Text& Battle::t_stage() { return hudText("top/stage/t_stage"); }
engine::Text& Battle::t_stage_title() { return hudText("top/stage/t_title"); }
engine::Text& Battle::t_record() { return hudText("top/leftTop/record/t_record"); }
engine::Text& Battle::t_myRecord() { return hudText("top/leftTop/record/t_myRecord"); }

void Battle::Bind_buttons() {
    const std::pair<const char*, void (*)()> buttons[] = {
        {"bottom/btn_focus_base", Press_focus_base},
        {"bottom/btn_grid", Press_grid},
        {"top/btn_setting", Press_setting},
        {"top/btn_stageInfo", Press_stageInfo},
        {"top/info/skills", Press_infoSkills},
        {"top/btn_2xAd", Press_2xAd},
        {"top/btns_timespeed/btn_speed", Press_speed},
        {"label_start/content/btn_lifePoint", Press_ad_lifePoint},
    };
    for (const auto& [path, press] : buttons) {
        engine::Button& button = hudPart(path).Get<engine::Button>();
        // Without this, binding twice would leave two handlers on a button, and one press of the
        // grid button would switch the grid on and off again.
        button.RemoveListeners();
        button.OnPress(press);
    }
}

void Battle::SetUI_begin() {
    hudPart("top/stage").SetActive(stage.isNumbered());
    t_stage_title().SetText(json::strUI(text::stage));
    // Stage ids start at 0, so the first stage is shown as 1.
    t_stage().SetText(tool::StrN(stage_id + 1));
    t_wave_title().SetText(json::strUI(text::wave));
    engine::Node& waveTitle = t_wave_title().GetNode();  // the last wave has moved it
    const engine::Node& stageTitle = t_stage_title().GetNode();
    // Only the height and the vertical place are taken from the stage title; the wave title keeps
    // its own width and horizontal place.
    waveTitle.SetSize({waveTitle.Size().x, stageTitle.Size().y});
    waveTitle.SetPosition({waveTitle.Position().x, stageTitle.Position().y});
    t_wave().SetText("1");
    t_waveLeftTime().SetText("");
    trRecord().SetActive(stage.isEndless());
    t_record().SetText("");
    t_myRecord().SetText("");
    // Returns at once unless the stage is endless, which is why the two record texts are emptied
    // beforehand.
    SetUI_record(0);
    hudText("top/btn_2xAd/t_title").SetText(json::strUI(text::watchAdvert));
    SetUI_btns_x();
    Show_msg(false);
    SetUI_enemyCount();
    Show_deck();
    SetUI_chosen();
}

void Battle::SetUI_chosen() {
    hudPart("bottom/btn_focus_base").SetActive(userData::isHomeBtn());
    hudPart("bottom/btn_grid").SetActive(userData::isGridBtn());
    Minimap::tr().SetActive(userData::isMinimap());
    // While a tower is floating the limit shows whatever the grid settings say. Otherwise the grid
    // button must be enabled and the grid switched on: with isShowGrid true but the button
    // disabled, the limit is hidden.
    Map::Show_limit(isFloating || (userData::isGridBtn() && isShowGrid));
    Units::SetUI_progressUpgradesAll();
}

void Battle::Show_msg(bool show) {
    hudPart("label_start").SetActive(show);
    // Stands before the early return, so points and cards are refreshed when the label is hidden
    // as well as when it is shown.
    if (iap::isPurchased_removead) {
        Battle_towerPoint::SetUI();
        Battle_deck::RefreshUI();
    }
    if (!show) return;
    // No extra point is offered on the first stage, on the boss map or once it has been received.
    // The button also stays hidden for players who have bought the removal of adverts.
    const bool isOffered = stage_id != 0 && map_name != "boss" && !hasLifePoint;
    trBtn_lifePoint().SetActive(isOffered && !iap::isPurchased_removead);
    trBtn_lifePoint().Get<engine::Text>("cost/t_title").SetText(json::strUI(text::towerPoints) + " +1");
    trBtn_lifePoint().Get<engine::Text>("cost/t_value").SetText(json::strUI(text::watchAdvert));
    hudPart("label_start/content/arrow").SetActive(isFirstCardInReach());
    askForFirstTower(json::strUI(text::enemiesWait));
}

void Battle::Explain_refusedDraw() {
    Show_msg(true);
    // Must follow Show_msg, which writes its usual reason into the same text.
    askForFirstTower(json::strUI(text::drawLeavesTooFewPoints));
    hudPart("label_start/content").Get<engine::Animator>().Play("show", true);
}

// The counterpart of Show_upgradeBtns: deck and upgrade panel take turns, so showing one hides the
// other.
void Battle::Show_deck() {
    trDeck().SetActive(true);
    Battle_upgrade::Hide();
    Battle_deck::RefreshUI();
}

void Battle::Show_upgradeBtns(Unit& unit) {
    trDeck().SetActive(false);
    Battle_upgrade::Show(unit);
}

// The life tower has no panel, and that of a tower selected before must not stay.
void Battle::Show_upgradeBtns_lifeTower(Lifetower& /*lifetower*/) {
    trDeck().SetActive(false);
    Battle_upgrade::Hide();
}

void Battle::SetUI_enemyCount() {
    engine::Node& counter = hudPart("top/leftTop/enemy_count");
    const auto* enemies = v::trSystem().Find<Enemies>();
    const int count = enemies ? enemies->living() : 0;
    // Hidden until the first wave has started. After that it stays visible even with no enemy
    // alive, but its text is then empty instead of "0".
    counter.SetActive(isStartedWave && enemies);
    counter.Get<engine::Text>("t_enemy_count").SetText(count > 0 ? tool::StrN(count) : "");
}

// Either purchase is enough to replace the advert button with the speed buttons.
void Battle::SetUI_btns_x() { showSpeedButtons(iap::isPurchased_speed3x || iap::isPurchased_removead); }

void Battle::SetUI_record(float record_sec) {
    if (!stage.isEndless()) return;
    const int best = userData::Get_record("infinite");
    const std::string lasted = timeOnOneLine(static_cast<int>(record_sec));
    // Compares the fraction too, while the text shows whole seconds: with a best of 90, a time of
    // 90.4 is already coloured as a record although it still reads as 90. Exactly 90 is not one.
    const bool isRecord = record_sec > static_cast<float>(best);
    t_record().SetText(json::strUI(text::recordTime) + separators::Colon() +
                       (isRecord ? tool::Set_yellow(lasted) : tool::Set_color_subTitle(lasted)));
    t_myRecord().SetText(
        tool::Set_color_subTitle(json::strUI(text::best) + separators::Colon() +
                                 (best > 0 ? timeOnOneLine(best) : json::strUI(text::noRecordYet))));
}

// Takes 1, 2 or 3. The number also ends the icon's name, so a further speed needs a picture of its
// own besides a branch here.
void Battle::Set_speed(int speed) {
    selected_speed = speed;
    if (speed == 3) Ingame::Set_3x();
    if (speed == 2) Ingame::Set_2x();
    if (speed == 1) Ingame::Set_1x();
    trBtns_timespeed()
        .Get<engine::Image>("btn_speed/icon")
        .SetPicture("new/icon/ui/icon_speed_x" + tool::StrN(speed));
    Unlock_camera();
}

void Battle::Get_lifePoint() {
    // Keeps Show_msg from offering the point again.
    hasLifePoint = true;
    trBtn_lifePoint().SetActive(false);
    ++tower_point;  // also beyond the cap
    Battle_towerPoint::SetUI();
    Battle_deck::RefreshUI();
}

// Shows the speed buttons without any purchase. Press_speed then switches between 2 and 1, or goes
// up to 3 for players who have bought that speed.
void Battle::Set_2xAd() {
    showSpeedButtons(true);
    Set_speed(2);
}

void Battle::Press_focus_base() {
    // The camera control is created on the first press if nothing has done so before. It has to be
    // initialised before ViewOf turns the tower's place into a view.
    if (!screenZoom) {
        screenZoom = engine::Scene::Root().AddChild("screenScroller").Add<ScreenZoom>();
        screenZoom->Init();
    }
    // Without a life tower the view stays where it is, and the press does no more than unlock the
    // camera.
    if (Map::objLifetower) {
        const engine::Vec2 view = screenZoom->ViewOf(Map::objLifetower->WorldPosition());
        screenZoom->FocusTo(view.x, view.y);
    }
    Unlock_camera();
}

void Battle::Press_grid() {
    isShowGrid = !isShowGrid;
    Map::Show_limit(isShowGrid);
    Unlock_camera();
}

void Battle::Press_speed() {
    // With the purchase, presses run 1, 2, 3, 1; without it, 1, 2, 1.
    const int fastest = iap::isPurchased_speed3x ? 3 : 2;
    Set_speed(selected_speed < fastest ? selected_speed + 1 : 1);
}

void Battle::Press_setting() { Setting::Show(); }

void Battle::Press_stageInfo() { Dialog_infoMap::Show(stage); }

void Battle::Press_infoSkills() {
    // Asks the same question as SetUI_hud, which hides the badge when no skill is registered, so
    // the window never opens on an empty list.
    if (!Battle_skills::registedSkillKeys.empty()) Dialog_infoSkills_ingame::Show();
}

// The string names the reward that is asked for. Speed and points do not change at the press
// itself.
void Battle::Press_2xAd() { ads::Show_rewarded("speed2x"); }
void Battle::Press_ad_lifePoint() { ads::Show_rewarded("ingame_lifePoint"); }

}  // namespace orvanthal
