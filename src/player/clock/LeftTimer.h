#pragma once

#include <functional>
#include <string>

#include "platform/scene/Component.h"
#include "platform/tasks/Task.h"
#include "platform/ui/Text.h"

namespace orvanthal {

// Shows on a label how much time is left, a few times a second. The key says until when: "TOMORROW",
// "NEXT_MONTH", the next round of an event ("NEXT_SEASONPASS" …), or the end of a named stamp's cool-down. At
// the end of a cool-down the timer removes itself and hides its node; after wrong coupon codes it only
// empties the label.
class LeftTimer : public engine::Component {
public:
    void Init(engine::Text& t_time, std::string key, int coolSeconds);

    // Events tell here, once a run, how many seconds are left until their next round.
    using SecondsLeft = std::function<engine::Task<int>()>;
    static void SetEvent(const std::string& key, SecondsLeft secondsLeft);

    void update() override;

private:
    engine::Task<> Check();
    void ShowCooldown();

    engine::Ref<engine::Text> t_time;
    std::string key;
    int cooltime = 0;
    float untilCheck = 0;
    bool isChecking = false;
};

}  // namespace orvanthal
