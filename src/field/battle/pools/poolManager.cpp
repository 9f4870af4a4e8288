#include "battle/pools/poolManager.h"

#include "app/tool/tool.h"
#include "app/tool/v.h"
#include "battle/pools/poolManager_keep.h"
#include "platform/scene/Templates.h"

namespace orvanthal {
namespace {

engine::Node* takeFree(const engine::Node& holder) {
    for (int i = holder.ChildCount() - 1; i >= 0; --i) {
        if (holder.Child(i).Name() == poolManager::key_keeping) return &holder.Child(i);
    }
    return nullptr;
}

// A free object of a pool, or else a new one, ready for use below a layer.
engine::Node& handOut(std::string_view pool, std::string_view template_, std::string_view name,
                      engine::Node& layer, engine::Vec2 scale) {
    engine::Node* free = takeFree(poolManager::Get_trPool(pool));
    engine::Node& obj = free ? *free : engine::Templates::Make(template_, layer);
    obj.SetParentKeepLocal(layer);
    obj.SetScale(scale);
    obj.Rename(std::string(name));
    obj.SetActive(true);
    return obj;
}

engine::Node& handOutToHud(std::string_view pool, std::string_view template_) {
    return handOut(pool, template_, pool, v::trHudDynamic(), v::one);
}

}  // namespace

engine::Node* poolManager::Get_tDamage(std::string_view type) {
    if (type == "tDamage_general") return &handOutToHud(type, "new/fx/tDamage");
    if (type == "tDamage_critical") return &handOutToHud(type, "new/fx/tDamage_critical");
    if (type == "tDamage_resistance") return &handOutToHud(type, "new/fx/tDamage_resistance");
    if (type == "tDamage_weak") return &handOutToHud(type, "new/fx/tDamage_weak");
    tool::tshow_error("Invalid type");
    return nullptr;
}

engine::Node& poolManager::Get_progressHp() { return handOutToHud("progress_hp", "new/fx/progress_hp"); }

engine::Node& poolManager::Get_progressCoolAtk() {
    return handOutToHud("progress_coolAtk", "new/fx/progress_coolAtk");
}

engine::Node& poolManager::Get_bullet(std::string_view name) {
    return handOut("bullet", "new/bullet/" + std::string(name), name, v::trBullet(), v::default_size);
}

engine::Node& poolManager::GetEnemyObj(int id, std::optional<engine::Vec2> start) {
    engine::Node& holder = Get_trEnemyPool(id);
    holder.SetWorldPosition(start.value_or(v::zero));
    engine::Node* free = takeFree(holder);
    if (!free) return MakeNewObj("new/enemy/" + tool::StrN(id), v::trEnemy());
    free->SetParent(v::trEnemy());
    free->SetScale(v::default_size);
    return *free;
}

void poolManager::Keep(std::string_view type, engine::Node& obj) { poolManager_keep::Keep(type, obj); }

void poolManager::KeepEnemyObj(engine::Node* obj, int id) {
    if (obj) poolManager_keep::KeepEnemy(*obj, Get_trEnemyPool(id));
}

void poolManager::Clear() { poolManager_keep::Clear(); }

engine::Node& poolManager::Get_trPool(std::string_view name) { return v::trPoolObj().Get(name); }

engine::Node& poolManager::Get_trEnemyPool(int id) {
    engine::Node* holder = Get_trPool("enemy").Find(tool::StrN(id));
    return holder ? *holder : MakeEnemyChild(id);
}

engine::Node& poolManager::MakeEnemyChild(int id) { return Get_trPool("enemy").AddChild(tool::StrN(id)); }

engine::Node& poolManager::MakeNewObj(std::string_view path, engine::Node& parent) {
    engine::Node& obj = engine::Templates::Make(path, parent);
    obj.SetWorldPosition(v::zero);
    obj.SetScale(v::default_size);
    return obj;
}

}  // namespace orvanthal
