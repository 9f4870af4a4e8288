#pragma once

#include <memory>
#include <string>

#include "platform/adverts/RewardedAdvert.h"
#include "platform/scene/Node.h"
#include "platform/scene/Ref.h"

namespace engine {

// An advert of the embedded network: a page over the game, with a bar that fills up to the reward.
class EmbeddedAdvert : public RewardedAdvert, public std::enable_shared_from_this<EmbeddedAdvert> {
public:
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
    explicit EmbeddedAdvert(Content content) : content(std::move(content)) {}

    bool CanShow() const override { return !wasShown; }
    void Show(Reward onReward) override;

private:
    void Fill(Node& window) const;
    Task<> Play(Reward onReward);
    Task<> CountDown(Ref<Node> window, Reward onReward);

    Content content;
    bool wasShown = false;
};

}  // namespace engine
