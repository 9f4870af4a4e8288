#include "Flow.h"

#include <algorithm>
#include <stdexcept>

#include "../DeviceFiles.h"
#include "../Player.h"
#include "platform/time/WorldTime.h"

using engine::WorldTime;

namespace {

// An advert lies over the message, and is watched first.
bool readThatDeviceIsFull() {
    if (!DeviceFiles::isFull || !Player::FindShown("dialog_system") || Player::FindShown("advert"))
        return false;
    Player::Do({"tap", "dialog_system/layout/btns/btn_ok"});
    return true;
}

}  // namespace

Flow::Flow(const std::filesystem::path& file) : name(file.stem()), game(file) {
    for (size_t i = 0; i < game.Steps().size(); ++i) {
        if (game.Steps()[i].words[0] == "start") start = i;
        if (game.Steps()[i].words[0] == "flow") flow = i;
    }
    if (start == 0 || flow < start)
        throw std::runtime_error("a flow is prepared, and then has a \"start\" with a \"flow\" in it");
}

bool Flow::CanBeShared() const {
    return std::none_of(game.Steps().begin() + static_cast<std::ptrdiff_t>(start), game.Steps().end(),
                        [](const PlayStep& step) { return step.text.find("account") != std::string::npos; });
}

bool Flow::Link(Lives& lives) const {
    const auto link = [this] {
        SetClock({}, false);
        Player::Do({"lobby"});
        Player::Do({"link"});
        Player::Pass(secondsToUpload);
        return true;
    };
    return lives.Live(Start(), link).kind == Lives::Ending::Finished;
}

void Flow::SetClock(std::chrono::minutes later, bool isPlayed) const {
    for (size_t i = start + 1; i < (isPlayed ? game.Steps().size() : flow); ++i) {
        if (!IsClock(i)) continue;
        Do(i, i + 1);
        WorldTime::Set(WorldTime::Now() + later);
    }
}

void Flow::Enter() const {
    for (size_t i = start + 1; i < flow; ++i) {
        if (!IsClock(i)) Do(i, i + 1);
    }
}

void Flow::DoStep(const std::vector<std::string>& words) {
    readThatDeviceIsFull();
    try {
        Player::Do(words);
    } catch (const std::exception&) {
        if (!readThatDeviceIsFull()) throw;
        Player::Do(words);
    }
}

void Flow::Do(size_t first, size_t end) const {
    for (size_t i = first; i < end; ++i) {
        const PlayStep& step = game.Steps()[i];
        try {
            DoStep(step.words);
        } catch (const std::exception& problem) {
            throw std::runtime_error("line " + std::to_string(step.line) + " (" + step.text +
                                     "): " + problem.what());
        }
    }
}
