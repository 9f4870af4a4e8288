#include "player/clock/userData_ingame.h"

#include "app/state/states.h"
#include "app/tool/tool.h"
#include "platform/time/WorldTime.h"
#include "player/store/userData.h"

namespace orvanthal {
namespace {

using std::chrono::hours;

constexpr DateTime firstPossible = std::chrono::sys_days{std::chrono::year{2000} / 1 / 1};

// Now, also before the clock was set for the first time.
DateTime reference() {
    const DateTime now = states::time->getNow();
    return now > firstPossible ? now : std::chrono::floor<DateTime::duration>(engine::WorldTime::Now());
}

bool isSwitchedOn(const char* key) { return userData::GetValue(key) != 0; }

}  // namespace

DateTime userData_ingame::GetDateTimeStamp(std::string_view key) {
    const DateTime now = reference();
    if (const std::string* text = userData::data_timeStamps.Find(key)) {
        const DateTime stamp = tool::StrToDateTime(*text);
        // Beyond a year ahead the clock that wrote it was wrong; the year 1 is a clock that was not set.
        const bool isPossible = stamp <= now + std::chrono::years(1) && stamp >= earliestDateTime + hours(1);
        if (isPossible) return stamp;
    }
    const DateTime longAgo = now - hours(100);
    SetDateTimeStamp(key, longAgo);
    return longAgo;
}

void userData_ingame::SetDateTimeStamp(std::string_view key, DateTime moment) {
    userData::data_timeStamps.Set(key, tool::DateTimeToStr(moment));
    userData::Save_process();
}

bool userData_ingame::isSelectionMulti() { return isSwitchedOn("is_selection_multi"); }
void userData_ingame::Set_isSelectionMulti(bool isOn) {
    userData::SetValue("is_selection_multi", isOn ? 1 : 0);
}
bool userData_ingame::isMoveShortTouch() { return isSwitchedOn("is_move_short_touch"); }
void userData_ingame::Set_isMoveShortTouch(bool isOn) {
    userData::SetValue("is_move_short_touch", isOn ? 1 : 0);
}

}  // namespace orvanthal
