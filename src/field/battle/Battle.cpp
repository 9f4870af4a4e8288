/*
 * Sets up a battle, from ending the one before to loading the map, HUD and systems. Begin fixes
 * the order: old state is cleared first, then the stage is stored, and Reset and Load_map read it
 * from there. Parts that may remain from an earlier battle are fetched or added, and then
 * initialised again where they need it.
 */
#include "battle/Battle.h"

#include "app/config/configs.h"
#include "app/sound/Sound.h"
#include "app/state/states.h"
#include "app/tool/tool.h"
#include "app/tool/v.h"
#include "backend/telemetry/anal.h"
#include "battle/Battle_skills.h"
#include "battle/Battle_towerPoint.h"
#include "battle/camera/ScreenZoom.h"
#include "battle/cards/Battle_cancelArea_sensor.h"
#include "battle/cards/Battle_deck.h"
#include "battle/fx/Rehearsal.h"
#include "battle/hud/Battle_hud_bossHp.h"
#include "battle/hud/Battle_hud_indicator.h"
#include "battle/hud/Battle_touch_sensor.h"
#include "battle/map/Map.h"
#include "battle/units/Units.h"
#include "data/battle/json_wave.h"
#include "enemies/Enemies.h"
#include "platform/ui/Image.h"

namespace orvanthal {

void Battle::Begin(const Stage& chosen) {
    // The empty type is the one used after a clear or a defeat, not the one for giving up.
    if (isStanding) End("");  // the last battle still waits for the server
    battleFields.Renew();     // its last shots may have counted something since
    Battle_skills::Set_skills();
    isStanding = true;
    ++number;
    // Must come before Reset and Load_map: map_name refers to stage.map, so they would otherwise
    // act on the previous stage.
    stage = chosen;
    Bind_buttons();
    Reset();
    Load_map();

    tool::ShowLayout(trHud_ingame(), "");
    Show_background(false);
    Battle_deck::Init();
    Units::Init();
    states::isIngamePlay = true;
    // GetOrAdd keeps a single node of each kind across battles, and Init prepares the enemies
    // afresh either way.
    v::trSystem().GetOrAdd<Enemies>().Init();
    v::trSystemBattle().GetOrAdd<Battle_cancelArea_sensor>();
    v::trSystemBattle().GetOrAdd<Battle_touch_sensor>();
    v::trSystemBattle().GetOrAdd<Battle_hud_indicator>();
    Battle_hud_bossHp::Init();
    SetUI_begin();
    Battle_towerPoint::Init();

    anal::Track_stage_start(stage);
    Sound::PlayBgm("normal");
    Press_focus_base();
    v::trSystemBattle().Add<Rehearsal>().Init(stage);
}

void Battle::Reset() {
    Set_speed(1);
    isFinish = isPause = false;
    // The map "boss" starts with the full 10 points, other maps with the default.
    tower_point = map_name == "boss" ? tower_point_max : configs::TP_DEFAULT;
}

// Numbered and challenge stages look up their map in the wave table, endless ones and "test" take
// map 0, and any other stage loads none here.
void Battle::Load_map() {
    const std::string table = stage.table();
    if (stage.isNumbered() || stage.isChallenge()) {
        Map::Init(table, json_wave::map_id(table, stage.id));
    } else if (stage.isEndless() || stage.map == "test") {
        Map::Init(table, 0);
    }
}

// The backdrop of all other screens would hide the world.
void Battle::Show_background(bool show) { v::trWindow().Get<engine::Image>("bg").SetEnabled(show); }

void Battle::Unlock_camera() {
    if (screenZoom) screenZoom->isLock = false;
}

}  // namespace orvanthal
