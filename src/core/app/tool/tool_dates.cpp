#include <algorithm>
#include <charconv>
#include <limits>
#include <optional>
#include <stdexcept>

#include "app/state/states.h"
#include "app/tool/Filled.h"
#include "app/tool/MonthNames.h"
#include "app/tool/tool.h"
#include "app/tool/v.h"
#include "data/json.h"
#include "platform/base/Log.h"
#include "platform/scene/Node.h"
#include "player/clock/Timeback.h"
#include "player/store/userData.h"

namespace orvanthal {
namespace {

using namespace std::chrono;

// A moment in the parts that people write.
struct Parts {
    explicit Parts(DateTime moment)
        : date(floor<days>(moment)), clock(floor<seconds>(moment - floor<days>(moment))) {}

    int Year() const { return static_cast<int>(date.year()); }
    int Month() const { return static_cast<int>(static_cast<unsigned>(date.month())); }
    int Day() const { return static_cast<int>(static_cast<unsigned>(date.day())); }
    int Hour() const { return static_cast<int>(clock.hours().count()); }
    int Minute() const { return static_cast<int>(clock.minutes().count()); }
    int Second() const { return static_cast<int>(clock.seconds().count()); }

    year_month_day date;
    hh_mm_ss<seconds> clock;
};

// How each language writes a date: {y} year, {m} month as a number, {M} its name, {d} day.
std::string_view datePattern(std::string_view language) {
    static const engine::OrderedMap<std::string_view> patterns{
        {"kr", "{y}년 {m}월 {d}일"}, {"jp", "{y}年{m}月{d}日"},   {"cn", "{y}年{m}月{d}日"},
        {"tw", "{y}年{m}月{d}日"},   {"de", "{d}. {M} {y}"},      {"fr", "{d} {M} {y}"},
        {"ru", "{d} {M} {y}"},       {"id", "{d} {M} {y}"},       {"es", "{d} de {M} de {y}"},
        {"vn", "{d} {M}, {y}"},      {"pt", "{d} de {M} de {y}"}, {"th", "{d} {M} {y}"}};
    const std::string_view* pattern = patterns.Find(language);
    return pattern ? *pattern : "{M} {d}, {y}";
}

std::string padded(int value, size_t digits) {
    std::string text = std::to_string(value);
    if (text.size() < digits) text.insert(0, digits - text.size(), '0');
    return text;
}

std::string localizedDate(const Parts& parts, std::string_view language) {
    const int year = language == "th" ? parts.Year() + 543 : parts.Year();  // the Buddhist era
    return Filled(std::string(datePattern(language)), {{"{y}", padded(year, 4)},
                                                       {"{m}", tool::StrN(parts.Month())},
                                                       {"{M}", MonthNames::Get(language, parts.Month())},
                                                       {"{d}", tool::StrN(parts.Day())}});
}

// The moment that a stamp of exactly 14 digits names.
std::optional<DateTime> parseStamp(std::string_view stamp) {
    if (stamp.size() != 14 || stamp.find_first_not_of("0123456789") != std::string_view::npos) return {};
    const auto part = [stamp](size_t from, size_t length) {
        int value = 0;
        std::from_chars(stamp.data() + from, stamp.data() + from + length, value);
        return value;
    };
    const year_month_day date{year{part(0, 4)}, month{static_cast<unsigned>(part(4, 2))},
                              day{static_cast<unsigned>(part(6, 2))}};
    const int hour = part(8, 2), minute = part(10, 2), second = part(12, 2);
    if (!date.ok() || part(0, 4) == 0 || hour > 23 || minute > 59 || second > 59) return {};
    return sys_days{date} + hours{hour} + minutes{minute} + seconds{second};
}

// A span that is too long for an int, such as the one since "never", must keep its sign.
int limited(double count) {
    using Limits = std::numeric_limits<int>;
    return static_cast<int>(std::clamp<double>(count, Limits::min(), Limits::max()));
}

template <class Unit>
int whole(DateTime::duration span) {
    return limited(static_cast<double>(duration_cast<Unit>(span).count()));
}

template <class Unit>
int passed(DateTime moment) {
    return whole<Unit>(states::time->getNow() - moment);
}

}  // namespace

std::string tool::DateTimeToStr(DateTime t) {
    const Parts parts(t);
    return padded(parts.Year(), 4) + padded(parts.Month(), 2) + padded(parts.Day(), 2) +
           padded(parts.Hour(), 2) + padded(parts.Minute(), 2) + padded(parts.Second(), 2);
}

std::string tool::DateTimeToStrTime(DateTime timeValue) { return DateTimeToStr(timeValue); }

DateTime tool::StrToDateTime(std::string_view strDateTime) {
    const auto moment = parseStamp(strDateTime);
    return moment ? *moment : states::time->getNow();
}

DateTime tool::StrTimeToDateTime(std::string_view timeValue) {
    if (const auto moment = parseStamp(timeValue)) return *moment;
    throw std::invalid_argument("\"" + std::string(timeValue) + "\" is no time stamp (yyyyMMddHHmmss)");
}

std::string tool::MakeLocalizedDateTime(DateTime dateTime) {
    const Parts parts(dateTime);
    const std::string language = userData::language();
    const char* separator = language == "id" ? "." : ":";
    const std::string text = localizedDate(parts, language) + " " + padded(parts.Hour(), 2) + separator +
                             padded(parts.Minute(), 2);
    engine::Log::Info("+++ localized date : " + text);
    return text;
}

std::string tool::MakeLocalizedDate(DateTime dateTime) {
    return localizedDate(Parts(dateTime), userData::language());
}

std::string tool::TimeString(int timeNum, std::string_view type) {
    const bool isMinutes = type == "MIN" || type == "min";
    const int minute = isMinutes ? 1 : 60;  // in units of the number
    const int hour = 60 * minute;
    const int day = 24 * hour;
    const auto both = [](TextId id, const char* larger, int count, const char* smaller, int rest) {
        return Filled(json::strUI(id), {{larger, StrN(count)}, {smaller, StrN(rest)}});
    };
    if (timeNum >= day) return both(text::daysAndHours, "{d}", timeNum / day, "{h}", timeNum % day / hour);
    if (timeNum >= hour)
        return both(text::hoursAndMinutes, "{h}", timeNum / hour, "{m}", timeNum % hour / minute);
    if (isMinutes) return Filled(json::strUI(text::minutes), {{"{m}", StrN(timeNum)}});
    if (timeNum >= minute)
        return both(text::minutesAndSeconds, "{m}", timeNum / minute, "{s}", timeNum % minute);
    return Filled(json::strUI(text::seconds), {{"{s}", StrN(timeNum)}});
}

int tool::LeftSec(DateTime startPoint, float coolSec) {
    const DateTime end = startPoint + seconds{static_cast<int64_t>(coolSec)};
    return whole<seconds>(end - states::time->getNow());
}

engine::Task<int> tool::PassedHours(DateTime moment) { co_return passed<hours>(moment); }
engine::Task<int> tool::PassedSeconds(DateTime moment) { co_return passed<seconds>(moment); }
engine::Task<int> tool::PassedMilliSeconds(DateTime moment) { co_return passed<milliseconds>(moment); }

engine::Task<int> tool::PassedTimes(DateTime moment, float periodSec) {
    const duration<float> sinceThen = states::time->getNow() - moment;
    co_return limited(sinceThen.count() / periodSec);
}

void tool::Timeback(float duration, bool isRealtime, std::function<void()> action) {
    v::trSystem().Add<orvanthal::Timeback>().Set(duration, isRealtime, std::move(action));
}

}  // namespace orvanthal
