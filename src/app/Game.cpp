/*
 * Registers the engine's components, opens the display with the given options and only then makes
 * the "scene/main" template under the scene's root.
 */
#include "app/Game.h"

#include "platform/loop/EngineComponents.h"
#include "platform/scene/Scene.h"
#include "platform/scene/Templates.h"

namespace orvanthal {

void Game::Start(const engine::Display::Options& display) {
    engine::EngineComponents::Register();
    engine::Display::Open(display);
    engine::Templates::Make("scene/main", engine::Scene::Root());
}

}  // namespace orvanthal
