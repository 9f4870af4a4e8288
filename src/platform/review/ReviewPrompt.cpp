#include "platform/review/ReviewPrompt.h"

#include "platform/files/Files.h"
#include "platform/hosted/Hosted.h"
#include "platform/hosted/ServiceLine.h"
#include "platform/hosted/ServicePage.h"
#include "platform/random/SecureRandom.h"
#include "platform/tasks/WorkQueue.h"

namespace engine {

Task<std::optional<ReviewTicket>> ReviewPrompt::Request() {
    const auto line = co_await ServiceLine::Reach("review");
    if (line != ServiceLine::Result::Reached) co_return std::nullopt;
    co_return ReviewTicket{SecureRandom::HexDigits(16)};
}

Task<> ReviewPrompt::Launch(ReviewTicket ticket) {
    std::string button;
    {
        ServicePage page("services/review");
        button = co_await page.Press();
    }
    // The stars are the buttons "1" to "5".
    if (button.size() != 1) co_return;
    const auto keep = [line = ticket.id + " " + button + "\n", file = Hosted::DataFolder() / "review"] {
        Files::Write(file, line);
    };
    co_await WorkQueue::Shared().Run(keep);
}

}  // namespace engine
