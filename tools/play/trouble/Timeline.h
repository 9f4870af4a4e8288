#pragma once

#include <chrono>
#include <cstdint>
#include <functional>
#include <memory>
#include <string>
#include <vector>

#include "../Lives.h"
#include "Flow.h"
#include "Message.h"
#include "platform/time/WorldTime.h"

// One way in which things may go once a flow is prepared, life after life.
class Timeline {
public:
    Timeline(const Flow& flow, const Lives& prepared, uint32_t seed = 1);

    // The next life: the player comes into the lobby, and `play` is done in that life's process. Gives back
    // its text, which is empty when the game was killed; throws what went wrong.
    std::string Live(const std::function<std::string()>& play);
    // The same for the life in which the flow is played: the clock that it sets holds from then on.
    std::string LiveFlow(const std::function<std::string()>& play);
    // A life that is killed while the game starts, before that change to the world outside.
    void DieEarly(size_t event);
    // A life on another device, which opens the account, plays on and saves.
    void LiveElsewhere();
    // Throws unless what the player did there is still there. It is no part of the flow, and goes.
    static void TakeDeedElsewhere();

    // In the process of a life: it stands still until others have been lived, and goes on with a day, a week,
    // a month and new rounds to begin, of which the others know nothing.
    void SleepLong() const;
    // Lets the life that sleeps go on to its end.
    void Wake();

private:
    std::string Run(const std::vector<std::string>& start, const std::function<std::string()>& life);

    const Flow& flow;
    Lives lives;
    std::unique_ptr<Message> dream;  // of the life that sleeps
    uint32_t seed;
    std::chrono::minutes passed{0};  // since the first life
    engine::WorldTime::Point began;  // when this one did, before the script has set the clock
    bool isPlayed = false;
    bool isShared = false;  // another device has opened the account
};
