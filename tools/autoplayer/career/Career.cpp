/*
 * Steps a simulated player through two visits a day until the normal stages run out. Each visit
 * sets the clock, lets the game notice a new day, spends its time on battles, shops if it is the
 * day's last, and tidies up. The time account, the defeats still owed and the turn of the
 * challenges carry over from visit to visit. Nearly all else lives in the game's own static state,
 * so Begin must have started the game before a day is played.
 */
#include "Career.h"

#include <stdlib.h>

#include <chrono>

#include "CareerPoint.h"
#include "Errand.h"
#include "Gifts.h"
#include "Pace.h"
#include "Shopping.h"
#include "Workshop.h"
#include "app/config/config_limit.h"
#include "app/state/Ingame.h"
#include "app/state/states.h"
#include "autoplayer/Outfit.h"
#include "data/battle/json_wave.h"
#include "lobby/map/Lobby_map.h"
#include "lobby/map/Lobby_map_special.h"
#include "platform/random/Random.h"
#include "platform/time/WorldTime.h"
#include "play/Player.h"
#include "player/store/userData.h"
#include "progress/quests/Quest.h"
#include "progress/results/Dialog_sweep.h"

using namespace orvanthal;

namespace {

// The device is in memory: weeks of saves would wait for the disk.
struct MemoryFolder {
    // mkdtemp writes the folder's real name into `name`, so `name` has to stay declared before
    // `path`: members are initialised in that order.
    MemoryFolder() : path(mkdtemp(name.data())) {}
    ~MemoryFolder() { std::filesystem::remove_all(path); }

    std::string name = "/dev/shm/orvanthal-career-XXXXXX";
    std::filesystem::path path;
};

// Long ago, so that nothing on a saved device lies in the future. A Monday.
constexpr auto firstDay = std::chrono::sys_days{std::chrono::year{2026} / 1 / 5};

void setTime(int day, int hour) {
    engine::WorldTime::Set(firstDay + std::chrono::days(day) + std::chrono::hours(hour));
    if (states::time) states::time->Sync_time();
}

// The game notices a new day by itself.
void waitForResets() {
    while (Ingame::lastCheckDate != states::time->getToday()) Errand::Settle();
}

// Stages count from 0, so the number of cleared ones is also the index of the next. Once all are
// cleared it equals the size of the table and is no valid row.
int nextStage() { return Lobby_map::CountCleared("tiny"); }
bool isFinished() { return nextStage() >= static_cast<int>(json_wave::data.At("tiny").size()); }

}  // namespace

void Career::Play(const std::filesystem::path& folder, unsigned seed) {
    const MemoryFolder device;
    Career career(folder);
    // The day goes up before the check, so the last point carries the day after the one on which
    // the last stage was won, and a stage number one past the last.
    for (career.Begin(device.path, seed); !isFinished(); ++career.day) career.PlayDay();
    career.Tidy();
    CareerPoint::Save(folder, nextStage(), career.day);
}

void Career::Begin(const std::filesystem::path& device, unsigned seed) {
    std::filesystem::create_directories(folder);
    // CareerPoint appends to this table, so lines of an earlier run would mix with the new ones.
    std::filesystem::remove(folder / "career.csv");
    Player::Start(device, "");
    setTime(0, Pace::visitHours.front());
    Player::Do({"veteran"});
    engine::Random::Seed(seed);
    userData::Set_reviewComplete();
    Quest::Check_nickname();
}

void Career::PlayDay() {
    for (const int hour : Pace::visitHours) {
        setTime(day, hour);
        waitForResets();
        Fight();
        // Comes before Tidy, which opens the boxes. The Tidy calls earlier in the day leave enough
        // gems for these purchases.
        if (hour == Pace::visitHours.back()) Shopping::BuyForToday();
        Tidy();
        Player::Do({"pass", "0.1"});  // fails on errors in the game's log
    }
}

