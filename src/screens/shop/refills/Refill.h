#pragma once

#include <string>
#include <string_view>

#include "app/windows/Window.h"
#include "platform/tasks/Task.h"
#include "progress/rewards/Claim.h"

namespace orvanthal {

// What the refills of death stones and of sweep tickets share: a stock that is topped up in two ways, "ad"
// and "gem", each so many times a day, and the part of their windows that offers both.
class Refill {
public:
    struct Way {
        const char* allowance;  // the wallet's counter of today's refills
        int perDay;
        int amount;
    };
    struct Terms {
        const char* stock;  // its key in the wallet
        int cap;            // no refill from here on; one that begins below is given whole
        TextId name;
        TextId usedUp;
        const char* advert;  // the key of its reward, and the stamp of its cool-down
        int cooltime;
        int price;  // in gems
        Way byAd, byGem;
    };
    // Pays and gives. It is reached through the advert, too.
    using Grant = engine::Task<> (*)(std::string type);

    constexpr Refill(Window& dialog, const Terms& conditions) : window(dialog), terms(conditions) {}

    // Tells the player why not, or starts the advert, or grants for gems.
    engine::Task<> Charge(std::string type, Grant grant);
    Claim ClaimFor(std::string_view type, std::string source) const;  // what a grant takes and gives

    void FollowWallet(void (*SetUI)());  // which draws the window, while it is open
    engine::Task<> SetUI_products();     // and the gems that the player has
    // `Timer` counts the cool-down on the button, and calls back at its end.
    template <class Timer>
    void SetUI_btnAd() const {
        if (!window.IsOpen()) return;
        engine::Node& button = window.Get("layout/product/ad/btn_ad");
        if (DrawAdvertButton(button)) {
            button.GetOrAdd<Timer>();
        } else if (Timer* timer = button.Find<Timer>()) {
            timer->Destroy();
        }
    }

    bool isGranting = false;  // held by the Grant: no request begins meanwhile

private:
    const Way& WayOf(std::string_view type) const { return type == "ad" ? terms.byAd : terms.byGem; }
    engine::Task<std::string> Refusal(std::string type) const;  // empty for none
    bool DrawAdvertButton(engine::Node& button) const;          // whether it cools down

    Window& window;
    const Terms& terms;
    bool isRequesting = false;
    bool followsWallet = false;
};

}  // namespace orvanthal
