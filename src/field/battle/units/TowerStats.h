#pragma once

#include <string_view>
#include <vector>

#include "data/battle/json_unit.h"
#include "platform/base/OrderedMap.h"
#include "platform/base/Vec2.h"
#include "platform/scene/Component.h"
#include "player/store/Record.h"

namespace orvanthal {

class Enemy;

// What the stats of a placed tower and of the life tower share: whom the tower can hit, and the upgrades that
// were bought in this battle.
class TowerStats : public engine::Component {
public:
    enum class Distance { Close, Far };

    bool IsAbleToAttack(const Enemy* enemy) const;
    // The nearest or the farthest enemy that it can hit; of two alike, the one found first.
    Enemy* Get_enemyInRange(engine::Vec2 center, float range, Distance distance) const;

    Record* stats_base = nullptr;           // ItemManager's own, shared by all copies of an owned tower
    std::vector<UpgradeCard> upgradeCards;  // one a slot
    engine::OrderedMap<engine::IdMap<int>> ingame_upgrades;  // purchases by kind and upgrade id
    Record stats_final;                                      // the base with these purchases

    bool has_targetAir = false, has_targetGround = false, has_targetUnderground = false;
    bool is_seek = false, is_portal = false, is_ice = false, is_knockback = false;
    bool is_myStun = false;
    float hp = 0;

protected:
    // All purchases of one upgrade.
    struct Purchase {
        int id;
        std::string_view stat_key;
        bool isRate;
        float total;  // the upgrade's amount, as often as it was bought
    };

    void Read_tower(int towerId, int uniqueId);
    std::vector<Purchase> Purchases() const;
    static float UpgradedCoolAtk(float base, const Purchase& purchase);

public:
    // --- Nothing in the game calls these. ---
    bool has_seek = false, has_portal = false, has_ice = false, has_knockback = false;
    int upgrade_card_usage(int slot) const { return upgradeCards.at(static_cast<size_t>(slot)).usage; }
};

}  // namespace orvanthal
