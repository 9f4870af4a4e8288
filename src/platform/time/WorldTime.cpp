#include "platform/time/WorldTime.h"

#include "platform/time/Clock.h"

namespace engine {
namespace {

bool followsFrames = false;
std::chrono::system_clock::duration shift{};

WorldTime::Point source() {
    if (!followsFrames) return std::chrono::system_clock::now();
    const std::chrono::duration<double> passed(Clock::RealNow());
    return WorldTime::Point(std::chrono::duration_cast<std::chrono::system_clock::duration>(passed));
}

}  // namespace

WorldTime::Point WorldTime::Now() { return source() + shift; }

void WorldTime::FollowFrames() {
    const Point now = Now();
    followsFrames = true;
    Set(now);
}

void WorldTime::Set(Point now) { shift = now - source(); }

}  // namespace engine
