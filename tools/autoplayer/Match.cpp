#include "Match.h"

#include "Hands.h"
#include "Judge.h"
#include "Strategy.h"
#include "app/tool/v.h"
#include "battle/Battle.h"
#include "battle/hud/TimerBattle.h"
#include "battle/units/Unit.h"
#include "battle/units/Units.h"
#include "data/battle/json_config.h"
#include "data/battle/json_enemy.h"
#include "data/battle/json_unit.h"
#include "lobby/map/Lobby_map.h"
#include "platform/loop/Loop.h"
#include "platform/random/Random.h"
#include "platform/time/Clock.h"
#include "player/store/userData.h"

using namespace orvanthal;

namespace {

constexpr float longFrame = 0.1f;   // nobody looks: fewer frames, and as many steps of the game
constexpr int longestStage = 1800;  // seconds; whoever holds out longer is stuck
constexpr int longestEndless = 6 * 3600;

void passSecond() {
    const double end = engine::Clock::Now() + 1;
    for (int frames = 0; frames < 40 && engine::Clock::Now() < end && !Hands::IsDrafting(); ++frames)
        engine::Loop::Step(longFrame);
}

void setToughness(float factor) {
    static const auto plain = json_config::data;
    json_config::data = Table<std::string, std::string>("config");
    for (const auto& [key, value] : plain) {
        const bool isMeant = key.starts_with("start_hp_weight");
        json_config::data.Add(key, isMeant ? std::to_string(std::stof(value) * factor) : value);
    }
}

int secondsOf(const engine::Ref<TimerBattle>& timer) { return timer ? static_cast<int>(timer->timer) : 0; }

}  // namespace

void Match::Begin() {
    if (map == "tiny") userData::Set_cleared_stage_id(map, stage - 1);
    Lobby_map::selected_map_type = map;
    Lobby_map::Set_selected_stageId(stage);
    engine::Random::Seed(seed * 1000 + static_cast<unsigned>(stage));  // no two stages alike
    setToughness(toughness);
    Lobby_map::Begin_battle();
    Battle::Set_speed(3);
}

void Match::Fight() {
    const userData::Ids usualDeck = userData::towerUniqueIds_currentDeck();
    const auto strategy = Strategy::Make(player, seed);
    strategy->ChooseDeck(map, stage);
    for (const int uniqueId : userData::towerUniqueIds_currentDeck())
        deck.push_back(json_unit::tower_key(userData::Get_itemId("unit", uniqueId)));
    Begin();
    Judge& judge = v::trSystem().Add<Judge>();
    strategy->Begin();
    const int longest = map == "infinite" ? longestEndless : longestStage;
    for (int actions = 0; judge.verdict == Judge::Verdict::Open && actions < longest; ++actions) {
        if (Hands::IsDrafting()) {
            strategy->TakeCards();
        } else {
            strategy->Act();
        }
        if (!Hands::IsDrafting()) passSecond();
    }
    outcome = judge.verdict == Judge::Verdict::Won    ? "won"
              : judge.verdict == Judge::Verdict::Lost ? "lost"
                                                      : "stuck";
    seconds = secondsOf(Battle::timer_battle);
    wave = judge.wave;
    waves = Enemies::wave_id_max();
    closest = static_cast<int>(judge.closest);
    if (judge.killer >= 0) killer = json_enemy::Get_enemyKey(judge.killer);
    for (const auto& [id, unit] : Units::units) ++built[unit->tower_key];
    judge.Destroy();
    End();
    userData::towerUniqueIds_currentDeck() = usualDeck;
}

// As if the player had given up: nothing is paid, lost or counted.
void Match::End() {
    Battle::isFinish = false;
    Battle::Process_giveup();
    for (int frames = 0; frames < 10; ++frames) engine::Loop::Step(longFrame);
}
