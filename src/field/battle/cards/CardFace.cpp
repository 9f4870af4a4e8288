#include "battle/cards/CardFace.h"

#include "app/tool/Filled.h"
#include "app/tool/tool.h"
#include "app/widgets/PricePips.h"
#include "battle/Battle.h"
#include "data/battle/json_buffcard.h"
#include "data/battle/json_unit.h"
#include "data/battle/json_unit_upgrade.h"
#include "platform/scene/Node.h"
#include "platform/ui/Image.h"
#include "platform/ui/Text.h"
#include "player/store/userData.h"

namespace orvanthal {
namespace {

int towerOf(const Card& card) { return userData::Get_itemId("unit", card.id); }

std::string nameOf(const Card& card) {
    if (card.kind == Card::Kind::Buff) return json_buffcard::Get_name(card.id);
    if (card.kind == Card::Kind::Upgrade) return CardFace::UpgradeName(towerOf(card), card.slot);
    return json_unit::name(towerOf(card));
}

}  // namespace

void CardFace::Show(engine::Node& item, const Card& card) {
    item.Get<engine::Text>("t").SetText(nameOf(card));
    item.Get<engine::Image>("icon").SetPicture(Icon(card));
    PricePips(item.Get("exp"), Price(card));

    const bool isTower = card.kind == Card::Kind::Tower;
    engine::Node& grade = item.Get("icon/grade");
    grade.SetActive(isTower);
    if (isTower)
        grade.Get<engine::Image>().SetColor(tool::GetGradeColor(userData::Get_gradeId("unit", card.id)));
}

void CardFace::Show_count(engine::Node& item, int count) {
    item.Get("amount").SetActive(count > 1);
    item.Get<engine::Text>("amount/t").SetText(tool::StrN(count));
}

void CardFace::Show_able(engine::Node& item, int price) {
    item.Get("dis").SetActive(Battle::tower_point < price);
}

int CardFace::Price(const Card& card) {
    if (card.kind == Card::Kind::Buff) return json_buffcard::Get_price(card.id);
    if (card.kind == Card::Kind::Upgrade) return json_unit::getUpgradePriceIngame(towerOf(card), card.slot);
    return json_unit::price_spawn(towerOf(card));
}

std::string CardFace::Icon(const Card& card) {
    if (card.kind == Card::Kind::Buff) return "new/icon/buffcard/" + tool::StrN(card.id);
    const std::string tower = tool::StrN(towerOf(card));
    if (card.kind == Card::Kind::Upgrade) return "new/icon/upgrade/" + tower + "_" + tool::StrN(card.slot);
    return "new/icon/unit/" + tower;
}

std::string CardFace::UpgradeName(int towerId, int slot) {
    const int id = json_unit_upgrade::Get_id(json_unit::getUpgradeKeyIngame(towerId, slot));
    return Filled(json_unit_upgrade::name(id), {{"##", json_unit_upgrade::Get_strAmount(id)}});
}

std::string CardFace::Facing(int towerId, std::string_view dir) {
    return dir == "up" ? tool::StrN(towerId) : tool::StrN(towerId) + "_" + std::string(dir);
}

}  // namespace orvanthal
