#pragma once

#include <chrono>
#include <functional>
#include <string>

#include "app/tool/DateTime.h"
#include "platform/scene/Component.h"
#include "platform/tasks/Task.h"

namespace orvanthal {

// The game clock, the one source of "now": `states::time->getNow()`. It is set by a web server, so that
// turning the device's clock gains nothing, and runs on by itself from then on. The device's clock counts
// only until a server has answered. Days begin at 00:00 UTC, weeks on Monday. The clock also runs the regular
// checks of the server's rules.
class time : public engine::Component {
public:
    DateTime getNow() const;
    DateTime getToday() const;

    static DateTime GetLastMonday(DateTime reference);
    static DateTime GetFirstDayOfNextMonth(DateTime reference);
    static DateTime::duration GetTimeUntilNextMonth(DateTime reference);
    static DateTime::duration GetTimeUntilTomorrow(DateTime reference);
    static DateTime::duration GetTimeUntilNextMonday(DateTime reference);

    void Sync_time();
    engine::Task<DateTime> getUtcNowFromWeb();
    // Until the first synchronisation has ended. Before that, it is so early that no day's reset is due.
    engine::Task<> UntilTold() const;
    // Whether a server has answered in this run. If not, the device's clock counts, which may be weeks off.
    bool IsTold() const { return isTold; }
    // There is one to ask, and it hasn't: what ends something for good can wait for it.
    bool IsAnswerMissing() const { return !isTold && !url.empty(); }
    // Asks a few times more where that is still so.
    engine::Task<> InsistOnServer();
    // Runs a task every so many real seconds, for as long as the clock lives.
    void RunScheduledTask(std::function<void()> task, float intervalSeconds);

    void start() override;
    void update() override;

    // Any web server that tells the date. Empty: the device's own clock counts.
    static inline std::string url;

private:
    engine::Task<> RepeatTask(std::function<void()> task, float intervalSeconds);
    engine::Task<> AskServer();
    DateTime OwnTime() const;
    void SetTime(DateTime now);

    bool isTold = false;  // a server has said that it was toldTime when the machine had run for toldAt
    DateTime toldTime;
    std::chrono::duration<double> toldAt{};
    DateTime checkedTime = earliestDateTime;
    float offset = 0;  // seconds played since then
};

}  // namespace orvanthal
