#include "battle/fx/SpriteHider.h"

#include "platform/drawing/Sprite.h"
#include "platform/scene/Node.h"
#include "platform/ui/Image.h"

namespace orvanthal {

void SpriteHider::awake() {
    if (auto* sprite = GetNode().Find<engine::Sprite>()) {
        sprite->Destroy();
    } else if (auto* image = GetNode().Find<engine::Image>()) {
        image->Destroy();
    }
    Destroy();
}

}  // namespace orvanthal
