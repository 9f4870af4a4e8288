#pragma once

#include <memory>

#include "platform/adverts/RewardedAdvert.h"
#include "platform/scene/Component.h"
#include "platform/tasks/Task.h"

namespace orvanthal {

// Has one rewarded advert at hand, shows it, tells `ads` what becomes of it, and loads the next.
class googleAds_rewarded final : public engine::Component {
public:
    bool CanShow() const { return _rewardedAd && _rewardedAd->CanShow(); }
    engine::Task<> LoadAd();  // a failed load waits for the next request
    void ShowAd();
    void DestroyAd() { _rewardedAd.reset(); }

    void start() override;

private:
    void RegisterEventHandlers(engine::RewardedAdvert& ad);
    void LoadUnlessReady();

    std::shared_ptr<engine::RewardedAdvert> _rewardedAd;
    bool isLoading = false;
};

}  // namespace orvanthal
