#include "battle/pools/Pool.h"

#include "app/tool/v.h"
#include "platform/drawing/Sprite.h"
#include "platform/resources/Resources.h"
#include "platform/scene/Templates.h"
#include "platform/ui/Image.h"
#include "platform/ui/Text.h"

namespace orvanthal {
namespace {

engine::Node* layerOf(const std::string& type, const std::string& path) {
    if (type == "zombie" || type == "base" || type == "boss" || type == "soldier") return &v::trUnits();
    if (type == "fx") return &v::trFxs();
    if (type == "ui") return &v::trInstanceUI();
    if (type == "bullet" && engine::Resources::File("templates", path)) return &v::trIngame();
    return nullptr;
}

bool isWidget(const engine::Node& obj) {
    return !obj.FindAllBelow<engine::Text>().empty() || !obj.FindAllBelow<engine::Image>().empty();
}

}  // namespace

engine::Node* Pool::getObj(const std::string& item_type, const std::string& item_name) {
    const std::string path = item_type + "/" + item_name + (item_type == "soldier" ? "/obj" : "");
    engine::Node* layer = layerOf(item_type, path);
    if (!layer) return nullptr;
    engine::Node& obj = engine::Templates::Make(path, *layer);
    // Words and widgets that belong to a place of the battle stand with the bars and numbers.
    if (item_type == "fx" && isWidget(obj)) obj.SetParentKeepLocal(v::trHudDynamic());
    obj.SetWorldPosition(v::zero);
    obj.SetScale(v::one);
    obj.Rename(item_name);
    return &obj;
}

void Pool::Reset() { v::trPools().DestroyChildren(); }

void Pool::End() {
    Reset();
    // The cover that fades the screen is part of the scene.
    for (engine::Node* child : v::trInstanceUI().Children()) {
        if (child->Name() != "black") child->Destroy();
    }
    v::trFxs().DestroyChildren();
    for (engine::Sprite* sprite : v::trUIs().FindAllBelow<engine::Sprite>()) sprite->GetNode().Destroy();
}

}  // namespace orvanthal
