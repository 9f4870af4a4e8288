#pragma once

#include "platform/scene/Component.h"
#include "platform/tasks/Task.h"

namespace orvanthal {

// The place for the system's question whether adverts may follow the player. This platform asks none.
class AppTrackingTransparency final : public engine::Component {
public:
    engine::Task<> InitAsync() { co_return; }
};

}  // namespace orvanthal
