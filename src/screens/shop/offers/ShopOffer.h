#pragma once

#include <string>

#include "items/generators/Reward_record.h"
#include "platform/tasks/Task.h"

namespace engine {
class Node;
}

namespace orvanthal {

class Lobby_shop_item;

// What is special about an offer of the shop: its row in ShopOffer.cpp, under the id that it has in
// hosted/tables/shop.csv. Most offers need none, and a row says only what isn't as usual. The README of shop/
// tells what else belongs to a new offer.
struct ShopOffer {
    // ---- Is it on sale?
    // Once for each player: the resource with this key comes with it, and stays in the wallet.
    const char* onceKey = nullptr;
    // Usually always, but what lasts for ever isn't sold again.
    bool (*isOnSale)(int id) = isNotOwned;
    // Lobby_shop::Check_new tells while its advert can be watched. Nothing in the lobby shows that yet.
    bool callsFromLobby = false;

    // ---- How many are left today?
    int limitOfDay = 0;  // 0: as many as one likes
    int (*leftToday)() = nullptr;
    void (*beginDay)() = [] {};

    // ---- What does it give?
    // Usually the reward codes of its row in the table, so many times.
    Reward_records (*rewards)(int id, int count) = RewardsOfRow;
    // For the advert "shop_<id>", or that of a step, "shopId<id>_<step>".
    engine::Task<> (*payAdvert)(int id, int step) = nullptr;
    // Where each day brings another: which it is, below 0 when it is gone.
    int (*goodOfDay)(int id) = [](int) { return 0; };

    // ---- What is noted in the player's progress, together with the price?
    void (*noteBought)(int id, int count) = [](int, int) {};

    // ---- How is it drawn?
    std::string (*name)(int id) = nameOfRow;
    void (*prepare)(engine::Node& cell) = [](engine::Node&) {};  // wires buttons of its own, once
    // Price and limit are there by then. Usually name, description and amounts.
    void (*draw)(Lobby_shop_item& cell) = drawGoods;

    static const ShopOffer& Of(int id);
    static engine::Task<bool> IsOnSale(int id);
    static bool IsUsedUp(int id);
    static bool IsOneCalling();  // from the lobby
    static void BeginDay();
    static Reward_records Make_rewards(int id, int count);
    static Reward_records RewardsOfRow(int id, int count);

private:
    static bool isNotOwned(int id);
    static std::string nameOfRow(int id);
    static void drawGoods(Lobby_shop_item& cell);
};

}  // namespace orvanthal
