#pragma once

#include <optional>
#include <string>

#include "items/generators/Reward_record.h"
#include "platform/tasks/Task.h"

namespace orvanthal {

class Lobby_shop_item;

// The boxes of the shop, by their shop id. Each counts how many were opened, and every so many adds an item
// of a sure grade: the pity. One purchase brings at most one of those; what is counted beyond carries over.
class Lobby_shop_itemBox {
public:
    struct Pity {
        int count;  // boxes so far
        int threshold;
        int grade;
    };

    static void SetUI(Lobby_shop_item& cell);
    static Reward_records Make_rewards(int id, int count);

    static std::optional<Pity> Get_pity(int id);  // nothing when the save names a step that doesn't exist
    static std::string pityLine(int id, const Pity& pity);
    // Adds the sure item if so many more boxes earn it. NoteBought counts them, once they were given.
    static void Add_pityExtra(int id, int count, Reward_records& rewards);
    static void NoteBought(int id, int count);

    static engine::Task<> Get_reward_byAd(int id);

private:
    static void Advance(int id, int count);

    static inline bool isGranting = false;
};

}  // namespace orvanthal
