#include "progress/quests/DayOnDevice.h"

#include <vector>

#include "account/login/Dialog_input.h"
#include "platform/preferences/Preferences.h"
#include "player/clock/TimeManager_stamp.h"
#include "player/store/userData.h"
#include "shop/Lobby_shop_tap.h"

namespace orvanthal {
namespace {

using engine::Preferences;

constexpr const char* notedDay = "day_on_device";
constexpr const char* consolations = "consolations_on_device";  // as they were when another player came
constexpr const char* playerOfDay = "player_of_day_on_device";

int begunDay() {
    const DateTime begun = TimeManager_stamp::GetStamp(TimeManager_stamp::daily);
    return static_cast<int>(std::chrono::floor<std::chrono::days>(begun).time_since_epoch().count());
}

void copy(const std::string& from, const std::string& to) {
    const auto value = Preferences::Get(from);
    value ? Preferences::Set(to, *value) : Preferences::Delete(to);
}

}  // namespace

bool DayOnDevice::IsPlayers() { return Preferences::GetWhole(notedDay) == begunDay(); }
void DayOnDevice::Note() { Preferences::Set(notedDay, begunDay()); }

// It is called again until the device has noted whose files are here. Only a game that was killed in the
// midst of it has to do it again: on a full device the player has played on since.
void DayOnDevice::PassOn(const std::string& former, const std::string& player) {
    if (Preferences::GetText(playerOfDay) == player) return;
    Preferences::Set(consolations, userData::countInfiniteFailRewardDaily());
    std::vector<std::string> names{notedDay, consolations, Dialog_input::wrongCodesKey,
                                   Dialog_input::allowanceKey};
    for (int grade = 1; grade <= 4; ++grade) names.push_back(Lobby_shop_tap::preferenceOf(grade));
    for (const std::string& name : names) {
        copy(name, name + "_" + former);
        copy(name + "_" + player, name);
    }
    userData::Set_countInfiniteFailRewardDaily(Preferences::GetWhole(consolations));
    userData::Save_system();
    Preferences::Set(playerOfDay, player);
}

}  // namespace orvanthal
