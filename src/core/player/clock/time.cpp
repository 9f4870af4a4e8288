#include "player/clock/time.h"

#include <algorithm>
#include <array>
#include <locale>
#include <optional>
#include <sstream>

#include "app/config/config_cooltime.h"
#include "app/state/states.h"
#include "app/tool/tool.h"
#include "backend/System_checker.h"
#include "platform/base/Errors.h"
#include "platform/http/Http.h"
#include "platform/time/Clock.h"
#include "platform/time/WorldTime.h"

namespace orvanthal {
namespace {

using std::chrono::days;
using std::chrono::floor;
using std::chrono::sys_days;

constexpr int patienceSeconds = 3;  // the start waits for the first answer
constexpr int triesAtServer = 3;

DateTime deviceTime() { return floor<DateTime::duration>(engine::WorldTime::Now()); }

// The date that a web server sends with each answer: "Tue, 06 Jan 2026 08:49:37 GMT".
std::optional<DateTime> parseHttpDate(const std::string& text) {
    constexpr std::array months{"Jan", "Feb", "Mar", "Apr", "May", "Jun",
                                "Jul", "Aug", "Sep", "Oct", "Nov", "Dec"};
    std::istringstream in(text);
    in.imbue(std::locale::classic());
    std::string weekday, monthName, zone;
    unsigned day = 0;
    int year = 0, hour = 0, minute = 0, second = 0;
    char colon1 = 0, colon2 = 0;
    in >> weekday >> day >> monthName >> year >> hour >> colon1 >> minute >> colon2 >> second >> zone;
    const auto month = std::find(months.begin(), months.end(), monthName);
    if (!in || month == months.end() || colon1 != ':' || colon2 != ':' || zone != "GMT") return {};
    const std::chrono::year_month_day date{
        std::chrono::year(year), std::chrono::month(static_cast<unsigned>(month - months.begin()) + 1),
        std::chrono::day(day)};
    if (!date.ok() || hour > 23 || minute > 59 || second > 60) return {};
    return sys_days(date) + std::chrono::hours(hour) + std::chrono::minutes(minute) +
           std::chrono::seconds(second);
}

}  // namespace

DateTime time::getNow() const {
    return checkedTime + std::chrono::milliseconds(static_cast<int64_t>(double{offset} * 1000));
}

DateTime time::getToday() const { return floor<days>(getNow()); }

DateTime time::GetLastMonday(DateTime reference) {
    const sys_days day = floor<days>(reference);
    return day - (std::chrono::weekday(day) - std::chrono::Monday);
}

DateTime time::GetFirstDayOfNextMonth(DateTime reference) {
    const std::chrono::year_month_day date{floor<days>(reference)};
    return sys_days((date.year() / date.month() + std::chrono::months(1)) / 1);
}

DateTime::duration time::GetTimeUntilNextMonth(DateTime reference) {
    return GetFirstDayOfNextMonth(reference) - reference;
}

DateTime::duration time::GetTimeUntilTomorrow(DateTime reference) {
    return floor<days>(reference) + days(1) - reference;
}

DateTime::duration time::GetTimeUntilNextMonday(DateTime reference) {
    return GetLastMonday(reference) + days(7) - reference;
}

void time::start() {
    Sync_time();
    RunScheduledTask([] { System_checker::Check_notice().Detach(); }, config_cooltime::notice);
    RunScheduledTask([] { System_checker::Check_breaktime().Detach(); }, config_cooltime::breaktime);
    RunScheduledTask([] { System_checker::Check_userkick().Detach(); }, config_cooltime::userkick);
    RunScheduledTask(System_checker::Check_internet, 1);
    RunScheduledTask(System_checker::Check_conditionShop, 1);
    RunScheduledTask([this] { Sync_time(); }, 300);
    const auto askAgain = [this] {
        if (IsAnswerMissing()) Sync_time();
    };
    RunScheduledTask(askAgain, 30);
}

void time::update() {
    if (states::isPlay) offset += engine::Clock::RealDelta();
}

void time::Sync_time() { getUtcNowFromWeb().Detach(); }

engine::Task<DateTime> time::getUtcNowFromWeb() {
    const engine::Ref<time> self(this);
    const engine::Task<> answer = AskServer();  // a late one counts, too, but nobody waits for it
    const double end = engine::Clock::RealNow() + patienceSeconds;
    while (!answer.IsDone() && engine::Clock::RealNow() < end) co_await engine::NextFrame();
    if (!self) co_return deviceTime();
    if (IsAnswerMissing()) tool::tshow("TIME. FAIL. DEVICE TIME : " + tool::DateTimeToStr(deviceTime()));
    SetTime(OwnTime());
    co_return checkedTime;
}

engine::Task<> time::AskServer() {
    if (url.empty()) co_return;
    const engine::Ref<time> self(this);
    engine::HttpRequest request = engine::Http::Get(url);
    const engine::HttpResponse response = co_await request;
    const std::optional<DateTime> told = parseHttpDate(response.Header("date"));
    if (!self || !response.IsSuccess() || !told) co_return;
    isTold = true;
    toldTime = *told;
    toldAt = engine::WorldTime::SinceBoot();
    SetTime(toldTime);
}

DateTime time::OwnTime() const {
    if (!isTold) return deviceTime();
    return toldTime + floor<std::chrono::seconds>(engine::WorldTime::SinceBoot() - toldAt);
}

engine::Task<> time::InsistOnServer() {
    const engine::Ref<time> self(this);
    for (int tries = 0; tries < triesAtServer && self && IsAnswerMissing(); ++tries) {
        co_await getUtcNowFromWeb();
        if (self && IsAnswerMissing()) co_await engine::WaitRealSeconds(1);
    }
}

engine::Task<> time::UntilTold() const {
    while (checkedTime == earliestDateTime) co_await engine::NextFrame();
}

void time::SetTime(DateTime now) {
    checkedTime = now;
    offset = 0;
}

void time::RunScheduledTask(std::function<void()> task, float intervalSeconds) {
    RepeatTask(std::move(task), intervalSeconds).Detach();
}

engine::Task<> time::RepeatTask(std::function<void()> task, float intervalSeconds) {
    while (true) {
        co_await WaitRealSeconds(intervalSeconds);
        engine::Errors::Guard([] { return "a regular task of the clock"; }, task);
    }
}

}  // namespace orvanthal
