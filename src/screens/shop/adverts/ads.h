#pragma once

#include <string>
#include <string_view>

#include "app/state/SpeedHold.h"
#include "platform/base/OrderedMap.h"
#include "platform/scene/Ref.h"
#include "platform/tasks/Task.h"

namespace orvanthal {

class googleAds;

// Adverts that the player watches for a reward. The caller names the reward by a key; it is paid once the
// advert was watched to its end, or at once to who has bought ad-free.
class ads {
public:
    static void Pre();
    static void Show_rewarded(std::string_view key);  // asks first
    static void Process_rewarded(std::string_view key);
    static void Get_reward();  // of the request in progress
    // For the stamp card, the quests and the player's counts. Whatever an advert pays calls it itself: a
    // claim in its mark, so that the advert counts when its reward is given, and only then.
    static void CountWatched();

    static void OnAdFullScreenContentOpened();
    static void OnAdFullScreenContentClosed();
    static void OnAdFullScreenContentFailed();
    static void Tell_noAdvert();

    struct Reward {
        void (*pay)();
        const char* trackingId;
        const char* from;
    };
    // By key. Those of a battle are added by battle/ScreensToBattle.cpp.
    static engine::OrderedMap<Reward> rewards;

    static inline bool isShowingAd = false;

private:
    static engine::Task<> Begin(std::string key);
    static void Play(const std::string& key);
    static void Pay(const std::string& key);

    static inline SpeedHold hold;  // while one shows
    static inline engine::Ref<googleAds> adComponent;
    static inline std::string selected_reward;
    static inline bool isPlayingAd = false;  // a request is in progress

public:
    // --- Nothing in the game calls these. ---

    // All that were ever watched on this device.
    static int ad_play();
    static void Set_ad_play(int count);
};

}  // namespace orvanthal
