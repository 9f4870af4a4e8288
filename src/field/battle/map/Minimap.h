#pragma once

#include <map>

#include "platform/base/Rect.h"
#include "platform/scene/Node.h"

namespace orvanthal {

class Enemy;

// The overview in the HUD's corner: the map's ground, the life tower, the spawn points, a dot for each
// enemy, and a frame around what the camera shows.
class Minimap {
public:
    static void Init();
    static void End();

    static void Add_enemy(int uId, Enemy& enemy);
    static void Remove_enemy(int uId);

    static void UpdateMinimapPosition(engine::Vec2 worldPosition, engine::Node& marker);
    static void UpdateEnemies();
    static void UpdateCameraView();

    static engine::Node& tr();
    static inline bool isActive = false;

private:
    struct Dot {
        engine::Ref<engine::Node> marker;
        engine::Ref<engine::Node> enemy;
    };

    static inline engine::Ref<engine::Node> enemyTemplate;
    static inline engine::Ref<engine::Node> tombTemplate;
    static inline engine::Rect field;
    static inline float scale = 1;           // from this map to the minimap
    static inline std::map<int, Dot> pools;  // by the enemy's unique id
};

}  // namespace orvanthal
