#pragma once

#include <string>
#include <string_view>

#include "app/config/config_limit.h"
#include "app/state/PerBattle.h"
#include "data/battle/Stage.h"
#include "platform/scene/Ref.h"
#include "platform/tasks/Task.h"

namespace engine {
class Node;
class Text;
}  // namespace engine

namespace orvanthal {

class Lifetower;
class ScreenZoom;
class TimerBattle;
class Unit;

// The one battle there is at a time: how it begins (Battle.cpp), the buttons and labels of its HUD
// (Battle_hud.cpp), and the three ways in which it ends (Battle_end.cpp).
class Battle {
public:
    // --- The beginning ---

    static void Begin(const Stage& chosen);
    static void Pause() { isPause = true; }

    static inline int number = 0;  // counts the battles of this run, and so tells one from the next
    static inline Stage stage;     // of this battle, until the next one begins
    static inline const std::string& map_name = stage.map;
    static inline const int& stage_id = stage.id;
    static inline bool isFinish = false;                  // won or lost
    static inline bool isPause = false;                   // frozen for its end
    static inline PerBattle<bool> isStartedWave = false;  // since the first tower was placed
    static inline PerBattle<bool> isFloating = false;     // a card is being dragged
    static inline PerBattle<bool> isShowGrid = false;
    static inline int selected_speed = 1;

    // Battle_towerPoint keeps their rules.
    static inline int tower_point = 0;
    static constexpr int tower_point_max = 10;
    static inline PerBattle<float> tower_point_exp = 0;
    static float tower_point_exp_max() { return static_cast<float>(tower_point * 20 + 20); }

    // Towers that the player may still remove.
    static inline PerBattle<int> count_remove_card = config_limit::count_remove_card_max;
    static inline PerBattle<int> countChangeCards_free = 0;  // redraws of the draft so far
    static inline PerBattle<int> countChangeCards_ad = 0;
    static inline PerBattle<bool> hasLifePoint = false;  // the advert for one pays once

    static inline engine::Ref<TimerBattle> timer_battle;  // since the first tower was placed
    static int Seconds();                                 // of that timer
    static inline engine::Ref<ScreenZoom> screenZoom;
    // Lets the player pan and zoom again after a press on the HUD.
    static void Unlock_camera();

    // --- The end ---

    // Whichever of the two comes first counts; later calls do nothing.
    static void Clear();
    static void Defeat();
    static void Defeat_by(int enemy_id);  // who reached the life tower
    static void GiveUp();                 // asks first
    static void Process_giveup();
    // Takes the battle down at once. `type` is "giveup", or empty after a clear or a defeat, whose field
    // stays behind the result until that closes.
    static void End(std::string_view type);

    // --- The HUD ---

    static engine::Node& trHud_ingame();
    static engine::Node& trDeck();
    static engine::Node& trUpgrade();
    static engine::Node& trUpgradeInfo();
    static engine::Node& trCancelFloating();
    static engine::Node& trRecord();
    static engine::Node& trBtn_lifePoint();
    static engine::Node& trBtn_2xAd();
    static engine::Node& trBtns_timespeed();
    static engine::Text& t_wave();
    static engine::Text& t_wave_title();
    static engine::Text& t_waveLeftTime();
    static engine::Text& t_stage();
    static engine::Text& t_stage_title();
    static engine::Text& t_record();
    static engine::Text& t_myRecord();

    static void Show_msg(bool show);    // the label that asks for the first tower
    static void Explain_refusedDraw();  // on that label: a battle shows no toasts
    static void Show_deck();
    static void Show_upgradeBtns(Unit& unit);
    static void Show_upgradeBtns_lifeTower(Lifetower& lifetower);
    static void SetUI_enemyCount();
    static void SetUI_chosen();  // what the player may turn off in the settings
    static void SetUI_btns_x();
    static void SetUI_record(float record_sec);
    static void Set_speed(int speed);

    // What the two adverts give.
    static void Get_lifePoint();
    static void Set_2xAd();

    static void Press_focus_base();
    static void Press_grid();
    static void Press_setting();
    static void Press_stageInfo();
    static void Press_infoSkills();
    static void Press_2xAd();
    static void Press_speed();
    static void Press_ad_lifePoint();

private:
    static void Reset();
    static void Load_map();
    static void Show_background(bool show);
    static void Bind_buttons();
    static void SetUI_begin();

    static bool Finish(const char* clip);
    static engine::Task<> Process_clear();
    static engine::Task<> Process_defeat();
    static void Stand_still(bool isWon);
    static void Count();
    static void Close_windows();
    static void End_parts();
    static void Clear_field();

    static inline bool isStanding = false;  // from Begin to End
    static inline PerBattle<bool> isCounted = false;

public:
    // --- Nothing in the game calls these. ---
    static void Resume() { isPause = false; }
};

}  // namespace orvanthal
