/*
 * Adds up frame times between Init and End, and takes half a second off whenever the sum has
 * passed it.
 */
#include "app/widgets/Callbacker.h"

#include <utility>

#include "platform/time/Clock.h"

namespace orvanthal {

void Callbacker::Init(std::string c) {
    callbackTo = std::move(c);
    tick = 0.5f;
    isTimer = true;
}

void Callbacker::End() {
    isTimer = false;
    Destroy();
}

void Callbacker::update() {
    if (!isTimer) return;
    timer += engine::Clock::Delta();
    // The remainder is kept: 0.52 goes on as 0.02.
    if (timer > tick) timer -= tick;
}

}  // namespace orvanthal
