/*
 * Works out a battle's length and kills from its row in the wave table and reports them to the
 * game as if it had been fought. A win goes through the game's result dialog; a defeat books a
 * share of the kills, experience and the counters directly. Callers ask CanBePaid first, as Win
 * doesn't check.
 */
#include "PretendedBattle.h"

#include "Errand.h"
#include "Pace.h"
#include "app/state/states.h"
#include "data/battle/json_wave.h"
#include "lobby/Lobby_account.h"
#include "lobby/map/Lobby_map.h"
#include "player/store/userData.h"
#include "player/wallet/Resource.h"
#include "progress/quests/Quest.h"
#include "progress/results/Dialog_result.h"

using namespace orvanthal;

namespace {

// A defeat before it earns no experience.
constexpr int secondsThatEarn = 300;

// Challenges have no rows of their own here: any map but "boss" is looked up among the normal
// stages.
const WaveRow& wavesOf(const PretendedBattle& battle) {
    return json_wave::data.At(battle.map_type == "boss" ? "boss" : "tiny").At(battle.stage);
}

// In a battle kills are only counted: nothing is drawn or saved for each.
void countKills(int count) {
    states::isIngamePlay = true;
    for (int i = 0; i < count; ++i) Quest::Check_kill();
    states::isIngamePlay = false;
    userData::Set_count_battle(userData::count_battle() + 1);
}

}  // namespace

int PretendedBattle::Seconds() const {
    const WaveRow& waves = wavesOf(*this);
    return waves.wave_max * waves.wave_duration;
}

int PretendedBattle::Enemies() const {
    const WaveRow& waves = wavesOf(*this);
    // Multiplies before it halves, so little is lost to rounding: 10 waves of 5 to 8 enemies give
    // 10 * 13 / 2 = 65, not 60.
    return waves.wave_max * (waves.enemy_min + waves.enemy_max) / 2;
}

bool PretendedBattle::CanBePaid() const {
    // Stones that grew back since the last look are credited first; without this the balance would
    // lag behind the clock.
    Errand::Run(Resource::ChargeDeathstone_byTime());
    return Errand::Run(Resource::IsEnough("stone_death", Lobby_map::price_battle({map_type, stage})));
}

void PretendedBattle::Win() const {
    countKills(Enemies());
    Errand::Run(Dialog_result::Show({map_type, stage}, "clear", Seconds()));
    Errand::Settle();
}

void PretendedBattle::Lose() const {
    const int seconds = static_cast<int>(static_cast<float>(Seconds()) * Pace::shareOfALostBattle);
    countKills(static_cast<int>(static_cast<float>(Enemies()) * Pace::shareOfALostBattle));
    // One point for each full minute: 600 seconds shorten to 420 and earn 7. The limit applies to
    // the shortened time.
    if (seconds >= secondsThatEarn) Lobby_account::Increase_exp(seconds / 60);
    userData::Set_count_battle_fail(userData::count_battle_fail() + 1);
    Errand::Settle();
}
