#pragma once

#include "platform/scene/Node.h"

namespace engine {
class Image;
}

namespace orvanthal {

class Enemy;

// What the two bars of an enemy share: a picture that goes along with the enemy, borrowed from a pool for as
// long as there is something to show. In a crowd nearly all enemies go without. An enemy that came while the
// player had bars switched off never has one.
class EnemyBar : public engine::Component {
public:
    void Follow();
    void Keep();  // gives the picture back

    void onDestroy() override;

protected:
    struct Kind {
        const char* pool;
        engine::Node& (*borrow)();
        const char* fill;    // the image in the picture
        const char* anchor;  // the enemy's node where it stands
    };

    explicit EnemyBar(const Kind& kind) : kind(kind) {}

    void Begin(Enemy& owner);
    virtual void Show_marks() {}  // on a picture that was just borrowed

    engine::Ref<Enemy> enemy;
    engine::Ref<engine::Node> obj;
    float fill = 1;
    bool hasNews = false;  // something to show

private:
    void Borrow();

    const Kind& kind;
    bool isWanted = false;
    engine::Ref<engine::Image> imgBar;
    engine::Vec2 anchor;  // from the enemy, in the world
};

}  // namespace orvanthal
