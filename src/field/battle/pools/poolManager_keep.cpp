/*
 * Takes used objects back into the pools: an object is renamed, switched off and cut loose from
 * its handles, then stripped of what must not reach its next use and moved under a holder. Enemies
 * take a longer way, because their lasting parts are switched off rather than destroyed.
 */
#include "battle/pools/poolManager_keep.h"

#include "app/tool/tool.h"
#include "app/tool/v.h"
#include "battle/fx/SpriteRed.h"
#include "battle/pools/SelfPoolKeeper.h"
#include "battle/pools/poolManager.h"
#include "enemies/Enemy.h"
#include "enemies/EnemyBar.h"
#include "enemies/Enemy_stats.h"
#include "enemies/abilities/Enemy_bullet.h"
#include "enemies/effects/EnemyEffect.h"
#include "platform/navigation/Agent.h"

namespace orvanthal {
namespace {

// Whoever still holds the object must not meet it again in its next life.
void retire(engine::Node& obj) {
    obj.Rename(poolManager::key_keeping);
    obj.SetActive(false);
    obj.ForgetHandles();
}

template <class Part>
void switchOff(const engine::Node& obj) {
    if (auto* part = obj.Find<Part>()) part->SetEnabled(false);
}

// Destroys every Part it finds, so it relies on Find no longer returning a destroyed one.
template <class Part>
void takeOff(const engine::Node& obj) {
    while (auto* part = obj.Find<Part>()) part->Destroy();
}

}  // namespace

void poolManager_keep::Keep(std::string_view type, engine::Node& obj) {
    // Read before retire renames the object, so that `type` may be a view of its name. Superballs
    // share the holder of the other bullets.
    engine::Node* holder = v::trPoolObj().Find(type == "bullet_superball" ? "bullet" : type);
    retire(obj);
    takeOff<SelfPoolKeeper>(obj);
    if (holder) {
        obj.SetParentKeepLocal(*holder);
    } else {
        // The object is already retired here and stays inactive under its old parent.
        tool::tshow_error("Invalid type");
    }
}

void poolManager_keep::KeepEnemy(engine::Node& obj, engine::Node& holder) {
    retire(obj);
    switchOff<Enemy>(obj);
    switchOff<Enemy_stats>(obj);
    switchOff<engine::Agent>(obj);
    for (EnemyBar* bar : obj.FindAll<EnemyBar>()) {
        bar->Keep();
        bar->SetEnabled(false);
    }
    takeOff<EnemyEffect>(obj);
    takeOff<Enemy_bullet>(obj);
    if (const engine::Node* sprite = obj.Find("sprite")) takeOff<SpriteRed>(*sprite);
    if (auto* enemy = obj.Find<Enemy>()) enemy->ForgetHandles();
    obj.SetParent(holder);
}

void poolManager_keep::Clear() {
    // The holders themselves stay, as Keep still looks them up by name.
    for (engine::Node* holder : v::trPoolObj().Children()) holder->DestroyChildren();
}

}  // namespace orvanthal
