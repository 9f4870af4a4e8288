#include "MemoryWatch.h"

#include <sys/resource.h>

#include <string>

#include "Player.h"

namespace {

#ifdef __SANITIZE_ADDRESS__
constexpr long mostMegabytes = 3000;  // it keeps for a while what was freed, and can't be limited
#else
constexpr long mostMegabytes = 1000;
#endif

}  // namespace

void MemoryWatch::Begin() {
#ifndef __SANITIZE_ADDRESS__
    constexpr rlim_t limit = 2 * mostMegabytes * 1024 * 1024;
    const rlimit limits{limit, limit};
    setrlimit(RLIMIT_DATA, &limits);
#endif
}

void MemoryWatch::Check() {
    rusage usage{};
    getrusage(RUSAGE_SELF, &usage);
    const long megabytes = usage.ru_maxrss / 1024;
    Player::Expect(megabytes <= mostMegabytes, "the game has taken " + std::to_string(megabytes) + " MB");
}
