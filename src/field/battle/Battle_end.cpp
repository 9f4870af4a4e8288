/*
 * Takes a battle from its last moment to an empty field. Victory and defeat pass through Finish,
 * which freezes the battle and lets only the first caller on, and then through a coroutine that
 * shows the result, reports the battle and quiets the field a frame later. Giving up goes round
 * both and calls End directly, which takes down the windows, the parts and the field. The flags
 * isFinish, isStanding and isCounted keep these paths from doing the same work twice when they
 * overlap.
 */
#include <algorithm>

#include "account/settings/Setting.h"
#include "app/sound/Sound.h"
#include "app/state/Ingame.h"
#include "app/state/states.h"
#include "app/tool/tool.h"
#include "app/tool/v.h"
#include "app/windows/Dialog_notice.h"
#include "backend/documents/firebase_store_log.h"
#include "backend/telemetry/anal.h"
#include "battle/Battle.h"
#include "battle/Battle_skills.h"
#include "battle/camera/LastLook.h"
#include "battle/camera/ScreenZoom.h"
#include "battle/cards/Battle_cancelArea_sensor.h"
#include "battle/cards/Battle_cardSelect.h"
#include "battle/cards/Battle_deck.h"
#include "battle/fx/Rehearsal.h"
#include "battle/hud/Battle_hud_bossHp.h"
#include "battle/hud/Battle_hud_indicator.h"
#include "battle/hud/Battle_touch_sensor.h"
#include "battle/hud/TimerBattle.h"
#include "battle/map/Map.h"
#include "battle/pools/poolManager.h"
#include "battle/units/Battle_upgrade.h"
#include "battle/units/Units.h"
#include "battle/windows/Dialog_infoSkills_ingame.h"
#include "battle/windows/Dialog_unitDetail_ingame.h"
#include "data/battle/json_unit.h"
#include "data/json.h"
#include "dialogs/info/Dialog_enemyDetail.h"
#include "dialogs/info/Dialog_infoMap.h"
#include "enemies/Enemies.h"
#include "player/persistence/userData_transfer.h"
#include "player/store/userData.h"
#include "progress/results/Dialog_result.h"
#include "progress/tutorial/Tutorial.h"
#include "shop/offers/Dialog_conditionShop.h"

