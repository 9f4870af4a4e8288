#pragma once

#include <string_view>
#include <vector>

#include "platform/scene/Node.h"

namespace orvanthal {

// The arrows at the edge of the screen that point to the life tower and to the spawn points while these are
// out of sight.
class Battle_hud_indicator final : public engine::Component {
public:
    void start() override;
    void update() override;
    void onDestroy() override;

private:
    struct Arrow {
        engine::Ref<engine::Node> node;
        engine::Ref<engine::Node> target;
    };

    void Add_arrow(std::string_view template_, const engine::Ref<engine::Node>& target);

    std::vector<Arrow> arrows;
};

}  // namespace orvanthal
