#pragma once

#include <optional>
#include <string_view>

#include "platform/scene/Node.h"

namespace orvanthal {

// Hands out what a battle needs by the hundred, and takes it back for the next use. A free object is an
// inactive child of its pool's holder, and is called "keeping".
class poolManager {
public:
    // "tDamage_general", "tDamage_critical", "tDamage_resistance" or "tDamage_weak"; nullptr for another.
    static engine::Node* Get_tDamage(std::string_view type);
    static engine::Node& Get_progressHp();
    static engine::Node& Get_progressCoolAtk();
    static engine::Node& Get_bullet(std::string_view name);
    // The caller places, names and activates it.
    static engine::Node& GetEnemyObj(int id, std::optional<engine::Vec2> start = {});

    // `type` is the name under which the object was handed out.
    static void Keep(std::string_view type, engine::Node& obj);
    // Every handle to the enemy reads as empty afterwards.
    static void KeepEnemyObj(engine::Node* obj, int id);
    static void Clear();

    static engine::Node& Get_trPool(std::string_view name);
    static engine::Node& MakeEnemyChild(int id);
    static engine::Node& MakeNewObj(std::string_view path, engine::Node& parent);

    static constexpr const char* key_keeping = "keeping";

private:
    static engine::Node& Get_trEnemyPool(int id);
};

}  // namespace orvanthal
