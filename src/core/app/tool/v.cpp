/*
 * Gives the rest of the game its shared scene nodes, camera, fonts, language code and icons. Nodes
 * are found by path or tag at the first call and kept in a static of their accessor, so later
 * calls skip the search. The font follows the saved language, or the device's while no system data
 * is loaded. Icons come from v_sprite where it has one and from a picture path otherwise.
 */
#include "app/tool/v.h"

#include <cmath>

#include "app/config/config_system.h"
#include "app/tool/tool.h"
#include "app/tool/v_sprite.h"
#include "platform/device/Device.h"
#include "platform/drawing/Camera.h"
#include "platform/drawing/Display.h"
#include "platform/random/Random.h"
#include "platform/scene/Scene.h"
#include "player/store/userData.h"

namespace orvanthal {
namespace {

// A node that is looked up once and kept for as long as it stands in the scene. One that is missing is looked
// for again every time.
class Place {
public:
    // Only the pointer is kept, so the path must outlive the Place; the accessors below pass
    // literals.
    explicit Place(const char* path) : path(path) {}

    engine::Node& operator()() {
        if (node) return *node;
        engine::Node& found = engine::Scene::Get(path);
        if (!found.IsStandIn()) node = found;
        return found;
    }

private:
    const char* path;
    engine::Ref<engine::Node> node;
};

// The reference belongs to the caller and serves as its cache. While no node has the tag, each
// call searches again and returns nullptr, so callers have to check.
engine::Node* tagged(engine::Ref<engine::Node>& node, const char* tag) {
    if (!node) node = engine::Scene::FindByTag(tag);
    return node.Get();
}

// Asks v_sprite first and loads the picture at the path in otherwise only when that gives nothing.
engine::PictureRef kept(std::string_view group, std::string_view id, const std::string& otherwise) {
    const engine::PictureRef icon = v_sprite::getIcon(group, id);
    return icon ? icon : engine::Pictures::Get(otherwise);
}

}  // namespace

// clang-format off
engine::Node& v::trCanvas() { static Place place("canvas"); return place(); }
// Each accessor has a static Place of its own, made at its first call. A path that is renamed in
// the scene has to be changed here as well.
engine::Node& v::trIngame() { static Place place("ingame"); return place(); }
engine::Node& v::trUI() { static Place place("ui_new"); return place(); }
engine::Node& v::trUI_new() { return trUI(); }
engine::Node& v::trLayout_fx() { static Place place("canvas/ui_new/instanceUI_bottom"); return place(); }
engine::Node& v::trSystem() { static Place place("_system"); return place(); }
engine::Node& v::trSystemBattle() { static Place place("_system/battle"); return place(); }
engine::Node& v::trBullet() { static Place place("ingame/layout/bullet"); return place(); }
engine::Node& v::trHud_ingame() { static Place place("canvas/ui_new/window/hud_ingame"); return place(); }
engine::Node& v::trFxs() { static Place place("ingame/layout/fx"); return place(); }
engine::Node& v::trCam() { static Place place("cam_root/pivot/cam"); return place(); }
engine::Node& v::trCam_lifetower() { static Place place("cam_lifetower"); return place(); }
engine::Node& v::trPool() { static Place place("pool"); return place(); }
engine::Node& v::trHudDynamic() { static Place place("ingame/hud_dynamic"); return place(); }
engine::Node& v::trPoolObj() { static Place place("ingame/layout/poolObj"); return place(); }
engine::Node& v::trDialogs() { static Place place("ui_new/window/layer_dialogs"); return place(); }
engine::Node& v::trWindow() { static Place place("ui_new/window"); return place(); }
engine::Node& v::trInstanceUI() { static Place place("ui_new/instanceUI_top"); return place(); }
engine::Node& v::trInstanceUI_full() { static Place place("ui_new/trInstanceUI_full"); return place(); }
engine::Node& v::trHud() { static Place place("ui_new/window/hud"); return place(); }
engine::Node& v::trUnits() { static Place place("ingame/layout/units"); return place(); }
engine::Node& v::trEnemy() { static Place place("ingame/layout/enemy"); return place(); }
engine::Node& v::trPools() { static Place place("ingame/layout/pools"); return place(); }
engine::Node& v::trUIs() { static Place place("ingame/layout/uis"); return place(); }
engine::Node& v::trLayerDrag() { static Place place("layer_drag"); return place(); }
engine::Node* v::trResourceIdea() { static engine::Ref<engine::Node> node; return tagged(node, "hud_idea"); }
engine::Node* v::trResourceGem() { static engine::Ref<engine::Node> node; return tagged(node, "hud_gem"); }
engine::Node* v::trResourceDiamond() { static engine::Ref<engine::Node> node; return tagged(node, "hud_diamond"); }
engine::Node* v::trResourceCoin() { static engine::Ref<engine::Node> node; return tagged(node, "hud_coin"); }
// clang-format on

engine::Camera& v::cam() {
    static engine::Ref<engine::Camera> camera;
    // Looked up through trCam() again once the kept reference is empty.
    if (!camera) camera = trCam().Get<engine::Camera>();
    return *camera;
}

engine::Vec2 v::pos_camera_top() {
    const engine::Vec2 screen = engine::Display::Size();
    // The ratio loses its fraction: 1080 x 1920 gives 0 and a height of -9.3, 1920 x 1080 gives 1
    // and -8.3.
    return {0, std::trunc(screen.x / screen.y) - 9.3f};
}

engine::Vec2 v::pos_cam_current() { return trCam().WorldPosition(); }

engine::FontRef v::font() {
    // The saved language can be read only once the system data is there; texts shown earlier use
    // the device's language.
    const std::string language = userData::data_sys.empty() ? system_language() : userData::language();
    // The table is built once, but the language is read at every call, so a change of language
    // takes effect at the next one. Languages not listed, such as "en" and "kr", use "main".
    static const engine::OrderedMap<const char*> names{
        {"id", "chinese"}, {"vn", "chinese"}, {"es", "chinese"},
        {"ru", "chinese"}, {"fr", "chinese"}, {"de", "chinese"},
        {"pt", "chinese"}, {"cn", "chinese"}, {"tw", "chineseTraditional"},
        {"th", "thai"},    {"jp", "japanese"}};
    const char* const* name = names.Find(language);
    return engine::Font::Get(name ? *name : "main");
}

engine::FontRef v::font_num() { return engine::Font::Get("main"); }

std::string v::strAppVersion() {
    // An empty market marks a development build.
    return "v" + engine::Device::AppVersion() + (config_system::market().empty() ? ". DEV" : "");
}

std::string v::system_language() {
    // Some phones call Indonesian "in".
    static const engine::OrderedMap<std::string> codes{{"fr", "fr"}, {"de", "de"}, {"id", "id"}, {"in", "id"},
                                                       {"ja", "jp"}, {"ko", "kr"}, {"pt", "pt"}, {"ru", "ru"},
                                                       {"es", "es"}, {"th", "th"}, {"vi", "vn"}};
    const std::string language = engine::Device::Language();
    // The script of Chinese depends on the region. With a region not named here the code goes on
    // to the table, which has no "zh", and ends at "en".
    if (language == "zh") {
        const std::string region = engine::Device::Region();
        if (region == "CN" || region == "SG") return "cn";
        if (region == "TW" || region == "HK" || region == "MO") return "tw";
    }
    const std::string* code = codes.Find(language);
    return code ? *code : "en";
}

engine::PictureRef v::sprites(std::string_view name) { return v_sprite::sprites.At(name); }
engine::PictureRef v::getSprite_trans() { return engine::Pictures::Get("ui/transparent"); }

// Inactive matters only for "weapon", "upgrade_item" and "soldier": number 12 is then
// "icon/item/12_dis". When active, v_sprite is asked for "12" in the group of that type, and
// "icon/research/12" steps in if it has none.
engine::PictureRef v::getIcon(std::string_view item_type, int item_id, bool isActive) {
    const std::string type(item_type);
    const std::string id = tool::StrN(item_id);
    if (type == "quest") return kept("quest", id, "icon/quest/" + id);
    if (type == "artifact") return kept("artifact", id, "icon/research/" + id);
    if (type == "weapon" || type == "upgrade_item" || type == "soldier") {
        if (!isActive) return engine::Pictures::Get("icon/item/" + id + "_dis");
        return kept(type, id, "icon/research/" + id);
    }
    if (type == "box" || type == "invention") return engine::Pictures::Get("icon/" + type + "/" + id);
    if (type == "tomb") return engine::Pictures::Get("icon/ui/tomb");
    if (type == "uiBlank") return engine::Pictures::Get("ui/box64_trans");
    // For resources the type itself is the picture's name and item_id plays no part. A type that
    // matches nothing gets the "ui/icon_ready" picture.
    for (const char* resource : {"gem", "gem_small", "diamond", "diamond_small", "coin_small", "key_small"}) {
        if (type == resource) return kept("resource", type, "icon/resource/" + type);
    }
    return engine::Pictures::Get("ui/icon_ready");
}

float v::randomValue(float baseValue, std::string_view type) {
    // Zero and negative bases give 0, which also keeps the lower limit below the upper one.
    if (baseValue <= 0) return 0;
    // For a base of 10 the limits are 8 and 12 by default, 0 and 10 for "full", 5 and 10 for
    // "half".
    float from = 0.8f;
    float to = 1.2f;
    if (type == "full" || type == "half") {
        from = type == "half" ? 0.5f : 0;
        to = 1;
    }
    // Cutting goes downwards, so 9.876 becomes 9.87. A tiny base can end at 0: 0.01 may draw
    // 0.008, which is 0.8 after the multiplication and 0 after the floor.
    return std::floor(engine::Random::Between(baseValue * from, baseValue * to) * 100) / 100;
}

}  // namespace orvanthal
