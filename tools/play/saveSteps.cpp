// The steps about what a player gets and keeps, also where no window shows it.

#include "Belongings.h"
#include "DeviceFiles.h"
#include "Player.h"
#include "StepKind.h"
#include "app/state/states.h"
#include "app/tool/tool.h"
#include "backend/documents/firebase_store_log.h"
#include "data/reading/pieces.h"
#include "platform/files/Files.h"
#include "player/persistence/userData_dataConverter.h"
#include "player/persistence/userData_transfer.h"
#include "player/store/userData.h"
#include "progress/rewards/Rewards.h"

using namespace engine;
using namespace orvanthal;

namespace {

// The dialog that shows them is closed again, and asks for no nickname.
void giveTowers(int count) {
    userData::SetValue("isShow_nicknameChange", 1);
    const Reward_records towers = Rewards::Make_rewards({"unit_" + std::to_string(count)});
    Player::Expect(Player::Finish(Rewards::Get(towers, "box_open")), "nothing was given");
    Rewards::Press_close();
}

int ownedAmount(const std::string& what) {
    // GetValue would rename a stat whose key stands in capitals, and the game would miss it.
    if (const int* stat = userData::data_player_stats.Find(what)) return *stat;
    if (what != "tower" && what != "item") return userData::GetValue(what);
    size_t count = 0;
    for (const auto& [category, items] : userData::data_myItems) {
        if (what == "item" || category == "unit") count += items.size();
    }
    return static_cast<int>(count);
}

void loseHalfOf(const std::filesystem::path& file) {
    std::filesystem::resize_file(file, std::filesystem::file_size(file) / 2);
}

void earn(const Words& w) {
    const int amount = toWhole(w[2]);
    if (w[1] == "tower") {
        giveTowers(amount);
    } else {
        userData::SetValue(w[1], userData::GetValue(w[1]) + amount);
    }
}

void reward(const Words& w) { Rewards::Get(Rewards::Make_rewards(pieces(w[1], ',')), "shop").Detach(); }

void owns(const Words& w) {
    const int wanted = toWhole(w[2]);
    Player::WaitUntil([&] {
        const int amount = ownedAmount(w[1]);
        Player::Expect(amount == wanted, "the player owns " + std::to_string(amount));
    });
}

// By itself the game keeps a save only every ten minutes.
void history(const Words&) {
    states::time->Sync_time();
    userData::lastLogTime = states::time->getNow();
    for (const std::string& key : userData_transfer::saveKeys) {
        userData::logs[key].push_back(tool::DateTimeToStr(states::time->getNow()) +
                                      userData_dataConverter::Get_saveData_compressed(key));
    }
    Player::Finish(firebase_store_log::Upload());
    Player::Pass(2);
}

void damage(const Words& w) {
    if (w[1] == "process" || w[1] == "items") {
        loseHalfOf(userData_transfer::GetPath_saveFile(w[1]));
        loseHalfOf(userData_transfer::GetPath_saveFile_backup(w[1]));
    } else {
        loseHalfOf(Files::DataFolder() / w[1]);
    }
}

void lose(const Words& w) {
    Player::Expect(std::filesystem::remove(Files::DataFolder() / w[1]), "there is no such file");
}

void watch(const Words&) { Belongings::Watch(); }

// "gone": somebody deletes the game's data folder.
void device(const Words& w) {
    if (w[1] == "gone") std::filesystem::remove_all(Files::DataFolder());
    DeviceFiles::isFull = w[1] == "full";
}

}  // namespace

std::span<const StepKind> saveSteps() {
    static constexpr StepKind kinds[] = {
        {"earn WHAT AMOUNT", earn}, {"reward CODES", reward},    {"owns WHAT AMOUNT", owns},
        {"damage FILE", damage},    {"lose FILE", lose},         {"device full|empty|gone", device},
        {"history", history},       {"watch belongings", watch},
    };
    return kinds;
}
