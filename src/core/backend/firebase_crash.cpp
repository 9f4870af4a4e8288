/*
 * Records a non-fatal report with the crash service, after the message has gone to its log and the
 * extras have become its keys.
 */
#include "backend/firebase_crash.h"

#include "platform/base/Errors.h"
#include "platform/crashes/CrashReports.h"

namespace orvanthal {

void firebase_crash::ReportNonFatal(const std::string& message, std::exception_ptr exception,
                                    const engine::OrderedMap<std::string>& extra) {
    if (!message.empty()) engine::CrashReports::Log(message);
    for (const auto& [name, value] : extra) engine::CrashReports::SetKey(name, value);
    const std::string cause = message.empty() ? "non-fatal" : message;
    // The exception's text wins over the message; with neither, the report reads "non-fatal".
    engine::CrashReports::RecordNonFatal(exception ? engine::Errors::Text(exception) : cause);
}

}  // namespace orvanthal
