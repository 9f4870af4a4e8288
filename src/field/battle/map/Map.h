#pragma once

#include <map>
#include <string>
#include <string_view>
#include <vector>

#include "app/state/PerBattle.h"
#include "platform/base/Rect.h"
#include "platform/navigation/WalkPath.h"
#include "platform/scene/Node.h"

namespace orvanthal {

// The place of the battle: the map with its walkable ground, the life tower, and where enemies come from.
class Map {
public:
    static void Init(std::string_view map_type, int map_id);
    static void End();

    static void Make_bg(std::string_view map_type, int target_map_id);
    static void Make_lifetower(int uniqueId);
    static void Load_navMeshData(std::string_view path);
    static void Show_limit(bool show);  // the grid

    static engine::Vec2 pos_base();  // the middle of the life tower; zero without one
    static engine::Vec2 spawnPoint_random();
    static engine::Rect field();  // where the battle is fought; scenery lies around it
    static engine::Rect gates();
    // What a player watches of the field: gates, life tower, and the ground to build on.
    static engine::Rect arena();

    static constexpr const char* path_map = "new/map/mobile_";
    static constexpr const char* path_lifetower = "new/lifetower/";

    static inline engine::Ref<engine::Node> objMap;
    static inline engine::Ref<engine::Node> objLimit;
    static inline engine::Ref<engine::Node> objLifetower;
    static inline std::vector<engine::Ref<engine::Node>> spawnPoints;
    // Raised by enemies meanwhile.
    static PerBattle<std::vector<engine::Ref<engine::Node>>> tomb_instance;
    static inline bool isBuilding_navMesh = false;

private:
    static PerBattle<std::map<int, engine::WalkPath>> pathes;
    static inline std::string navMeshPath;
    static inline int navMeshDataInstance = 0;

public:
    // --- Nothing in the game calls these. ---
    static void Build_navMesh();
    static void Set_posCenter();
    static void Set_posUpside();

    // Ways kept by an id; an empty one takes the id away.
    static void Add_path(int id, engine::WalkPath path);
    static bool isPath(int id) { return pathes.contains(id); }
    static const engine::WalkPath& getPath(int id) { return pathes.at(id); }
};

}  // namespace orvanthal
