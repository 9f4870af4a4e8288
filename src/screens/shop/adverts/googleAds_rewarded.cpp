#include "shop/adverts/googleAds_rewarded.h"

#include <string>

#include "app/tool/OneAtATime.h"
#include "app/tool/tool.h"
#include "platform/base/Log.h"
#include "platform/settings/Settings.h"
#include "shop/adverts/ads.h"
#include "shop/adverts/googleAds.h"

namespace orvanthal {

void googleAds_rewarded::start() {
    if (tool::is_online()) LoadAd().Detach();
}

engine::Task<> googleAds_rewarded::LoadAd() {
    const OneAtATime run{isLoading};
    if (!run) co_return;
    DestroyAd();
    const std::string unitId = engine::Settings::Text("advert_rewarded_unit");
    try {
        _rewardedAd = co_await engine::RewardedAdvert::Load(unitId);
        RegisterEventHandlers(*_rewardedAd);
    } catch (const engine::AdvertError& error) {
        // Everyday life on a phone, and no fault of the game.
        engine::Log::Warning(std::string("Rewarded ad failed to load an ad with error : ") + error.what());
    }
}

void googleAds_rewarded::ShowAd() {
    if (!CanShow()) {
        engine::Log::Error("||||||||||||||||||Rewarded ad is not ready yet.");
        return LoadAd().Detach();
    }
    _rewardedAd->Show([](double amount, const std::string& kind) {
        tool::tshow("Rewarded ad granted a reward: " + tool::TrimFloatToStr(static_cast<float>(amount)) +
                    " " + kind);
        googleAds::GetReward();
    });
}

void googleAds_rewarded::RegisterEventHandlers(engine::RewardedAdvert& ad) {
    const engine::Ref<googleAds_rewarded> self(this);
    ad.onPaid = [](double value, const std::string& currency) {
        tool::tshow("Rewarded ad paid " + tool::TrimFloatToStr(static_cast<float>(value)) + " " + currency +
                    ".");
    };
    ad.onOpened = ads::OnAdFullScreenContentOpened;
    ad.onClosed = [self] {
        ads::OnAdFullScreenContentClosed();
        self->LoadUnlessReady();
    };
    ad.onFailedToOpen = [self](const std::string& error) {
        engine::Log::Error("Rewarded ad failed to open full screen content with error : " + error);
        ads::OnAdFullScreenContentFailed();
        self->LoadUnlessReady();
    };
}

void googleAds_rewarded::LoadUnlessReady() {
    if (!CanShow()) LoadAd().Detach();
}

}  // namespace orvanthal
