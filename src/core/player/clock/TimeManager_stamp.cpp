#include "player/clock/TimeManager_stamp.h"

#include <algorithm>

#include "app/state/states.h"
#include "app/tool/tool.h"
#include "platform/base/Log.h"
#include "platform/tasks/Waits.h"
#include "player/clock/userData_ingame.h"
#include "player/store/userData.h"

namespace orvanthal {
namespace {

using std::chrono::floor;
using std::chrono::seconds;

// The pause that the resets take between reading a stamp and acting on it.
engine::Wait shortPause() { return engine::WaitRealSeconds(0.3f); }

// Nothing is ahead of a clock that was not set yet: that says the year 1.
bool isAheadBy(DateTime::duration atLeast, DateTime stamp) {
    const DateTime now = states::time->getNow();
    return now > DateTime{} && stamp > now + atLeast;
}

bool isFarAhead(const std::string& stamp) {
    return isAheadBy(std::chrono::days(1), tool::StrToDateTime(stamp));
}

std::chrono::year_month monthOf(DateTime moment) {
    const std::chrono::year_month_day date{floor<std::chrono::days>(moment)};
    return date.year() / date.month();
}

}  // namespace

void TimeManager_stamp::Check(std::string_view key, int offsetSeconds) {
    userData_ingame::SetDateTimeStamp(key, states::time->getNow() + seconds(offsetSeconds));
}

void TimeManager_stamp::Finish(std::string_view key) {
    if (key == "package_2") engine::Log::Error("||||||||||||||||||TIME STAMP. FINISH : " + std::string(key));
    userData::data_timeStamps.Erase(key);
    userData::Save_process();
}

bool TimeManager_stamp::isKey(std::string_view key) { return userData::data_timeStamps.Contains(key); }
DateTime TimeManager_stamp::GetStamp(std::string_view key) { return userData_ingame::GetDateTimeStamp(key); }

int TimeManager_stamp::leftSec(std::string_view key, int coolSeconds) {
    // Set by a clock that was wrong: it begins now, or more would be left than the whole time.
    if (isAheadBy(seconds(0), GetStamp(key))) Check(key);
    const auto left = GetStamp(key) + seconds(coolSeconds) - states::time->getNow();
    constexpr int64_t limit = 2'000'000'000;  // a stamp of long ago must not wrap round into the future
    return static_cast<int>(
        std::clamp<int64_t>(std::chrono::duration_cast<seconds>(left).count(), -limit, limit));
}

bool TimeManager_stamp::isFinish(std::string_view key, int coolSeconds) {
    return leftSec(key, coolSeconds) <= 0;
}

std::string TimeManager_stamp::strLeftTime(std::string_view key, int coolSeconds) {
    return tool::TimeString(leftSec(key, coolSeconds), "SEC");
}

bool TimeManager_stamp::IsCheckedToday(std::string_view key) {
    return !IsAhead(key) && GetStamp(key) >= states::time->getToday();
}

bool TimeManager_stamp::IsCheckedThisWeek(std::string_view key) {
    return IsAhead(key) || GetStamp(key) >= time::GetLastMonday(states::time->getToday());
}

bool TimeManager_stamp::IsAhead(std::string_view key) {
    const std::string* stamp = userData::data_timeStamps.Find(key);
    return stamp && isFarAhead(*stamp);
}

bool TimeManager_stamp::HasClockGoneBack() { return IsAhead(daily); }

bool TimeManager_stamp::IsClockRight() { return states::time->IsTold() || !HasClockGoneBack(); }

void TimeManager_stamp::BringBack() {
    const std::string now = tool::DateTimeToStr(states::time->getNow());
    for (auto& [key, stamp] : userData::data_timeStamps) {
        if (isFarAhead(stamp)) stamp = now;
    }
    userData::Save_process();
}

engine::Task<bool> TimeManager_stamp::IsCheckedToday_daily() {
    co_await shortPause();
    co_return IsCheckedToday(daily);
}

engine::Task<bool> TimeManager_stamp::IsCheckedThisWeek_weekly() {
    const bool isChecked = IsCheckedThisWeek(weekly);
    co_await shortPause();
    co_return isChecked;
}

engine::Task<bool> TimeManager_stamp::IsCheckedThisMonth_monthly() {
    const DateTime today = states::time->getToday();
    const bool isChecked = IsAhead(monthly) || monthOf(GetStamp(monthly)) >= monthOf(today);
    co_await shortPause();
    co_return isChecked;
}

engine::Task<> TimeManager_stamp::CheckToday_daily() {
    Check(daily);
    co_return;
}

engine::Task<> TimeManager_stamp::CheckThisWeek_weekly() {
    Check(weekly);
    co_return;
}

engine::Task<> TimeManager_stamp::CheckThisMonth_monthly() {
    Check(monthly);
    co_return;
}

}  // namespace orvanthal
