#include "platform/time/WorldTime.h"

#include <ctime>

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

std::chrono::duration<double> WorldTime::SinceBoot() {
    if (followsFrames) return std::chrono::duration<double>(Clock::RealNow());
    timespec passed{};
    clock_gettime(CLOCK_BOOTTIME, &passed);
    return std::chrono::seconds(passed.tv_sec) + std::chrono::nanoseconds(passed.tv_nsec);
}

void WorldTime::FollowFrames() {
    const Point now = Now();
    followsFrames = true;
    Set(now);
}

void WorldTime::Set(Point now) { shift = now - source(); }

}  // namespace engine
