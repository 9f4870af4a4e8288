#include "shop/adverts/ads.h"

#include "app/state/states.h"
#include "app/tool/v.h"
#include "app/windows/Dialog_notice.h"
#include "app/windows/Toast.h"
#include "data/json.h"
#include "platform/audio/Audio.h"
#include "platform/scene/Node.h"
#include "player/store/userData.h"
#include "progress/quests/Quest.h"
#include "progress/rewards/Orders.h"
#include "shop/adverts/googleAds.h"
#include "shop/offers/Dialog_adStamp.h"
#include "shop/store/iap.h"

namespace orvanthal {

void ads::Pre() {
    if (!iap::isPurchased_removead && !adComponent) adComponent = v::trSystem().Add<googleAds>();
    isPlayingAd = false;
}

void ads::Show_rewarded(std::string_view key) {
    if (iap::isPurchased_removead) return Process_rewarded(key);
    const auto watch = [key = std::string(key)] { Process_rewarded(key); };
    Dialog_notice::Ask(json::strUI(text::watchAdvert), json::strUI(text::watchAdvertQuestion), watch,
                       "submit_showRewarded");
}

void ads::Process_rewarded(std::string_view key) { Begin(std::string(key)).Detach(); }

engine::Task<> ads::Begin(std::string key) {
    // Whatever the last advert pays comes first: of two at once, the second would count for nothing. In a
    // battle none pays anything that is owned, and the day's resets may take long.
    if (!states::isIngamePlay) {
        const auto turn = co_await Orders::turns.TakeSeen();
    }
    Play(key);
}

void ads::Play(const std::string& key) {
    if (isPlayingAd) return;
    selected_reward = key;
    if (iap::isPurchased_removead) return Get_reward();
    Pre();  // the account that the game began with may have been ad-free
    isPlayingAd = adComponent->isReady();
    adComponent->Show_rewarded();
}

void ads::Get_reward() {
    isPlayingAd = false;
    Pay(std::string(selected_reward));
}

void ads::CountWatched() {
    userData::Set_count_watch_ad(userData::count_watch_ad() + 1);
    Dialog_adStamp::Increase_watchedAd_today();
    Quest::Check_adwatch();
}

void ads::OnAdFullScreenContentOpened() {
    isShowingAd = true;
    engine::Audio::SetPaused(true);
    hold.Stop();
}

void ads::OnAdFullScreenContentClosed() {
    isShowingAd = false;
    isPlayingAd = false;
    engine::Audio::SetPaused(false);
    hold.End();
}

void ads::OnAdFullScreenContentFailed() {
    OnAdFullScreenContentClosed();
    Tell_noAdvert();
}

void ads::Tell_noAdvert() {
    const std::string& why = json::strUI(text::noAdvertReady);
    if (Toast::CanShow()) return Toast::Show(why, "negative");
    Dialog_notice::Show_message(json::strUI(text::watchAdvert), why);
}

int ads::ad_play() { return userData::totalWatchADCount(); }
void ads::Set_ad_play(int count) { userData::Set_totalWatchADCount(count); }

}  // namespace orvanthal
