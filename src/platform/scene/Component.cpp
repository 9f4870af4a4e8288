/*
 * Switches a component on and off and ends it, leaving it to Node::RefreshRunning to work out
 * whether it runs and which callback follows.
 */
#include "platform/scene/Component.h"

#include "platform/base/Errors.h"
#include "platform/scene/Node.h"
#include "platform/scene/Scene.h"

namespace engine {

std::string Component::Path() const { return node ? node->Path() : "a component without a node"; }

void Component::SetEnabled(bool enabled) {
    if (isEnabled == enabled) return;
    isEnabled = enabled;
    if (node) node->RefreshRunning(*this);
}

void Component::Destroy() {
    if (isDestroyed || !node) return;
    End();
    EndHandles();
    Scene::QueueSweep(*node);
}

void Component::End() {
    if (isDestroyed) return;
    // Set before the callbacks, so that a second End or Destroy from within onDisable or onDestroy
    // returns at once.
    isDestroyed = true;
    node->RefreshRunning(*this);
    if (isAwake) Errors::Guard([this] { return Path(); }, [this] { onDestroy(); });
}

Wait Component::NextFrame() { return {Wait::Kind::Frame, 0, *this}; }

Wait Component::WaitSeconds(float seconds) { return {Wait::Kind::GameTime, seconds, *this}; }

Wait Component::WaitRealSeconds(float seconds) { return {Wait::Kind::RealTime, seconds, *this}; }

}  // namespace engine
