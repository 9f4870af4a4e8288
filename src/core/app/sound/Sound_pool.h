#pragma once

#include <string_view>

#include "app/tool/DateTime.h"
#include "platform/base/OrderedMap.h"
#include "platform/scene/Component.h"

namespace orvanthal {

// Keeps equal sounds apart: a late wave brings a hundred hits a second, which would only add up to noise.
class Sound_pool final : public engine::Component {
public:
    // Whether the sound may play now; it then counts as played.
    bool CheckSfx(std::string_view type);

private:
    engine::OrderedMap<DateTime> lastPlayed;
};

}  // namespace orvanthal
