/*
 * Steps the game until three frames in a row show neither a waiting window nor work in flight,
 * since one quiet frame may lie between two pieces of work; 3600 frames without such a rest throw.
 */
#include "Errand.h"

#include "app/windows/Waiting.h"
#include "platform/tasks/WorkQueue.h"
#include "progress/rewards/Rewards.h"

void Errand::Settle() {
    constexpr int quietFrames = 3;
    for (int frames = 0, quiet = 0; quiet < quietFrames; ++frames) {
        if (frames == patience) throw std::runtime_error("the game doesn't come to rest");
        engine::Loop::Step(frame);
        const bool isBusy = orvanthal::Waiting::isWaiting || engine::WorkQueue::InFlight() > 0;
        quiet = isBusy ? 0 : quiet + 1;
    }
    CloseRewards();
}

void Errand::CloseRewards() {
    if (orvanthal::Rewards::isShow()) orvanthal::Rewards::Press_close();
}
