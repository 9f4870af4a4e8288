#pragma once

#include <functional>
#include <memory>
#include <stdexcept>
#include <string>

#include "platform/tasks/Task.h"

namespace engine {

// No advert could be had: none fits, no connection.
struct AdvertError : std::runtime_error {
    using std::runtime_error::runtime_error;
};

// A full-screen advert that the player watches for a reward. It is loaded ahead and can be shown once. The
// player may close it at any time; only who stays to the end earns the reward, and the reward comes before
// `onClosed`.
class RewardedAdvert {
public:
    // Before the first load: tells the advert network which app this is.
    static void Begin(std::string appId);
    static Task<std::shared_ptr<RewardedAdvert>> Load(std::string unitId);

    virtual ~RewardedAdvert() = default;

    std::function<void(double value, const std::string& currency)> onPaid;
    std::function<void()> onImpression;
    std::function<void()> onClicked;
    std::function<void()> onOpened;
    std::function<void()> onClosed;
    std::function<void(const std::string& error)> onFailedToOpen;

    virtual bool CanShow() const = 0;
    using Reward = std::function<void(double amount, const std::string& kind)>;
    virtual void Show(Reward onReward) = 0;
};

}  // namespace engine
