/*
 * Brings the game up in a fixed order: display, components, the links between the layers, and last
 * the main scene, which is put under the scene's root once all components are registered.
 */
#include "start/Game.h"

#include "battle/ScreensToBattle.h"
#include "lobby/CoreToScreens.h"
#include "platform/loop/EngineComponents.h"
#include "platform/scene/Scene.h"
#include "platform/scene/Templates.h"
#include "start/GameComponents.h"

namespace orvanthal {

void Game::Start(const engine::Display::Options& options) {
    engine::Display::Open(options);
    engine::EngineComponents::Register();
    GameComponents::Register();
    CoreToScreens::Connect();
    ScreensToBattle::Connect();
    engine::Templates::Make("scene/main", engine::Scene::Root());
}

}  // namespace orvanthal
