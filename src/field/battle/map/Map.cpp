#include "battle/map/Map.h"

#include "app/tool/tool.h"
#include "app/tool/v.h"
#include "battle/map/Minimap.h"
#include "platform/drawing/Picture.h"
#include "platform/drawing/Sprite.h"
#include "platform/navigation/Navigation.h"
#include "platform/physics/Collider.h"
#include "platform/random/Random.h"
#include "platform/scene/Templates.h"
#include "player/store/userData.h"
#include "towers/lifetower/Lifetower.h"

namespace orvanthal {
namespace {

constexpr int mapsInFolder = 20;

engine::Node& layout() { return v::trIngame().Get("layout"); }

void removeFromLayout(std::string_view name) {
    if (engine::Node* node = layout().Find(name)) node->Destroy();
}

engine::Node& putInLayout(const std::string& template_, std::string name, engine::Vec2 position) {
    removeFromLayout(name);
    engine::Node& node = engine::Templates::Make(template_, layout());
    node.Rename(std::move(name));
    node.SetScale(v::default_size);
    node.SetWorldPosition(position);
    node.SetActive(true);
    return node;
}

// What a designer may have switched on or off to look at the map.
void prepareParts(engine::Node& map) {
    for (const char* part :
         {"outside", "nav", "nav/col_nav", "nav/field", "tombs", "pos_base", "decoration"}) {
        map.Get(part).SetActive(true);
    }
    for (engine::Node* ground : map.Get("nav/col_nav").Children()) {
        if (auto* sprite = ground->Find<engine::Sprite>()) sprite->SetColor(v::color_trans);
    }
    if (engine::Node* guide = map.Find("guide")) guide->SetActive(false);
    if (engine::Node* border = map.Find("boundingbox")) {
        border->SetActive(true);
    } else {
        tool::tshow_error("NO BOUNDINGBOX");
    }
}

}  // namespace

PerBattle<std::vector<engine::Ref<engine::Node>>> Map::tomb_instance;
PerBattle<std::map<int, engine::WalkPath>> Map::pathes;

void Map::Init(std::string_view map_type, int map_id) {
    Make_bg(map_type, map_id);
    Make_lifetower(userData::selected_lifeTowerId());
    v::trCam().SetWorldPosition(objLifetower->WorldPosition());
    Minimap::Init();
}

void Map::End() {
    Minimap::End();
    removeFromLayout("map");
    removeFromLayout("lifetower");
    spawnPoints.clear();
    engine::Navigation::Remove(std::exchange(navMeshDataInstance, 0));
}

void Map::Make_bg(std::string_view map_type, int target_map_id) {
    std::string folder = path_map + std::string(map_type) + "/";
    if (map_type == "tiny") folder += tool::StrN(target_map_id / mapsInFolder) + "/";
    const std::string id = tool::StrN(target_map_id);

    // A map is as large as many windows together, and the next battle is mostly on the same one.
    static std::string lastMap;
    if (lastMap != folder + id) {
        engine::Templates::Forget(std::exchange(lastMap, folder + id));
        engine::Pictures::ForgetUnused();  // each land has its own
    }
    objMap = putInLayout(lastMap, "map", layout().WorldPosition());
    prepareParts(*objMap);
    const std::vector<engine::Node*> tombs = objMap->Get("tombs").Children();
    spawnPoints.assign(tombs.begin(), tombs.end());
    objLimit = objMap->Get("limit");
    Load_navMeshData(folder + "nav/" + id);
    Show_limit(false);
}

void Map::Make_lifetower(int uniqueId) {
    const std::string id = tool::StrN(userData::Get_itemId("lifetower", uniqueId));
    objLifetower = putInLayout(path_lifetower + id, "lifetower", objMap->Get("pos_base").WorldPosition());
    objLifetower->Get("selector").SetActive(false);
    objLifetower->Add<Lifetower>().Init(uniqueId);
}

void Map::Load_navMeshData(std::string_view path) {
    navMeshPath = path;
    navMeshDataInstance = engine::Navigation::Load(navMeshPath);
}

// Loading a ground is what builds its tiles.
void Map::Build_navMesh() {
    isBuilding_navMesh = true;
    navMeshDataInstance = engine::Navigation::Load(navMeshPath);
    isBuilding_navMesh = false;
}

void Map::Show_limit(bool show) {
    if (objLimit) objLimit->SetActive(show);
}

void Map::Set_posCenter() { objMap->SetWorldPosition(v::zero); }
void Map::Set_posUpside() { objMap->SetWorldPosition(layout().Get("pos_map").WorldPosition()); }

engine::Vec2 Map::pos_base() {
    return objLifetower ? objLifetower->Get("pos_center").WorldPosition() : v::zero;
}

engine::Vec2 Map::spawnPoint_random() {
    if (spawnPoints.empty()) return v::zero;
    return engine::Random::OneOf(spawnPoints)->WorldPosition();
}

engine::Rect Map::field() {
    return objMap ? objMap->Get<engine::Sprite>("nav/field").Bounds() : engine::Rect{};
}

engine::Rect Map::gates() {
    constexpr engine::Rect gate{{-17, -10}, {17, 28}};
    std::vector<engine::Vec2> corners;
    for (const auto& point : spawnPoints) {
        corners.push_back(point->WorldPosition() + gate.min);
        corners.push_back(point->WorldPosition() + gate.max);
    }
    return engine::Rect::Around(corners);
}

engine::Rect Map::arena() {
    constexpr engine::Vec2 footOfLifetower{0, -18};
    engine::Rect all = gates().Including(objLifetower->WorldPosition() + footOfLifetower);
    for (engine::Node* ground : objMap->Get("nav/col_nav").Children()) {
        if (ground->Name() != "cell") continue;
        const engine::Rect lawn = ground->Find<engine::Collider>()->Bounds();
        all = all.Including(lawn.min).Including(lawn.max);
    }
    return all;
}

void Map::Add_path(int id, engine::WalkPath path) {
    if (path.corners.empty()) {
        pathes.erase(id);
    } else {
        pathes[id] = std::move(path);
    }
}

}  // namespace orvanthal
