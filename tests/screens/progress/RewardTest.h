#pragma once

#include "account/GuestSession.h"
#include "platform/hosted/ServiceLine.h"
#include "platform/ui/Text.h"
#include "player/persistence/userData_transfer.h"
#include "player/store/userData.h"
#include "player/wallet/Resource.h"
#include "progress/rewards/Rewards.h"

// A guest in the lobby who is about to get something.
class RewardTest : public GuestSession {
protected:
    template <class Result>
    static Result Finish(engine::Task<Result> task) {
        if (!GameRun::Until([&] { return task.IsDone(); })) throw std::runtime_error("the task never ends");
        return task.await_resume();
    }
    static int Wallet(const char* key) { return Finish(orvanthal::Resource::getValue(key)); }
    static int Owned(const char* category) {
        return static_cast<int>(orvanthal::userData::Get_uniqueIdsAll_inInventory(category).size());
    }
    static void FailNextCall() { engine::ServiceLine::FailNext("documents", 1); }
    // What the next start would find on the device.
    static std::string OnDevice(const char* saveKey) {
        return orvanthal::userData_transfer::LoadLocal(saveKey).blob;
    }
};
