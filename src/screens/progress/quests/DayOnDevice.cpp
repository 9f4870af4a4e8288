#include "progress/quests/DayOnDevice.h"

#include "platform/preferences/Preferences.h"
#include "player/clock/TimeManager_stamp.h"
#include "player/store/userData.h"
#include "shop/Lobby_shop_tap.h"

namespace orvanthal {
namespace {

using engine::Preferences;

constexpr const char* notedDay = "day_on_device";
constexpr const char* consolations = "consolations_on_device";  // only while they wait

int begunDay() {
    const DateTime begun = TimeManager_stamp::GetStamp(TimeManager_stamp::daily);
    return static_cast<int>(std::chrono::floor<std::chrono::days>(begun).time_since_epoch().count());
}

void move(const std::string& from, const std::string& to) {
    if (const auto value = Preferences::Get(from)) Preferences::Set(to, *value);
    Preferences::Delete(from);
}

}  // namespace

bool DayOnDevice::IsPlayers() { return Preferences::GetWhole(notedDay) == begunDay(); }
void DayOnDevice::Note() { Preferences::Set(notedDay, begunDay()); }

void DayOnDevice::PassOn(const std::string& former, const std::string& player) {
    Preferences::Set(consolations, userData::countInfiniteFailRewardDaily());
    std::vector<std::string> names{notedDay, consolations};
    for (int grade = 1; grade <= 4; ++grade) names.push_back(Lobby_shop_tap::preferenceOf(grade));
    for (const std::string& name : names) {
        move(name, name + "_" + former);
        move(name + "_" + player, name);
    }
    userData::Set_countInfiniteFailRewardDaily(Preferences::GetWhole(consolations));
    userData::Save_system();
}

}  // namespace orvanthal
