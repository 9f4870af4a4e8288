#include "battle/map/Minimap.h"

#include <algorithm>

#include "app/tool/v.h"
#include "battle/map/Map.h"
#include "battle/map/Minimap_tracker.h"
#include "enemies/Enemy.h"
#include "platform/drawing/Camera.h"
#include "platform/drawing/Sprite.h"
#include "platform/ui/Image.h"

namespace orvanthal {
namespace {

constexpr engine::Vec2 largestSize{150, 280};

// Out of the minimap, which is emptied after each battle.
engine::Node& parkMarker(std::string_view name) {
    engine::Node& marker = Minimap::tr().Get(name);
    marker.SetActive(false);
    marker.SetParentKeepLocal(v::trInstanceUI_full());
    return marker;
}

engine::Node& makeMarker(const engine::Node& template_, engine::Vec2 worldPosition) {
    engine::Node& marker = template_.CloneInto(Minimap::tr());
    Minimap::UpdateMinimapPosition(worldPosition, marker);
    marker.SetActive(true);
    return marker;
}

}  // namespace

engine::Node& Minimap::tr() { return v::trHud_ingame().Get("top/leftTop/minimap"); }

void Minimap::Init() {
    if (!enemyTemplate) enemyTemplate = parkMarker("enemy");
    if (!tombTemplate) tombTemplate = parkMarker("tomb");
    field = Map::field();
    scale = std::min(largestSize.x / field.Width(), largestSize.y / field.Height());
    tr().SetSize(field.Size() * scale);
    tr().Get<engine::Image>().SetPicture(Map::objMap->Get<engine::Sprite>("overview").GetPicture());

    UpdateMinimapPosition(Map::objLifetower->WorldPosition(), tr().Get("base"));
    for (const auto& point : Map::spawnPoints) makeMarker(*tombTemplate, point->WorldPosition());
    v::trSystem().GetOrAdd<Minimap_tracker>();
    isActive = true;
}

void Minimap::End() {
    isActive = false;
    if (auto* tracker = v::trSystem().Find<Minimap_tracker>()) tracker->Destroy();
    if (!enemyTemplate) return;  // never used
    for (engine::Node* child : tr().Children()) {
        if (child->Name() != "imgScreen" && child->Name() != "base") child->Destroy();
    }
    pools.clear();
}

void Minimap::Add_enemy(int uId, Enemy& enemy) {
    if (!isActive) return;
    Remove_enemy(uId);
    pools[uId] = {makeMarker(*enemyTemplate, enemy.GetNode().WorldPosition()), enemy.GetNode()};
}

void Minimap::Remove_enemy(int uId) {
    const auto dot = pools.find(uId);
    if (dot == pools.end()) return;
    dot->second.marker->Destroy();
    pools.erase(dot);
}

// The field lies around the world's origin, as markers do around the middle of the minimap.
void Minimap::UpdateMinimapPosition(engine::Vec2 worldPosition, engine::Node& marker) {
    marker.SetAnchoredPosition(worldPosition * scale);
}

void Minimap::UpdateEnemies() {
    for (const auto& [id, dot] : pools) {
        if (dot.enemy) UpdateMinimapPosition(dot.enemy->WorldPosition(), *dot.marker);
    }
}

void Minimap::UpdateCameraView() {
    const engine::Rect view = v::cam().View().Intersection(field);
    engine::Node& imgScreen = tr().Get("imgScreen");
    imgScreen.SetSize(view.Size() * scale);
    UpdateMinimapPosition(view.Center(), imgScreen);
}

}  // namespace orvanthal
