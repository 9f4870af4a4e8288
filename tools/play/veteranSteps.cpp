// The steps that set the stage: a player who has come far, on a screen of some shape.

#include <map>

#include "Player.h"
#include "StepKind.h"
#include "app/state/states.h"
#include "app/windows/Toast.h"
#include "data/battle/json_unit.h"
#include "data/progress/json_tutorial.h"
#include "data/texts/json_notice.h"
#include "items/generators/ItemManager_generator.h"
#include "lobby/Lobby.h"
#include "lobby/Lobby_account.h"
#include "lobby/backdrop/Lobby_field.h"
#include "platform/drawing/Display.h"
#include "platform/random/Random.h"
#include "player/persistence/SaveBatch.h"
#include "player/persistence/prefs.h"
#include "player/persistence/userData_transfer.h"
#include "player/store/userData.h"
#include "player/wallet/Resource.h"
#include "progress/quests/Quest.h"

using namespace engine;
using namespace orvanthal;

namespace {

// The word is compared as it stands; another ratio leaves the size as it was.
void screen(const Words& w) {
    if (w[1] == "9:20") Display::SetSize(1080, 2400);
    if (w[1] == "9:16") Display::SetSize(1080, 1920);
    if (w[1] == "3:4") Display::SetSize(1536, 2048);
}

// The prologue opens half a second after the player's data has come.
void skipPrologue(const Words&) {
    Player::WaitUntil([] {
        Player::Expect(states::gameDataStatus() == GameDataStatus::Loaded, "the player's data does not come");
    });
    // Must wait for the data, as above, or loading could overwrite the mark. The save is started
    // but not waited for.
    userData::Set_isWatchedProlog();
    userData_transfer::SaveLocalForce("process").Detach();
}

// Goes from the agreement window of a new player to a quiet lobby, and each wait guards what
// follows it. The tutorials are marked as done once the lobby runs, and the notices as read, so
// that none of them gets in the way of a script. It calls another step by its name,
// "skip-prologue", which must stay in the table below.
void veteran(const Words&) {
    Player::Do({"tap", "dialog_agreement/layout/btns/btn_start"});
    Player::Do({"skip-prologue"});
    Player::WaitUntil([] { Player::Expect(states::isPlay, "the lobby does not begin"); });
    for (const auto& [topic, row] : json_tutorial::data) userData::Set_complete_tutorial(topic);
    userData::SetValue("isShow_nicknameChange", 1);
    userData::Set_isShow_adStamp(false);
    prefs::Set_data("checked_notice_id", "list_int", json_notice::ids);
    Player::Do({"gone", "title"});
    // The daily reset fills the wallet and finishes a quest: the story begins after that.
    Player::WaitUntil(
        [] { Player::Expect(userData::GetQuest_state_dailyMission() > 0, "the day does not begin"); });
    Toast::Hide();
    Random::Seed(1);  // whatever the shop has drawn for the day
}

// "did kill 3" calls the quest check for a kill three times, as if the deeds had been done one by
// one. An unknown deed throws from `at`, though only if the count is above zero.
void did(const Words& w) {
    static const std::map<std::string, void (*)()> deeds{{"kill", Quest::Check_kill},
                                                         {"win", Quest::Check_clearStage},
                                                         {"levelup", Quest::Check_towerUpgrade_level},
                                                         {"box", Quest::Check_openbox_unit}};
    const SaveBatch batch;
    for (int i = toWhole(w[2]); i > 0; --i) deeds.at(w[1])();
    Toast::Hide();
}

void hasCleared(const Words& w) {
    // The script gives a number of stages, the store holds the id of the last one: 10 stages
    // become id 9, and 0 becomes -1.
    userData::Set_cleared_stage_id(w[2], toWhole(w[3]) - 1);
    userData::Save_process();
    Lobby::SetUI_menuBtns();
}

void hasLevel(const Words& w) {
    // Ids lie one below the level that the script names: level 5 is stored as 4. The two calls
    // after it redraw what depends on the level.
    userData::Set_player_levelId(toWhole(w[2]) - 1);
    Lobby_account::SetUI();
    Lobby::SetUI_menuBtns();
}

void hasWallet(const Words& w) {
    // The write to the server has to be finished before the display is refreshed, or it might
    // still show the old amount.
    Player::Finish(Resource::PutAll_server({{w[2], toWhole(w[3])}}));
    Player::Finish(Resource::SetUI_all());
}

// Makes an item, stores it under its unique id and returns that id, by which slots and selections
// refer to it.
int addItem(const std::string& kind, int id, int grade) {
    using Make = ItemManager_generator;
    // The last branch takes whatever matches none of the names before, so a misspelt kind becomes
    // a magicstone.
    const Record item = kind == "tower"       ? Make::get_unit_stats(id, grade)
                        : kind == "lifetower" ? Make::get_lifetower_stats(id, grade)
                        : kind == "part"      ? Make::get_part_stats(id, grade)
                        : kind == "artifact"  ? Make::get_artifact_stats(id, grade)
                                              : Make::get_magicstone_stats(id, grade);
    // Scripts say "tower" where the store says "unit"; the other kinds have the same name in both.
    userData::Add_myItem(kind == "tower" ? "unit" : kind, item.Int("unique_id"), item);
    userData::Save_items();
    return item.Int("unique_id");
}

// In "has tower 7 2" the id is 7 and the grade 2; without the last word the grade is 0.
void hasItem(const Words& w) { addItem(w[1], toWhole(w[2]), w.size() > 3 ? toWhole(w[3]) : 0); }

void hasTowers(const Words& w) {
    const SaveBatch batch;
    for (const int id : json_unit::ids_unit) addItem("tower", id, toWhole(w[2]));
}

void hasMany(const Words& w) {
    // Spans the whole loop, in which addItem asks for a save after each item.
    const SaveBatch batch;
    for (int left = toWhole(w[2]); left > 0; --left) addItem(w[3], toWhole(w[4]), toWhole(w[5]));
    // The items alone don't open their window: the matching unlock is set too, before the menu
    // buttons are drawn anew.
    userData::SetValue(w[3] == "magicstone" ? "unlock_lifestone" : "unlock_deck", 1);
    Lobby::SetUI_menuBtns();
}

// Gives a new lifetower of grade 0 each time, even if the player has one of that id. The selection
// and the lobby's picture are set separately and must name the same unique id.
void hasEquipped(const Words& w) {
    const int uniqueId = addItem("lifetower", toWhole(w[2]), 0);
    userData::Set_selected_lifeTowerId(uniqueId);
    Lobby::lobby_field->Set_lifetower(uniqueId);
}

// The one that the player got last; a plain one is given where there is none.
int towerOfKind(int towerId) {
    // No break in the loop, so a later match replaces an earlier one; -1 stands for none found.
    int found = -1;
    for (const auto& [uniqueId, tower] : userData::data_myItems["unit"]) {
        if (tower.Int("id", -1) == towerId) found = uniqueId;
    }
    return found >= 0 ? found : addItem("tower", towerId, 0);
}

void hasDeck(const Words& w) {
    // The ids begin at the third word, so slot 0 takes w[2]. Adding 2 on the left avoids an
    // unsigned wrap when there are fewer words. With fewer than five ids, the remaining slots stay
    // as they are.
    for (size_t slot = 0; slot + 2 < w.size(); ++slot) {
        userData::Set_towerUniqueId_toCurrentDeck(static_cast<int>(slot), towerOfKind(toWhole(w[slot + 2])));
    }
    userData::Save_process();
}

}  // namespace

std::span<const StepKind> veteranSteps() {
    // Static, because the span that is returned only points to it. The functions pick their words
    // by position, counting from the step's own name as 0: KEY in "has wallet KEY AMOUNT" is w[2].
    // A pattern and its function have to be changed together.
    static constexpr StepKind kinds[] = {
        {"screen 9:20|9:16|3:4", screen},
        {"skip-prologue", skipPrologue},
        {"veteran", veteran},
        {"did kill|win|levelup|box COUNT", did},
        {"has cleared tiny|boss STAGES", hasCleared},
        {"has level LEVEL", hasLevel},
        {"has wallet KEY AMOUNT", hasWallet},
        {"has tower|lifetower|part|magicstone ID [GRADE]", hasItem},
        {"has towers GRADE", hasTowers},
        {"has many COUNT tower|part|artifact|magicstone ID GRADE", hasMany},
        {"has equipped ID", hasEquipped},
        {"has deck ID ID ID ID ID", hasDeck},
    };
    return kinds;
}
