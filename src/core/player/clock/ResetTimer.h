#pragma once

#include "app/tool/DateTime.h"
#include "platform/scene/Component.h"
#include "platform/ui/Text.h"

namespace orvanthal {

// Shows on a label how much time is left until a reset, twice a second.
class ResetTimer : public engine::Component {
public:
    void Init(engine::Text& t_leftTime);

    void update() override;

protected:
    virtual DateTime::duration Left(DateTime now) const = 0;

private:
    void Show();

    engine::Ref<engine::Text> t_leftTime;
    float timer = 0;
};

}  // namespace orvanthal
