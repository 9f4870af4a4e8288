#include "platform/adverts/RewardedAdvert.h"

#include <cmath>

#include "platform/adverts/AdvertServer.h"
#include "platform/files/Files.h"
#include "platform/hosted/Hosted.h"
#include "platform/hosted/PageWords.h"
#include "platform/hosted/ServiceLine.h"
#include "platform/hosted/ServicePage.h"
#include "platform/json/Json.h"
#include "platform/tasks/Waits.h"
#include "platform/tasks/WorkQueue.h"
#include "platform/time/Clock.h"
#include "platform/ui/Image.h"
#include "platform/ui/Text.h"

// The embedded advert network: it shows the studio's friends' games from hosted/server/adverts.json.
namespace engine {
namespace {

bool hasAdverts = true;
size_t shown = 0;  // takes turns

void tell(const std::function<void()>& listener) {
    if (listener) listener();
}

std::string withSeconds(std::string words, double seconds) {
    constexpr std::string_view place = "{seconds}";
    const size_t at = words.find(place);
    if (at == std::string::npos) return words;
    return words.replace(at, place.size(), std::to_string(std::lround(std::ceil(seconds))));
}

}  // namespace

void AdvertServer::SetHasAdverts(bool has) { hasAdverts = has; }
bool AdvertServer::HasAdverts() { return hasAdverts; }

Task<> RewardedAdvert::Begin(std::string) { co_return; }

Task<std::shared_ptr<RewardedAdvert>> RewardedAdvert::Load(std::string unitId) {
    const auto line = co_await ServiceLine::Reach("adverts");
    if (line != ServiceLine::Result::Reached) throw AdvertError("the advert network can't be reached");
    if (!hasAdverts) throw AdvertError("no fill");
    const auto choose = [unitId] { return Choose(unitId); };
    const auto advert = std::make_shared<RewardedAdvert>();
    advert->content = co_await WorkQueue::Shared().Run(choose);
    co_return advert;
}

RewardedAdvert::Content RewardedAdvert::Choose(const std::string& unitId) {
    const auto text = Files::Read(Hosted::Folder() / "server" / "adverts.json");
    if (!text) throw AdvertError("the advert network lacks its file adverts.json");
    const Json shelves = Json::parse(*text);
    for (const Json& unit : shelves.at("units")) {
        if (unit.at("id") != unitId) continue;
        const Json& all = shelves.at("adverts");
        const Json& advert = all.at(shown++ % all.size());
        return {advert.at("title"), advert.at("text"),  advert.at("picture"),
                advert.at("color"), unit.at("seconds"), unit.at("amount"),
                unit.at("reward"),  unit.at("value"),   unit.at("currency")};
    }
    throw AdvertError("there is no advert unit \"" + unitId + "\"");
}

void RewardedAdvert::Show(Reward onReward) {
    if (wasShown) {
        if (onFailedToOpen) onFailedToOpen("this advert was shown already");
        return;
    }
    wasShown = true;
    Play(shared_from_this(), std::move(onReward)).Detach();
}

Task<> RewardedAdvert::Play(std::shared_ptr<RewardedAdvert> advert, Reward onReward) {
    ServicePage page("services/advert");
    advert->Fill(page.Window());
    tell(advert->onOpened);
    tell(advert->onImpression);
    CountDown(advert, page.Window(), std::move(onReward)).Detach();
    while (true) {
        const std::string button = co_await page.Press();
        if (button != "btn_visit") break;
        tell(advert->onClicked);
    }
    page.Close();
    tell(advert->onClosed);
}

void RewardedAdvert::Fill(Node& window) const {
    window.Get<Image>("ground").SetColor(Color::FromHex(content.color).value_or(Color{}));
    window.Get<Image>("btn_visit/picture").SetPicture(content.picture);
    window.Get<Text>("t_title").SetText(content.title);
    window.Get<Text>("t_text").SetText(PageWords::Say(content.text));
}

// Gives the reward when the advert has been on the screen to its end.
Task<> RewardedAdvert::CountDown(std::shared_ptr<RewardedAdvert> advert, Ref<Node> window, Reward onReward) {
    const Content& content = advert->content;
    Image& bar = window->Get<Image>("top/progress/bar");
    Text& left = window->Get<Text>("top/t_left");
    const std::string words = left.GetText();
    for (double watched = 0; watched < content.seconds; watched += Clock::RealDelta()) {
        bar.SetFill(static_cast<float>(watched / content.seconds));
        left.SetText(withSeconds(words, content.seconds - watched));
        co_await NextFrame();
        if (!window) co_return;
    }
    bar.SetFill(1);
    left.GetNode().SetActive(false);
    window->Get("top/t_earned").SetActive(true);
    if (advert->onPaid) advert->onPaid(content.value, content.currency);
    onReward(content.rewardAmount, content.rewardKind);
}

}  // namespace engine
