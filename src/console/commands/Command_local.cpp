/*
 * Carries out the console commands that work on the player of this device: wallet, time stamps,
 * offers, language, name and battle. The table at the end ties a command's name to the arguments
 * it takes, the place it belongs to and its handler. A handler gets the typed arguments and gives
 * back a task with the text of the answer, often by way of a shared helper such as give, runResets
 * or openOffer. Handlers that take an argument read a[0] without a look at the size, so they rely
 * on their table entry naming one.
 */
#include "console/commands/Command.h"

#include <chrono>

#include "account/login/Dialog_nickname.h"
#include "account/settings/Setting.h"
#include "account/settings/Setting_language.h"
#include "app/state/states.h"
#include "app/tool/tool.h"
#include "backend/documents/firebase_store_nickname.h"
#include "battle/Battle.h"
#include "battle/Battle_towerPoint.h"
#include "battle/cards/Battle_deck.h"
#include "battle/cards/Card.h"
#include "console/cheat.h"
#include "data/battle/json_buffcard.h"
#include "items/stats/ItemManager.h"
#include "lobby/Lobby.h"
#include "lobby/Lobby_account.h"
#include "lobby/map/Lobby_map.h"
#include "player/store/userData.h"
#include "player/wallet/Resource.h"
#include "progress/quests/CycleManager.h"
#include "shop/offers/Dialog_conditionShop.h"
#include "shop/store/iap.h"

