/*
 * Builds the picture tables from the ids in the item data and answers lookups from them. Pre hands
 * the ids of each kind to addSprites or addIcons, which make both key and picture path from kind
 * and number. getIcon reads only what Pre has put into icons, so before Pre it finds nothing.
 */
#include "app/tool/v_sprite.h"

#include "app/tool/tool.h"
#include "data/items/json_artifact.h"
#include "data/items/json_part.h"
#include "data/items/json_totem.h"
#include "data/progress/json_quest.h"

namespace orvanthal {
namespace {

// Kind "part" with id 3 is kept as "icon_part_3" and comes from "new/icon/part/3".
void addSprites(const std::string& kind, const std::vector<int>& ids) {
    for (const int id : ids) {
        const std::string number = tool::StrN(id);
        v_sprite::sprites.Set("icon_" + kind + "_" + number,
                              engine::Pictures::Get("new/icon/" + kind + "/" + number));
    }
}

void addIcons(const std::string& kind, const std::vector<int>& ids) {
    for (const int id : ids) {
        const std::string number = tool::StrN(id);
        v_sprite::icons[kind].Set(number, engine::Pictures::Get("icon/" + kind + "/" + number));
    }
}

}  // namespace

void v_sprite::Pre() {
    sprites.Set("trans", engine::Pictures::Get("ui/transparent"));
    addSprites("artifact", json_artifact::data.Ids());
    addSprites("totem", json_totem::data.Ids());
    addSprites("part", json_part::data.Ids());

    // getIcon knows just these groups and "resource": totems and parts stand in sprites alone.
    addIcons("artifact", json_artifact::data.Ids());
    addIcons("quest", json_quest::data.Ids());
    for (const char* name : {"gem_small", "diamond_small"}) {
        icons["resource"].Set(name, engine::Pictures::Get("new/icon/ui/" + std::string(name)));
    }
}

engine::PictureRef v_sprite::getIcon(std::string_view item_type, std::string_view item_id) {
    const auto* group = icons.Find(item_type);
    // An unknown kind and an unknown id both end as null.
    const engine::PictureRef* icon = group ? group->Find(item_id) : nullptr;
    return icon ? *icon : nullptr;
}

}  // namespace orvanthal
