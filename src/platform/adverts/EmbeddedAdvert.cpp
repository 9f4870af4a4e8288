#include "platform/adverts/EmbeddedAdvert.h"

#include <cmath>
#include <utility>

#include "platform/hosted/PageWords.h"
#include "platform/hosted/ServiceLine.h"
#include "platform/hosted/ServicePage.h"
#include "platform/tasks/Waits.h"
#include "platform/time/Clock.h"
#include "platform/ui/Image.h"
#include "platform/ui/Text.h"

namespace engine {
namespace {

template <class Listener, class... Values>
void tell(const Listener& listener, const Values&... values) {
    if (listener) listener(values...);
}

std::string withSeconds(std::string words, double seconds) {
    constexpr std::string_view place = "{seconds}";
    const size_t at = words.find(place);
    if (at == std::string::npos) return words;
    return words.replace(at, place.size(), std::to_string(std::lround(std::ceil(seconds))));
}

}  // namespace

void EmbeddedAdvert::Show(Reward onReward) { Play(std::move(onReward)).Detach(); }

Task<> EmbeddedAdvert::Play(Reward onReward) {
    const auto self = shared_from_this();  // the game may let go of it in any of its listeners
    if (std::exchange(wasShown, true)) co_return tell(onFailedToOpen, "this advert was shown already");
    if (ServiceLine::TakeFailure("adverts")) co_return tell(onFailedToOpen, "this advert can't be played");
    ServicePage page("services/advert");
    Fill(page.Window());
    tell(onOpened);
    tell(onImpression);
    CountDown(page.Window(), std::move(onReward)).Detach();
    while (true) {
        const std::string button = co_await page.Press();
        if (button != "btn_visit") break;
        tell(onClicked);
    }
    page.Close();
    tell(onClosed);
}

void EmbeddedAdvert::Fill(Node& window) const {
    window.Get<Image>("ground").SetColor(Color::FromHex(content.color).value_or(Color{}));
    window.Get<Image>("btn_visit/picture").SetPicture(content.picture);
    window.Get<Text>("t_title").SetText(content.title);
    window.Get<Text>("t_text").SetText(PageWords::Say(content.text));
}

// Gives the reward when the advert has been on the screen to its end.
Task<> EmbeddedAdvert::CountDown(Ref<Node> window, Reward onReward) {
    const auto self = shared_from_this();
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
    tell(onPaid, content.value, content.currency);
    tell(onReward, content.rewardAmount, content.rewardKind);
}

}  // namespace engine
