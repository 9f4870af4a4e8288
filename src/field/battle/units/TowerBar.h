#pragma once

#include <string_view>

#include "platform/scene/Node.h"

namespace engine {
class Image;
}

namespace orvanthal {

class Enemies;

// A bar that belongs to the tower that carries this component: it lies above the field with all the others,
// follows its tower and goes with it. It shows while it isn't full and the player wants to see bars.
class TowerBar : public engine::Component {
public:
    void SetUI_bar(float share);

    void update() override;
    void onDestroy() override;

protected:
    // `gaugePath` leads to the part that hides, which has the child "bar"; empty for the whole.
    void Make(std::string_view templateName, std::string_view gaugePath, engine::Node& anchorNode,
              float share);
    void Show_gauge(bool isShown) { gauge->SetActive(isShown); }

    engine::Ref<engine::Node> root;

private:
    void Refresh();

    engine::Ref<engine::Node> anchor;
    engine::Ref<engine::Node> gauge;
    engine::Ref<engine::Image> image;
    engine::Ref<Enemies> enemies;  // it reads the switch once a step for all bars
    engine::Vec2 position;
    float fill = 1;
    bool isWanted = false;
};

}  // namespace orvanthal
