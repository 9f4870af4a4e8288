#include "battle/ScreensToBattle.h"

#include "account/settings/Setting.h"
#include "battle/Battle.h"
#include "battle/BattleHints.h"
#include "battle/cards/Battle_cardSelect.h"
#include "lobby/map/Lobby_map.h"
#include "player/store/userData.h"
#include "progress/results/Dialog_result.h"
#include "progress/tutorial/Tutorial.h"
#include "shop/adverts/ads.h"

namespace orvanthal {
namespace {

void payPoint() {
    Battle::Get_lifePoint();
    ads::CountWatched();
}

void payDoubleSpeed() {
    userData::Set_count_2xAd(userData::count_2xAd() + 1);
    Battle::Set_2xAd();
    ads::CountWatched();
}

void payRedraw() {
    Battle_cardSelect::Process_redraw("ad");
    ads::CountWatched();
}

}  // namespace

void ScreensToBattle::Connect() {
    Lobby_map::Start_battle = Battle::Begin;
    Dialog_result::Clear_field = [] { Battle::End(""); };
    Setting::GiveUp_battle = Battle::GiveUp;
    Setting::Redraw_battle = Battle::SetUI_chosen;

    Tutorial::IsAllowedByBattle = BattleHints::Allows;
    Tutorial::Look_at = BattleHints::Look_at;
    Tutorial::Unlock_camera = Battle::Unlock_camera;

    ads::rewards.Set("ingame_lifePoint", {payPoint, "towerpoint_ad", "battle"});
    ads::rewards.Set("speed2x", {payDoubleSpeed, "2x_ad", "battle"});
    ads::rewards.Set("card_redraw", {payRedraw, "battle_card", "battle"});
}

}  // namespace orvanthal
