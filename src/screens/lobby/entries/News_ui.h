#pragma once

#include "platform/scene/Component.h"
#include "platform/scene/Node.h"

namespace orvanthal {

// The frame of a list of News_item. No screen has one.
class News_ui final : public engine::Component {
public:
    void Pre();
    void Refresh();

    engine::Ref<engine::Node> trContent;
};

}  // namespace orvanthal
