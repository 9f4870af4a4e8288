#pragma once

#include <string_view>

#include "platform/scene/Node.h"

namespace engine {
class Image;
}

namespace orvanthal {

class Enemy;

// What the two bars of an enemy share: a picture borrowed from a pool, which goes along with the enemy. An
// enemy that came while the player had bars switched off has none.
class EnemyBar : public engine::Component {
public:
    void Follow();
    void Keep();  // gives the picture back

    void onDestroy() override;

protected:
    explicit EnemyBar(const char* poolName) : pool(poolName) {}

    void Take(engine::Node& bar, std::string_view fillPath, std::string_view anchorName);

    engine::Ref<Enemy> enemy;
    engine::Ref<engine::Node> obj;
    engine::Ref<engine::Image> imgBar;
    bool hasNews = false;  // something to show

private:
    const char* pool;
    bool isShown = false;
    engine::Vec2 anchor;  // from the enemy, in the world
};

}  // namespace orvanthal
