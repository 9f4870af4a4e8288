#pragma once

#include <functional>
#include <memory>
#include <stdexcept>
#include <string>

#include "platform/scene/Node.h"
#include "platform/scene/Ref.h"
#include "platform/tasks/Task.h"

namespace engine {

// No advert could be had: none fits, no connection.
struct AdvertError : std::runtime_error {
    using std::runtime_error::runtime_error;
};

// A full-screen advert that the player watches for a reward. It is loaded ahead and can be shown once. The
// player may close it at any time; only who stays to the end earns the reward, and the reward comes before
// `onClosed`.
class RewardedAdvert : public std::enable_shared_from_this<RewardedAdvert> {
public:
    // Before the first load: tells the advert network which app this is.
    static Task<> Begin(std::string appId);
    static Task<std::shared_ptr<RewardedAdvert>> Load(std::string unitId);

    std::function<void(double value, const std::string& currency)> onPaid;
    std::function<void()> onImpression;
    std::function<void()> onClicked;
    std::function<void()> onOpened;
    std::function<void()> onClosed;
    std::function<void(const std::string& error)> onFailedToOpen;

    bool CanShow() const { return !wasShown; }
    using Reward = std::function<void(double amount, const std::string& kind)>;
    void Show(Reward onReward);

private:
    struct Content {
        std::string title;
        std::string text;
        std::string picture;
        std::string color;
        float seconds = 0;
        double rewardAmount = 0;
        std::string rewardKind;
        double value = 0;  // what the network pays the studio for it
        std::string currency;
    };
    static Content Choose(const std::string& unitId);
    void Fill(Node& window) const;
    static Task<> Play(std::shared_ptr<RewardedAdvert> advert, Reward onReward);
    static Task<> CountDown(std::shared_ptr<RewardedAdvert> advert, Ref<Node> window, Reward onReward);

    Content content;
    bool wasShown = false;
};

}  // namespace engine
