#include "app/Game.h"

#include "platform/loop/EngineComponents.h"
#include "platform/scene/Scene.h"
#include "platform/scene/Templates.h"

namespace orvanthal {

void Game::Start() {
    engine::EngineComponents::Register();
    engine::Templates::Make("scene/main", engine::Scene::Root());
}

}  // namespace orvanthal