namespace orvanthal {
namespace {

// Negative unique ids are left out, so the list can be shorter than the deck. Two copies of one
// tower give its id twice.
std::vector<int> towerIdsOfDeck() {
    std::vector<int> ids;
    for (const int uniqueId : userData::towerUniqueIds_currentDeck()) {
        if (uniqueId >= 0) ids.push_back(userData::Get_itemId("unit", uniqueId));
    }
    return ids;
}

// Reports each tower in the unit data, not just those in the deck. With towers 3 and 7 in the deck
// and a battle of 90 seconds, those two are sent with 90 and the others with 0.
void trackTowerUsage(int seconds) {
    const std::vector<int> deck = towerIdsOfDeck();
    for (const int id : json_unit::data.Ids()) {
        anal::Track_tower_usage(id, std::ranges::count(deck, id) > 0 ? seconds : 0);
    }
}

// A component that is not there is passed over, so the caller need not know what the battle had
// set up.
template <class Behaviour>
void removeFromBattle() {
    if (auto* behaviour = v::trSystemBattle().Find<Behaviour>()) behaviour->Destroy();
}

}  // namespace

// Cuts the fraction off instead of rounding: 75.9 gives 75. Without a timer it is 0.
int Battle::Seconds() { return timer_battle ? static_cast<int>(timer_battle->timer) : 0; }

// Freezes the battle for its end; false when it has ended already.
bool Battle::Finish(const char* clip) {
    // isFinish turns away a second end of the same battle, such as a defeat just after the
    // victory; isStanding turns away one that arrives after End has cleared the field.
    if (isFinish || !isStanding) return false;
    isFinish = true;
    states::isIngamePlay = false;
    if (Tutorial::isProgress) Tutorial::Hide();
    Pause();
    if (timer_battle) timer_battle->Stop();  // the record is the time that the result shows
    Dialog_result::Announce(LastLook::seconds);
    Sound::Stop();
    Sound::Play(engine::Audio::Load(clip));
    return true;
}

void Battle::Clear() {
    if (Finish("victory")) Process_clear().Detach();
}

// Stands for a defeat with no particular enemy behind it, which -1 tells the result.
void Battle::Defeat() { Defeat_by(-1); }

void Battle::Defeat_by(int enemy_id) {
    if (!Finish("defeat")) return;
    // Both values must be stored before Process_defeat starts, as it opens the result before its
    // first wait.
    Dialog_result::intruder_id = enemy_id;
    Dialog_result::pointsLeft = tower_point;
    Process_defeat().Detach();
}

// Both ends are called by a shot or an enemy in the middle of its step, which must find the field as it was:
// they let the step finish before anything is taken down.
engine::Task<> Battle::Process_clear() {
    // Compared with number after a wait. When the two differ, another battle has begun, and its
    // field and its count must be left alone.
    const int battle = number;
    const int seconds = Seconds();
    const Stage fought = stage;  // the next battle may have begun before the server answers
    co_await engine::NextFrame();
    if (isStanding && battle == number) Stand_still(true);
    co_await Dialog_result::Show(fought, "clear", seconds);

    trackTowerUsage(seconds);
    anal::Track_stage_end(fought, seconds, "clear");
    // End counts the battle too if the player leaves while the result is open. isCounted lets
    // whichever comes first through.
    if (battle == number) Count();
    userData_transfer::Uploads().Detach();
    co_await firebase_store_log::Upload();
}

// Unlike the victory, this does not wait for the result to close: Show is detached, and the rest
// goes on behind it.
engine::Task<> Battle::Process_defeat() {
    const int battle = number;
    const int seconds = Seconds();
    const Stage fought = stage;
    if (fought.isNumbered() || fought.isEndless()) anal::Track_stage_end(fought, seconds, "fail");
    Dialog_result::Show(fought, "defeat", seconds).Detach();
    trackTowerUsage(seconds);
    userData::Set_count_battle_fail(userData::count_battle_fail() + 1);

    co_await engine::NextFrame();
    if (isStanding && battle == number) Stand_still(false);
    if (battle == number) Count();
    // Stage ids start at 0, so the stage with id 4 is passed on as 5.
    Dialog_conditionShop::Start_package("stage_fail", fought.map, fought.id + 1);
    // Count saves as well, but not when the battle has been counted already or another has begun.
    // The raised number of defeats must be kept in those cases too.
    userData::Save_process();
}

// The music goes on behind the question: the player may yet stay.
void Battle::GiveUp() {
    if (Tutorial::isProgress) Tutorial::Hide();
    Dialog_notice::Ask(json::strUI(text::giveUp), json::strUI(text::leaveBattleQuestion), Process_giveup,
                       "submit_giveup");
}

// Never sets isFinish. It is End, by clearing isStanding, that makes a later Clear or Defeat of
// this battle return at once.
void Battle::Process_giveup() {
    states::isIngamePlay = false;
    Pause();
    End("giveup");
    Sound::Play(engine::Audio::Load("defeat"));
    Dialog_result::Leave();
    Setting::Hide();
}

void Battle::End(std::string_view type) {
    if (!isStanding) return;
    isStanding = false;
    // A battle that is given up is saved but not counted: neither the number of battles nor the
    // time of its towers rises.
    type == "giveup" ? userData::Save_process() : Count();

    Dialog_result::Forget_field();
    Close_windows();
    // Runs while the layers of the field still hold their nodes; Clear_field empties them further
    // down.
    End_parts();
    tool::HideLayout(trHud_ingame(), "");
    Ingame::Set_1x();
    Show_background(true);
    Clear_field();
    Sound::PlayBgm("lobby");
    battleFields.Renew();
}

// What the save keeps of a battle that was fought out.
void Battle::Count() {
    if (isCounted) return;
    isCounted = true;
    if (stage.isEndless()) {
        // Each tower in the deck is credited with the whole battle, whether or not it was ever
        // placed. Two copies of one tower add the time twice.
        for (const int towerId : towerIdsOfDeck()) userData::Increase_userTime_tower(towerId, Seconds());
    }
    userData::Set_count_battle(userData::count_battle() + 1);
    userData::Save_process();
}

// Nothing lies over the field, and nothing moves on it any more.
void Battle::Stand_still(bool isWon) {
    Close_windows();
    Battle_cardSelect::Close();
    Units::Unselect_all();
    Show_deck();
    v::trIngame().Get("layout/grabbedItem").DestroyChildren();
    Battle_deck::Hide_cancelArea();
    Map::Show_limit(false);
    Ingame::Set_1x();
    LastLook::Begin(isWon);
}

void Battle::Close_windows() {
    // Only the battle's own questions: any other notice still wants to be read.
    for (const char* question : {"submit_giveup", "submit_removeUnit", "submit_showRewarded"}) {
        // Hide takes no name, so the question is looked up by its key first; otherwise an
        // unrelated notice would be closed.
        if (states::openedWindows.Contains(question)) Dialog_notice::Hide();
    }
    if (Setting::isShow()) Setting::Hide();
    if (Dialog_unitDetail_ingame::isShow) Dialog_unitDetail_ingame::Hide();
    Dialog_infoSkills_ingame::Hide();
    Dialog_enemyDetail::Hide();
    Dialog_infoMap::Hide();
    Battle_upgrade::Hide();
}

// Also works for a battle without enemies, camera or sensors, since each of these is looked for
// before it is ended.
void Battle::End_parts() {
    Battle_skills::End();
    v::trIngame().Get("layout/grabbedItem").DestroyChildren();
    if (auto* enemies = v::trSystem().Find<Enemies>()) enemies->End();
    if (screenZoom) screenZoom->End();
    removeFromBattle<Battle_hud_indicator>();
    removeFromBattle<Battle_touch_sensor>();
    removeFromBattle<Battle_cancelArea_sensor>();
    removeFromBattle<Rehearsal>();
    Battle_hud_bossHp::End();
    Units::End();
    Battle_deck::End();
}

void Battle::Clear_field() {
    for (const char* layer : {"layout/ally", "layout/bullet", "layout/fx", "layout/enemy"}) {
        v::trIngame().Get(layer).DestroyChildren();
    }
    v::trHudDynamic().DestroyChildren();
    poolManager::Clear();
    Map::End();
}

}  // namespace orvanthal
