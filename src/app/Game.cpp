#include "app/Game.h"

#include "platform/scene/Scene.h"
#include "platform/scene/Templates.h"

namespace orvanthal {

void Game::Start() { engine::Templates::Make("scene/main", engine::Scene::Root()); }

}  // namespace orvanthal