namespace orvanthal {
namespace {

using Answer = engine::Task<std::string>;
using Arguments = Command::Arguments;

// For a command whose effect is to be seen.
void leaveConsole() {
    cheat::Hide();
    if (Setting::isShow()) Setting::Hide();
}

// ---- Wallet

Answer give(std::vector<std::string> keys, int amount) {
    // The keys come by value because this is a coroutine: a reference to the caller's temporary
    // list would dangle as soon as getGem and the like return.
    Resource::Amounts amounts;
    for (const std::string& key : keys) amounts.Set(key, amount);
    // All keys go into one call, so one answer decides for the whole list. On false the display
    // and the event are skipped.
    const bool isGiven = co_await Resource::IncreaseAll(amounts, "cheat");
    if (!isGiven) co_return tool::Set_red("FAILED : the wallet was not changed.");
    co_await Resource::SetUI_all();
    states::Raise_OnChangedResource();
    std::string held;
    // The answer shows what the wallet reports after the change, not the amount that was added.
    for (const std::string& key : keys) {
        const int now = co_await Resource::getValue(key);
        held += key + " : " + tool::StrN(now) + "\n";
    }
    co_return held;
}

Answer getGem(Arguments a) { return give({"gem"}, tool::ToInt(a[0])); }
Answer getDiamond(Arguments a) { return give({"diamond"}, tool::ToInt(a[0])); }
Answer getEnergyStone(Arguments a) { return give({"stone_energy"}, tool::ToInt(a[0])); }
Answer getDeathStone(Arguments a) { return give({"stone_death"}, tool::ToInt(a[0])); }
// The amount goes to each of the four kinds: with 5 the request is for 20 boxes in all.
Answer getBox(Arguments a) {
    return give({"box_unit", "box_part", "box_magicstone", "box_artifact"}, tool::ToInt(a[0]));
}

Answer fillUp(Arguments) {
    co_await Resource::Charge_full();
    const int stones = co_await Resource::getValue("stone_death");
    co_return "stone_death : " + tool::StrN(stones);
}

// The item is a wallet entry like the others, raised by 1. It has to be asked for before the
// permanent items are checked; if that fails, the check still runs and the answer is give's red
// text.
Answer adFree(Arguments) {
    const std::vector<std::string> keys{"removead"};
    const std::string held = co_await give(keys, 1);
    co_await iap::Check_purchase_permanentItems();
    co_return held;
}

// ---- Time

Answer runResets(std::string done) {
    // Callers change data_timeStamps first. The save then comes before the cycle check, and the
    // text passed in becomes the answer once both have run.
    userData::Save_process();
    co_await CycleManager::CheckAll();
    co_return done;
}

// The clock is the server's, so the player's past moves instead.
Answer nextDay(Arguments) {
    // A stamp of 10 May 08:00 becomes 9 May 08:00, and a second run makes it 8 May. The reference
    // in the loop matters, since the stamps are changed in place.
    for (auto& [key, stamp] : userData::data_timeStamps)
        stamp = tool::DateTimeToStr(tool::StrToDateTime(stamp) - std::chrono::days(1));
    return runResets("All that was done lies one more day back.");
}

Answer resetTimestamps(Arguments) {
    // The keys go as well as their times, whereas nextDay keeps every key and only shifts its
    // stamp.
    userData::data_timeStamps.Clear();
    return runResets("All time stamps are gone.");
}

Answer checkPlaytime(Arguments) { co_return "PLAYTIME : " + tool::StrN(userData::playtime()) + " s"; }

// ---- Offers

Answer openOffer(std::string type, std::string kind, int value) {
    // The console closes only once the offer has started, so a refusal can still be read there.
    const bool isOpened = Dialog_conditionShop::Start_package(type, kind, value);
    if (!isOpened) co_return tool::Set_red("That offer is not available.");
    leaveConsole();
    co_return "The offer is open.";
}

// The result is always above a count of 0 or more, even one that is a multiple already: with step
// 3, 7 gives 9 and 9 gives 12. The step must not be 0.
int nextMultiple(int count, int step) { return (count / step + 1) * step; }

Answer offerMini(Arguments) { return openOffer("stage_clear", "tiny", 10); }
Answer offerGeneral(Arguments) { return openOffer("stage_clear", "general", 10); }
Answer offerBoss(Arguments) { return openOffer("stage_clear", "boss", 2); }

Answer offerFail(Arguments) {
    // The counter is moved before the offer is asked for, from 4 to 6 for example, and it stays
    // moved if the offer is refused. As 6 goes on to 9, the command can be repeated.
    userData::Set_count_battle_fail(nextMultiple(userData::count_battle_fail(), 3));
    return openOffer("stage_fail", "tiny", 1);
}

Answer offerSlot(Arguments) {
    // Same scheme with a step of 15, on the counter of "fire" alone: 20 becomes 30.
    userData::Set_count_magicstone_slot_levelup(
        "fire", nextMultiple(userData::Get_count_magicstone_slot_levelup("fire"), 15));
    return openOffer("magicstone_slot_levelup", "fire", 1);
}

// ---- Screen, language and name

Answer showUI(Arguments) {
    cheat::SetUIShown(true);
    co_return "The UI shows.";
}

Answer hideUI(Arguments) {
    leaveConsole();
    cheat::SetUIShown(false);
    co_return "The UI is hidden.";
}

Answer askForLanguage(std::string code) {
    // Only the console is hidden here; unlike leaveConsole, this leaves an open settings window as
    // it is.
    cheat::Hide();
    Setting_language::Press_language(code);
    co_return "The game asks before it starts again.";
}

Answer setEnglish(Arguments) { return askForLanguage("en"); }
Answer setKorean(Arguments) { return askForLanguage("kr"); }

// It costs none of the player's changes of name.
Answer setNickname(Arguments a) {
    // The local test comes first, so a name that fails it costs no call to the server.
    if (Dialog_nickname::FaultOf(a[0]) != Dialog_nickname::Fault::None)
        co_return tool::Set_red("That name is not new, or not allowed.");
    const auto taken = co_await firebase_store_nickname::CheckNicknameExists(a[0]);
    // Only a clear AlreadyExists ends the command here. Any other answer, a failed lookup
    // included, goes on to Set, whose result then decides.
    if (taken.result == ServerResult::AlreadyExists) co_return tool::Set_red("That name is taken.");
    const ServerResult result = co_await firebase_store_nickname::Set(a[0]);
    if (result != ServerResult::Success) co_return tool::Set_red(std::string("FAILED : ") + NameOf(result));
    // Account window and lobby button are redrawn only after the server has taken the name.
    Lobby_account::SetUI();
    Lobby::SetUI_btnNickname();
    co_return "NICK : " + cheat::WithoutMarks(a[0]);
}

// ---- Battle

// The stats of the deck's towers with all their bonuses: in a battle as they are, else as one would begin.
Answer towerInfo(Arguments) {
    if (!states::isIngamePlay) ItemManager::Set_stats();
    std::string info;
    for (const auto& [uniqueId, stats] : ItemManager::unit_base_stats) {
        info += "<b>TOWER " + tool::StrN(stats.Int("id")) + "</b>\n";
        for (const auto& [name, value] : stats) {
            // get_if gives null for a value of another type, so only float stats are listed. The
            // id is read as a whole number for the heading.
            if (const float* amount = std::get_if<float>(&value))
                info += name + " : " + tool::Set_yellow(tool::StrF2(*amount)) + "\n";
        }
        info += "\n";
    }
    co_return info;
}

Answer stageClear(Arguments) {
    leaveConsole();
    Battle::Clear();
    co_return "Won.";
}

Answer stageFail(Arguments) {
    leaveConsole();
    Battle::Defeat();
    co_return "Lost.";
}

Answer towerPointMax(Arguments) {
    // The full maximum is added to whatever is there. The answer therefore prints the points read
    // back afterwards, not the amount added.
    Battle_towerPoint::Increase_towerPoint(Battle::tower_point_max);
    Battle_deck::RefreshUI();
    co_return "TOWER POINTS : " + tool::StrN(Battle::tower_point);
}

Answer skillCards(Arguments) {
    for (const int id : json_buffcard::data.Ids()) Battle_deck::AddCards({Card::Buff(id).Key()});
    co_return "One of each buff card is in the hand.";
}

Answer towerCards(Arguments) {
    for (const int uniqueId : userData::towerUniqueIds_currentDeck()) {
        // Negative entries of the deck get no card, while 0 counts as a tower.
        if (uniqueId >= 0) Battle_deck::AddCards({Card::Tower(uniqueId).Key()});
    }
    co_return "One card of each tower of the deck is in the hand.";
}

Answer invincible(Arguments) {
    // Each run flips the flag, so the same command turns it off again. It is separate from
    // isInvincible_enemy, and both can be on at once.
    cheat::isInvincible = !cheat::isInvincible;
    co_return cheat::isInvincible ? "On: enemies take 1000 times the damage." : "Off.";
}

Answer invincibleEnemy(Arguments) {
    cheat::isInvincible_enemy = !cheat::isInvincible_enemy;
    co_return cheat::isInvincible_enemy ? "On: enemies take next to no damage." : "Off.";
}

Answer testMap(Arguments) {
    leaveConsole();
    // Begin_battle takes no argument, so the map type has to be set before the call.
    Lobby_map::selected_map_type = "test";
    Lobby_map::Begin_battle();
    co_return "The test map has begun.";
}

}  // namespace

// Hands out a view of the table, not a copy. The table is static so that the view stays valid
// after the return. The bare {} entries have neither name nor handler, and whoever walks the table
// must allow for them.
std::span<const Command> localCommands() {
    using enum Command::Argument;
    using enum Command::Place;
    static const Command commands[] = {
        {},
        {"full", {}, Anywhere, fillUp},
        {"next day", {}, InLobby, nextDay},
        {"condition clear mini", {}, InLobby, offerMini},
        {"condition clear general", {}, InLobby, offerGeneral},
        {"condition clear boss", {}, InLobby, offerBoss},
        {"condition fail", {}, InLobby, offerFail},
        {"condition slot fire", {}, InLobby, offerSlot},
        {},
        {"show ui", {}, Anywhere, showUI},
        {"hide ui", {}, Anywhere, hideUI},
        {"get gem + N", {Count}, Anywhere, getGem},
        {"get diamond + N", {Count}, Anywhere, getDiamond},
        {"get energy stone + N", {Count}, Anywhere, getEnergyStone},
        {"get death stone + N", {Count}, Anywhere, getDeathStone},
        {"get box + N", {Count}, Anywhere, getBox},
        {},
        {"ad free", {}, Anywhere, adFree},
        {"reset timestamp", {}, InLobby, resetTimestamps},
        {"buff tower info", {}, Anywhere, towerInfo},
        {"check playtime", {}, Anywhere, checkPlaytime},
        {"set engligh", {}, InLobby, setEnglish},
        {"set korean", {}, InLobby, setKorean},
        {"set nickname + NICKNAME", {Word}, Anywhere, setNickname},
        {"stage clear", {}, InBattle, stageClear},
        {"stage fail", {}, InBattle, stageFail},
        {"towerpoint max", {}, InBattle, towerPointMax},
        {"skill cards", {}, InBattle, skillCards},
        {"cards", {}, InBattle, towerCards},
        {"invincible", {}, Anywhere, invincible},
        {"invincible enemy", {}, Anywhere, invincibleEnemy},
        {"test map", {}, InLobby, testMap},
    };
    return commands;
}

}  // namespace orvanthal
