#pragma once

#include <string>

#include "platform/scene/Component.h"
#include "platform/ui/Text.h"

namespace orvanthal {

// Shows on a label how much time is left, a few times a second. The key says until when: "TOMORROW",
// "NEXT_MONTH", the next round of an event ("NEXT_SEASONPASS", "NEXT_CHAINPACKAGE", "NEXT_ROUTINEEVENT"), or
// the end of a named stamp's cool-down. At the end of a cool-down the timer removes itself and hides its
// node; after wrong coupon codes it only empties the label. A key that belongs to a window counts only while
// that is open.
class LeftTimer : public engine::Component {
public:
    void Init(engine::Text& t_time, std::string key, int coolSeconds);

    void update() override;

private:
    void StartCheck();
    void Check();
    void ShowCooldown();

    engine::Ref<engine::Text> t_time;
    std::string key;
    int cooltime = 0;
    float untilCheck = 0;
};

}  // namespace orvanthal
