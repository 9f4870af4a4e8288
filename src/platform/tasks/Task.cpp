#include "platform/tasks/Task.h"

#include "platform/base/Errors.h"
#include "platform/tasks/Waits.h"

namespace engine {

void ReportUnawaited(std::exception_ptr error) noexcept {
    try {
        std::rethrow_exception(error);
    } catch (const OwnerGone&) {
        // The routine's component is gone: that is how such routines end.
    } catch (...) {
        Errors::Report("a task", std::current_exception());
    }
}

}  // namespace engine
