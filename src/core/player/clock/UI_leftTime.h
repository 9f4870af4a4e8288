#pragma once

#include <functional>
#include <string>

#include "platform/scene/Component.h"
#include "platform/ui/Text.h"

namespace orvanthal {

// Shows the rest of a named stamp's cool-down on a label. At its end it calls back once and removes itself.
class UI_leftTime : public engine::Component {
public:
    void Init(engine::Text& t_leftTime, std::string key, int coolSeconds, std::function<void()> onFinish);

    void update() override;

private:
    void Check();

    engine::Ref<engine::Text> t_leftTime;
    std::string key;
    int cooltime = 0;
    std::function<void()> onFinish;
    float untilCheck = 0;
};

}  // namespace orvanthal
