#pragma once

#include "platform/scene/Component.h"

namespace orvanthal {

class googleAds_rewarded;

// Starts the advert network, and keeps its slot for rewarded adverts.
class googleAds final : public engine::Component {
public:
    bool isReady() const;
    void Load_rewarded();
    void Show_rewarded();  // without an advert it says so, and loads one
    static void GetReward();

    void start() override;

private:
    engine::Ref<googleAds_rewarded> adsRewarded;
};

}  // namespace orvanthal
