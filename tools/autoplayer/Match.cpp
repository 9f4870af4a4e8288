/*
 * Sets up one battle, plays it to a verdict and notes how it went. Fight puts the player's deck
 * aside, lets the strategy choose another, and then gives it turns with up to a second of game
 * time between them, while the Judge watches each frame. The results are read before the judge and
 * the battle go, and the deck is put back at the end. The enemy tables and the random numbers are
 * shared by all battles, so Begin sets them anew each time.
 */
#include "Match.h"

#include <algorithm>

#include "Hands.h"
#include "Judge.h"
#include "Strategy.h"
#include "app/tool/v.h"
#include "battle/Battle.h"
#include "battle/units/Unit.h"
#include "battle/units/Units.h"
#include "data/battle/json_config.h"
#include "data/battle/json_enemy.h"
#include "data/battle/json_unit.h"
#include "items/generators/ItemManager_generator.h"
#include "lobby/map/Lobby_map.h"
#include "platform/loop/Loop.h"
#include "platform/random/Random.h"
#include "platform/time/Clock.h"
#include "player/store/userData.h"
#include "start/GameRun.h"

using namespace orvanthal;

namespace {

constexpr float longFrame = 0.1f;   // nobody looks: fewer frames, and as many steps of the game
constexpr int longestStage = 1800;  // seconds; whoever holds out longer is stuck
constexpr int longestEndless = 6 * 3600;

void passSecond() {
    const double end = engine::Clock::Now() + 1;
    // A draft that opens ends the wait at once, so that the strategy can answer it. The limit of
    // 40 frames ends it even when the game's clock stands still.
    for (int frames = 0; frames < 40 && engine::Clock::Now() < end && !Hands::IsDrafting(); ++frames)
        engine::Loop::Step(longFrame);
}

void setToughness(float factor) {
    // Copied on the first call only, so each factor applies to the plain values. Otherwise a
    // battle at 2 followed by one at 3 would be fought at 6.
    static const auto plain = json_config::data;
    json_config::data = Table<std::string, std::string>("config");
    for (const auto& [key, value] : plain) {
        const bool isMeant = key.starts_with("start_hp_weight");
        json_config::data.Add(key, isMeant ? std::to_string(std::stof(value) * factor) : value);
    }
}

// A deck of these, each as good as the middle one of the player's own, and without the items that help only
// some towers.
void lend(const std::vector<std::string>& towerKeys) {
    userData::Ids own = userData::towerUniqueIds_currentDeck();
    std::ranges::sort(own, {}, [](int id) { return userData::Get_gradeId("unit", id); });
    // The third of five by grade, and also the third of four. The deck must hold at least one
    // tower.
    const int model = own[own.size() / 2];
    for (size_t i = 0; i < towerKeys.size(); ++i) {
        const int slot = static_cast<int>(i);
        const Record tower = ItemManager_generator::get_unit_stats(json_unit::Get_id(towerKeys[i]),
                                                                   userData::Get_gradeId("unit", model));
        const int uniqueId = tower.Int("unique_id");
        userData::Add_myItem("unit", uniqueId, tower);
        userData::Set_levelId("unit", uniqueId, userData::Get_levelId("unit", model));
        userData::Set_towerUniqueId_toCurrentDeck(slot, uniqueId);
        // -1 leaves the slot empty.
        userData::Set_partUniqueId_currentDeck(slot, -1);
        userData::Set_artifactUniqueId_toCurrentDeck(slot, -1);
    }
}

}  // namespace

void Match::Begin() {
    // Makes the chosen stage the next one to play: for stage 4, 3 counts as the last one cleared.
    if (map == "tiny") userData::Set_cleared_stage_id(map, stage - 1);
    Lobby_map::selected_map_type = map;
    Lobby_map::Set_selected_stageId(stage);
    GameRun::AlignPhysics();
    // Seed 2 and stage 7 give 2007. Battles with the same seed and stage draw the same numbers,
    // and seeds don't run into each other below 1000 stages.
    engine::Random::Seed(seed * 1000 + static_cast<unsigned>(stage));  // no two stages alike
    // Before the battle begins, so that it starts with these hit points.
    setToughness(toughness);
    Lobby_map::Begin_battle();
    Battle::Set_speed(3);
}

void Match::Fight() {
    // Copies, since the strategy and lend write into the current deck.
    const userData::Ids usualDeck = userData::towerUniqueIds_currentDeck();
    const userData::Ids usualParts = userData::Get_partUniqueIds_currentDeck();
    const userData::Ids usualArtifacts = userData::Get_artifactUniqueIds_currentDeck();
    const auto strategy = Strategy::Make(player, seed);
    strategy->ChooseDeck(map, stage);
    // After the strategy's choice, which the lent towers replace slot by slot; their grade and
    // level come from the deck that it chose.
    if (!lent.empty()) lend(lent);
    for (const int uniqueId : userData::towerUniqueIds_currentDeck())
        deck.push_back(json_unit::tower_key(userData::Get_itemId("unit", uniqueId)));
    Begin();
    // Added only now, because the judge takes the tower points at its creation as the start from
    // which it counts earnings.
    Judge& judge = v::trSystem().Add<Judge>();
    strategy->Begin();
    const int longest = map == "infinite" ? longestEndless : longestStage;
    // Turns spent on drafts count as well, so a draft that keeps coming back also ends as "stuck".
    for (int actions = 0; judge.verdict == Judge::Verdict::Open && actions < longest; ++actions) {
        if (Hands::IsDrafting()) {
            strategy->TakeCards();
        } else {
            strategy->Act();
        }
        // No time passes while a draft is open; the next turn takes its cards.
        if (Hands::IsDrafting()) continue;
        passSecond();
        if (judge.verdict == Judge::Verdict::Open && judge.wave > 0) crowd.Look(judge.count);
    }
    outcome = judge.verdict == Judge::Verdict::Won    ? "won"
              : judge.verdict == Judge::Verdict::Lost ? "lost"
                                                      : "stuck";
    seconds = Battle::Seconds();
    wave = judge.wave;
    waves = Enemies::wave_id_max();
    closest = static_cast<int>(judge.closest);
    if (judge.killer >= 0) killer = json_enemy::Get_enemyKey(judge.killer);
    earned = judge.earned;
    for (const auto& [id, unit] : Units::units) ++built[unit->tower_key];
    // Goes before End runs more frames, in which it would go on marking the battle as finished.
    // Its results have to be read by now.
    judge.Destroy();
    End();
    userData::towerUniqueIds_currentDeck() = usualDeck;
    userData::Get_partUniqueIds_currentDeck() = usualParts;
    userData::Get_artifactUniqueIds_currentDeck() = usualArtifacts;
}

// As if the player had given up: nothing is paid, lost or counted.
void Match::End() {
    Battle::Process_giveup();
    // Gives the game a few frames to carry out the giving up before the next battle can start.
    for (int frames = 0; frames < 10; ++frames) engine::Loop::Step(longFrame);
}
