#include "app/state/Timespeed.h"

#include "app/sound/Sound.h"
#include "app/state/SpeedHold.h"
#include "platform/scene/Node.h"
#include "platform/time/Clock.h"
#include "player/clock/TimeScaler.h"

namespace orvanthal {

void Timespeed::Set_speed(std::string_view key) {
    if (key == "speed1x" || key == "speed2x" || key == "speed3x") selected_speed = key;
    if (key == "speed2x" || key == "speed3x") Sound::Playsfx("speed2x");
    const float now = engine::Clock::Scale();
    const float target = SpeedFor(key);
    GetNode().GetOrAdd<TimeScaler>().Set(now, target, target > now ? 0.3f : 0.01f);
}

float Timespeed::SpeedFor(std::string_view key) const {
    if (key == "SPEED_PAUSE") return 0;
    if (key == "speedslow") return slow;
    float speed = selected_speed == "speed3x" ? 3 : selected_speed == "speed2x" ? 2 : 1;
    for (const SpeedHold* hold : holds) speed = hold->Limit(speed);
    return speed;
}

void Timespeed::Add(const SpeedHold& hold) {
    std::erase(holds, &hold);  // it may change its strength
    holds.push_back(&hold);
    Set_speed("speedrestore");
}

void Timespeed::Remove(const SpeedHold& hold) {
    std::erase(holds, &hold);
    Set_speed("speedrestore");
}

void Timespeed::start() { Set_speed("speed1x"); }

}  // namespace orvanthal
