#include "app/config/config_time.h"

#include "app/config/config_cooltime.h"
#include "app/config/configs.h"
#include "app/state/states.h"

namespace orvanthal {
namespace {

using namespace std::chrono;

int round(DateTime firstDay, int daysPerRound) {
    const auto sinceThen = floor<days>(states::time->getToday() - firstDay);
    return static_cast<int>(sinceThen.count()) / daysPerRound + 1;
}

int secondsUntil(DateTime moment) {
    return static_cast<int>(duration_cast<seconds>(moment - states::time->getNow()).count());
}

}  // namespace

engine::Task<int> config_time::Get_seasonpass_roundOfToday() {
    co_return round(configs::DATE_FIRST_START_SEASONPASS, config_cooltime::SEASONPASS_DURATION_DAYS);
}

engine::Task<int> config_time::Get_chainPackage_roundOfToday() {
    co_return round(configs::DATE_FIRST_START_CHAINPACKAGE, config_cooltime::CHAINPACKAGE_DURATION_DAYS);
}

engine::Task<int> config_time::Get_routineEvent_roundOfToday() {
    const year_month_day today{floor<days>(states::time->getNow())};
    if (today.year() < year{2025}) co_return 1;
    co_return static_cast<int>((static_cast<unsigned>(today.month()) - 1) / 3) + 1;
}

DateTime config_time::Get_seasonpass_nextStart() {
    const int rounds = round(configs::DATE_FIRST_START_SEASONPASS, config_cooltime::SEASONPASS_DURATION_DAYS);
    return configs::DATE_FIRST_START_SEASONPASS + days(rounds * config_cooltime::SEASONPASS_DURATION_DAYS);
}

int config_time::Get_seasonpass_leftSec() { return secondsUntil(Get_seasonpass_nextStart()); }

int config_time::Get_chainPackage_leftSec() {
    const int rounds =
        round(configs::DATE_FIRST_START_CHAINPACKAGE, config_cooltime::CHAINPACKAGE_DURATION_DAYS);
    return secondsUntil(configs::DATE_FIRST_START_CHAINPACKAGE +
                        days(rounds * config_cooltime::CHAINPACKAGE_DURATION_DAYS));
}

DateTime config_time::Get_routineEvent_nextStart() {
    const year_month_day today{floor<days>(states::time->getNow())};
    const unsigned quarter = (static_cast<unsigned>(today.month()) - 1) / 3;
    return sys_days((today.year() / month(quarter * 3 + 1) + months(3)) / 1);
}

int config_time::Get_routineEvent_leftSec() { return secondsUntil(Get_routineEvent_nextStart()); }

}  // namespace orvanthal
