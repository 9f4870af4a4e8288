/*
 * Answers the shop's questions about an item by its id: whether it is on sale, whether it is used
 * up for the day, and what it brings. Of looks the id up in a table of special offers and falls
 * back on one usual offer; the other functions then call what that offer holds. An entry names
 * just the fields in which it differs, and the rest keep the defaults of ShopOffer.
 */
#include "shop/offers/ShopOffer.h"

#include <algorithm>
#include <iterator>
#include <vector>

#include "app/config/config_limit.h"
#include "data/shop/json_shop.h"
#include "items/generators/Rewards_generator.h"
#include "platform/base/OrderedMap.h"
#include "player/store/userData.h"
#include "player/wallet/Resource.h"
#include "progress/rewards/Rewards.h"
#include "shop/Lobby_shop_item.h"
#include "shop/Lobby_shop_tap.h"
#include "shop/offers/Lobby_shop_itemBox.h"
#include "shop/offers/Lobby_shop_itemShopId4.h"
#include "shop/offers/Lobby_shop_item_5.h"
#include "shop/offers/Lobby_shop_item_6.h"
#include "shop/offers/Lobby_shop_item_70.h"
#include "shop/shopLabels.h"
#include "shop/store/iap.h"

namespace orvanthal {
namespace {

// Both the sale test and the drawing go through here, so the cell shows the very tower that was
// tested. A negative result takes the cell off sale in IsOnSale.
int towerOfCell(int id) { return Lobby_shop_tap::selected_unit(Lobby_shop_tap::Get_unitGrade(id)); }

constexpr ShopOffer towerOfDay{
    .goodOfDay = towerOfCell,
    .name = NameWithTower,
    .draw =
        [](Lobby_shop_item& cell) {
            const int id = cell.shopId;
            cell.SetUI_randomTowerBox(towerOfCell(id), Lobby_shop_tap::Get_unitGrade(id));
        },
};

// What is inside, and after how many a sure item comes, stands in Lobby_shop_itemBox.cpp.
constexpr ShopOffer rareBox{
    .rewards = Lobby_shop_itemBox::Make_rewards,
    .payAdvert = [](int id, int) { return Lobby_shop_itemBox::Get_reward_byAd(id); },
    .noteBought = Lobby_shop_itemBox::NoteBought,
    .draw = Lobby_shop_itemBox::SetUI,
};
// Boxes 61, 62 and 64 differ from 65 and 66 in this flag alone, which IsOneCalling reads.
constexpr ShopOffer box = [] {
    ShopOffer offer = rareBox;
    offer.callsFromLobby = true;
    return offer;
}();

// The build sees that each of these ids has a row in hosted/tables/shop.csv.
const engine::IdMap<ShopOffer> specialOffers{
    {4,
     {.isOnSale = [](int) { return !userData::IsComplete_shopItem4(); },
      .payAdvert = [](int, int step) { return Lobby_shop_itemShopId4::Get_reward_byAd(step); },
      .prepare = Lobby_shop_itemShopId4::Init,
      .draw =
          [](Lobby_shop_item& cell) {
              cell.SetUI_amounts();
              Lobby_shop_itemShopId4::SetUI(cell.GetNode());
          }}},
    {5,
     {.limitOfDay = 1,
      .leftToday = Lobby_shop_item_5::leftToday,
      .beginDay = Lobby_shop_item_5::BeginDay,
      .noteBought = Lobby_shop_item_5::NoteBought}},
    {6,
     {.limitOfDay = Lobby_shop_item_6::limitOfDay,
      .leftToday = Lobby_shop_item_6::leftToday,
      .beginDay = Lobby_shop_item_6::BeginDay,
      .noteBought = Lobby_shop_item_6::NoteBought}},
    {51, towerOfDay},
    {52, towerOfDay},
    {53, towerOfDay},
    {54, towerOfDay},
    {61, box},
    {62, box},
    {64, box},
    {65, rareBox},
    {66, rareBox},
    {70,
     {.onceKey = "STARTERPACK",
      .rewards = Lobby_shop_item_70::Make_rewards,
      .draw = Lobby_shop_item_70::SetUI}},
};

constexpr ShopOffer usualOffer;

}  // namespace

const ShopOffer& ShopOffer::Of(int id) {
    const ShopOffer* offer = specialOffers.Find(id);
    return offer ? *offer : usualOffer;
}

engine::Task<bool> ShopOffer::IsOnSale(int id) {
    const ShopOffer& offer = Of(id);
    if (!offer.isOnSale(id) || offer.goodOfDay(id) < 0) co_return false;
    // The wallet comes last because it has to be awaited, and only an offer with a onceKey needs
    // the answer.
    if (!offer.onceKey) co_return true;
    const int bought = co_await Resource::getValue(offer.onceKey);
    co_return bought < 1;
}

bool ShopOffer::IsUsedUp(int id) {
    const ShopOffer& offer = Of(id);
    // A limit of 0 stands for no limit, and leftToday isn't asked then. Item 5 has a limit of 1:
    // its leftToday falls from 1 to 0 with the purchase, and its beginDay brings it back.
    return offer.limitOfDay > 0 && offer.leftToday() <= 0;
}

bool ShopOffer::IsOneCalling() {
    return std::ranges::any_of(specialOffers, [](const auto& entry) {
        return entry.second.callsFromLobby && Lobby_shop_item::IsCooledDown(entry.first);
    });
}

void ShopOffer::BeginDay() {
    // Goes through the special offers only, so an item with a daily count needs an entry in that
    // table to be reset.
    for (const auto& [id, offer] : specialOffers) offer.beginDay();
}

// What the wallet keeps of the sale comes with the goods, in the same write.
Reward_records ShopOffer::Make_rewards(int id, int count) {
    const ShopOffer& offer = Of(id);
    Reward_records rewards = offer.rewards(id, count);
    // For item 70 the list becomes one STARTERPACK and then the seven goods. Once the wallet holds
    // that 1, IsOnSale finds bought < 1 false and the pack is off sale.
    if (offer.onceKey) rewards.insert(rewards.begin(), Rewards_generator::Get_resource(offer.onceKey, 1));
    return rewards;
}

// ---- As usual

bool ShopOffer::isNotOwned(int id) {
    const auto& codes = json_shop::raw_rewards(id);
    // The whole code has to match. removead is looked for first and settles the answer for a row
    // that holds both.
    if (std::ranges::count(codes, "removead") > 0) return !iap::isPurchased_removead;
    if (std::ranges::count(codes, "speed3x") > 0) return !iap::isPurchased_speed3x;
    return true;
}

Reward_records ShopOffer::RewardsOfRow(int id, int count) {
    std::vector<std::string> codes;
    // The codes are repeated, not the finished rewards: a row of two codes bought three times goes
    // to Make_rewards as one list of six.
    for (int i = 0; i < count; ++i) std::ranges::copy(json_shop::raw_rewards(id), std::back_inserter(codes));
    return Rewards::Make_rewards(codes);
}

std::string ShopOffer::nameOfRow(int id) { return json_shop::name(id); }
void ShopOffer::drawGoods(Lobby_shop_item& cell) { cell.SetUI_amounts(); }

}  // namespace orvanthal
