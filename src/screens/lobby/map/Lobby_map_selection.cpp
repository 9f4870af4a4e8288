/*
 * Holds the choice of stage and tells how far the player may go. Stage ids begin at 0 and the
 * store keeps the highest cleared id, -1 for none, so that id plus one is both the number cleared
 * and the first uncleared stage. Normal and boss stages each remember their own choice; special
 * maps leave theirs to Lobby_map_special.
 */
#include "app/config/config_limit.h"
#include "app/config/configs.h"
#include "data/battle/json_wave.h"
#include "lobby/map/Lobby_map.h"
#include "lobby/map/Lobby_map_special.h"
#include "player/store/userData.h"

namespace orvanthal {

int Lobby_map::selected_stageId() {
    if (IsSpecial()) return Lobby_map_special::IsChallenge() ? Lobby_map_special::selected_stage_id() : 0;
    const int chosen = selected_map_type == "tiny" ? selected_stage_id_tiny : selected_stage_id_boss;
    // While nothing is chosen the stage follows the player's progress: a highest cleared id of 4
    // gives stage 5.
    return chosen < 0 ? CountCleared(selected_map_type) : chosen;
}

void Lobby_map::Set_selected_stage(const Stage& stage) {
    // A stage of a special map matches neither line and changes nothing.
    if (stage.map == "tiny") selected_stage_id_tiny = stage.id;
    if (stage.map == "boss") selected_stage_id_boss = stage.id;
}

int Lobby_map::last_stageId() { return IsSpecial() ? 0 : userData::Get_cleared_stage_id(selected_map_type); }

int Lobby_map::price_battle(const Stage& stage) {
    return !stage.isNumbered() ? 0 : stage.map == "boss" ? 20 : 10;
}

int Lobby_map::CountCleared(std::string_view map_type) {
    return userData::Get_cleared_stage_id(map_type) + 1;
}

int Lobby_map::PlayerLevel() { return userData::Get_player_levelId() + 1; }

StageContentsStatus Lobby_map::IsStageAvailable(std::string_view map_type, int stageId) {
    using enum StageContentsStatus;
    const bool isBoss = map_type == "boss";
    if (!Stage::isNumbered(map_type)) return Available;
    if (isBoss && PlayerLevel() < config_limit::PLAYER_LEVEL_MIN_FOR_BOSS_STAGE) return LimitedPlayerLevel;
    // Comparing with the size works while the ids run from 0 without gaps: 50 rows end at id 49.
    if (stageId >= static_cast<int>(json_wave::data.At(map_type).size())) return Preparing;
    if (stageId > (isBoss ? configs::STAGE_ID_BOSS_MAX : configs::STAGE_ID_TINY_MAX)) return Limited;
    // One stage beyond the first uncleared one still counts as available: with 5 cleared, 6 passes
    // and 7 doesn't.
    return stageId > CountCleared(map_type) + 1 ? Limited : Available;
}

bool Lobby_map::IsSelectedCleared() { return !IsSpecial() && selected_stageId() <= last_stageId(); }

// Who has cleared the last stage stands before one that the table doesn't have.
bool Lobby_map::HasSelectedRow() {
    // Special maps skip the lookup and count as having a row.
    return IsSpecial() || json_wave::data.At(selected_map_type).Contains(selected_stageId());
}

// Whether the stage is there to be played; the player's level is another matter.
bool Lobby_map::IsSelectedOpen() {
    const StageContentsStatus status = IsStageAvailable(selected_map_type, selected_stageId());
    return status != StageContentsStatus::Limited && status != StageContentsStatus::Preparing;
}

void Lobby_map::Set_stage_id() {
    if (IsSpecial()) {
        Lobby_map_special::MakeNew_selected_stage_id();
    } else {
        Set_selected_stageId(CountCleared(selected_map_type));
    }
}

void Lobby_map::Set_stagePrevious() {
    if (IsSpecial()) {
        Lobby_map_special::Set_stagePrevious();
    } else if (selected_stageId() > 0) {
        Set_selected_stageId(selected_stageId() - 1);
    }
    SetUI_stageMap();
    SetUI_btns();
}

void Lobby_map::Set_stageNext() {
    if (IsSpecial()) {
        Lobby_map_special::Set_stageNext();
    } else if (IsSelectedCleared()) {
        Set_selected_stageId(selected_stageId() + 1);
    }
    SetUI_stageMap();
    SetUI_btns();
}

}  // namespace orvanthal
