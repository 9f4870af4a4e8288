#pragma once

#include <functional>
#include <string_view>

#include "app/DateTime.h"
#include "platform/base/OrderedMap.h"
#include "platform/scene/Component.h"

namespace orvanthal {

// Keeps sounds that come in bursts apart.
class Sound_pool final : public engine::Component {
public:
    // Tells at once whether the sound may play now.
    void CheckSfx(std::string_view type, const std::function<void(bool)>& callback);

private:
    engine::OrderedMap<DateTime> lastPlayed;
};

}  // namespace orvanthal
