#pragma once

#include <string>
#include <string_view>

namespace engine {

// The crash reporter. A report tells what happened, the latest log lines, the keys that the game has set, and
// whose game it was. Names, mail addresses and tokens have no place in it. The same error is reported once a
// run. Main thread only.
class CrashReports {
public:
    static void Log(std::string_view line);
    static void SetKey(const std::string& name, const std::string& value);
    static void SetUserId(const std::string& id);

    // Something went wrong that the game could live with.
    static void RecordNonFatal(const std::string& text);

    // From now on exceptions that nobody caught, and real crashes, are reported as fatal.
    static void ReportUncaught();
};

}  // namespace engine
