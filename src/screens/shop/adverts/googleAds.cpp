#include "shop/adverts/googleAds.h"

#include "platform/adverts/RewardedAdvert.h"
#include "platform/scene/Node.h"
#include "platform/settings/Settings.h"
#include "shop/adverts/ads.h"
#include "shop/adverts/googleAds_rewarded.h"

namespace orvanthal {

void googleAds::start() {
    engine::RewardedAdvert::Begin(engine::Settings::Text("advert_app_id"));
    adsRewarded = GetNode().Add<googleAds_rewarded>();
}

bool googleAds::isReady() const { return adsRewarded && adsRewarded->CanShow(); }

void googleAds::Load_rewarded() {
    if (adsRewarded) adsRewarded->LoadAd().Detach();
}

void googleAds::Show_rewarded() {
    if (isReady()) return adsRewarded->ShowAd();
    Load_rewarded();
    ads::Tell_noAdvert();
}

void googleAds::GetReward() { ads::Get_reward(); }

}  // namespace orvanthal
