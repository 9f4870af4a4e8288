#include "app/state/Timespeed.h"

#include "app/sound/Sound.h"
#include "app/tool/v.h"
#include "platform/scene/Node.h"
#include "platform/time/Clock.h"
#include "player/clock/TimeScaler.h"

namespace orvanthal {
namespace {

float playersSpeed(std::string_view key) {
    if (key == "speed3x") return 3;
    if (key == "speed2x") return 2;
    return 1;
}

float scaleFor(std::string_view key, const std::string& selected) {
    if (key == "SPEED_PAUSE") return 0;
    if (key == "speedslow") return 0.1f;
    return playersSpeed(key == "speedrestore" ? selected : key);
}

}  // namespace

void Timespeed::Set_speed(std::string_view key) {
    if (key == "speed1x" || key == "speed2x" || key == "speed3x") selected_speed = key;
    if (key == "speed2x" || key == "speed3x") Sound::Playsfx("speed2x");
    const float now = engine::Clock::Scale();
    const float target = scaleFor(key, selected_speed);
    v::trSystem().GetOrAdd<TimeScaler>().Set(now, target, target > now ? 0.3f : 0.01f);
}

void Timespeed::start() { Set_speed("speed1x"); }

}  // namespace orvanthal
