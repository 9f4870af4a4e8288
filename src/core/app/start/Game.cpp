#include "app/start/Game.h"

#include "app/start/Connections.h"
#include "app/start/GameComponents.h"
#include "platform/loop/EngineComponents.h"
#include "platform/scene/Scene.h"
#include "platform/scene/Templates.h"

namespace orvanthal {

void Game::Start(const engine::Display::Options& options) {
    engine::Display::Open(options);
    engine::EngineComponents::Register();
    GameComponents::Register();
    Connections::Make();
    engine::Templates::Make("scene/main", engine::Scene::Root());
}

}  // namespace orvanthal