void Career::Fight() {
    // Adds to what is left instead of replacing it, so a battle that overruns shortens the next
    // visit: with 100 seconds left, a win of 700 costs 730, and the next visit starts with 900 -
    // 630 = 270.
    secondsLeft += Pace::minutesAVisit * 60;
    FightChallenge();
    FightBoss();
    while (secondsLeft > 0 && !isFinished() && FightNextStage()) {
    }
    Sweep();
}

// Each step feeds the next: gifts may bring gems, gems buy boxes, boxes hold things to merge, and
// the decks are chosen from what the merging leaves. Dismantling and raising wait until the decks
// are settled.
void Career::Tidy() {
    Gifts::TakeAll();
    Shopping::SpendTheRest();
    Workshop::OpenBoxes();
    Workshop::MergeSpares();
    Outfit::Choose();
    Workshop::DismantleSpares();
    Workshop::RaiseAll();
}

// Another one with each visit.
void Career::FightChallenge() {
    constexpr int count = Lobby_map_special::pageCount;
    // At most one round through the pages. Those that are no challenge or are refused are passed
    // over, and `challenge` stays on the one fought, so the next visit goes on behind it.
    for (int tried = 0; tried < count; ++tried) {
        Lobby_map_special::selected_map_id = challenge = (challenge + 1) % count;
        Lobby_map::selected_map_type = Lobby_map_special::selected_map_type();
        if (!Lobby_map_special::IsChallenge() || !Lobby_map_special::Get_refusal().empty()) continue;
        Fight({Lobby_map::selected_map_type, Lobby_map_special::selected_stage_id()}, 0);
        return;
    }
}

// A chapter's boss comes when the chapter is done.
void Career::FightBoss() {
    const int next = Lobby_map::CountCleared("boss");
    const int level = userData::Get_player_levelId() + 1;
    // Whole-number division: with 9 stages cleared 9 / 10 is 0 and boss 0 has to wait; with 10 it
    // is 1 and boss 0 may be fought.
    if (level < config_limit::PLAYER_LEVEL_MIN_FOR_BOSS_STAGE || next >= nextStage() / 10) return;
    if (const PretendedBattle boss{"boss", next}; boss.CanBePaid()) Fight(boss, 1);
}

// False when the death stones are used up.
bool Career::FightNextStage() {
    const PretendedBattle battle{"tiny", nextStage()};
    if (!battle.CanBePaid()) return false;
    // Reached once the stage can be paid, and before its first defeat, so the saved device is one
    // that can begin this battle.
    if (savedStage != battle.stage) {
        if (battle.stage > 0) Tidy();  // who has never fought knows of nothing else
        CareerPoint::Save(folder, savedStage = battle.stage, day);
    }
    // Collects fractions of defeats: stage 30 adds 0.4, so with 0.7 carried over the sum is 1.1,
    // which makes one defeat now and leaves 0.1.
    lostFor += Pace::DefeatsAWin(battle.stage);
    const int defeats = static_cast<int>(lostFor);
    lostFor -= static_cast<float>(defeats);
    Fight(battle, defeats);
    return true;
}

// A stage of 300 seconds takes 240 for each defeat and 330 for the win. The time may fall below
// zero, as it isn't checked between the tries.
void Career::Fight(const PretendedBattle& battle, int defeats) {
    for (int lost = 0; lost < defeats; ++lost) {
        battle.Lose();
        secondsLeft -=
            Pace::secondsBeforeABattle + static_cast<int>(battle.Seconds() * Pace::shareOfALostBattle);
    }
    battle.Win();
    secondsLeft -= Pace::secondsBeforeABattle + battle.Seconds();
}

// All tickets of the day, as far as the death stones reach.
void Career::Sweep() {
    if (nextStage() < config_limit::SWEEP_STAGE_TINY) return;
    Lobby_map::selected_map_type = "tiny";
    Dialog_sweep::Show();
    // The dialog needs frames to build itself before its buttons can be pressed, and the chosen
    // count has to arrive before the sweep starts.
    Errand::Settle();
    Player::Do({"press", "dialog_sweep/layout/count/btn_max"});
    Errand::Settle();
    Player::Do({"press", "dialog_sweep/layout/btns/btn_sweep"});
    Errand::Settle();
    Dialog_sweep::Hide();
}
