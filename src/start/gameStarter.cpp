/*
 * Switches on the splash window as it wakes, then destroys its own node.
 */
#include "start/gameStarter.h"

#include "app/tool/v.h"
#include "platform/base/Log.h"
#include "platform/scene/Node.h"

namespace orvanthal {

void gameStarter::awake() {
    engine::Log::Info("+++ 1");
    v::trUI().Get("window/splash").SetActive(true);
    GetNode().Destroy();
}

}  // namespace orvanthal
