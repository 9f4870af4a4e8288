#pragma once

#include <string>
#include <vector>

#include "app/config/config_price.h"
#include "app/state/PerBattle.h"
#include "platform/base/OrderedMap.h"

namespace engine {
class Node;
}

namespace orvanthal {

// The hand of one battle: the cards that were drafted and not yet used, what later drafts may still offer,
// the draw button, and the cancel area that takes the hand's place while a tower is dragged. Towers go by the
// unique id of the owned tower. Upgrade cards have no item in the hand: the upgrade panel spends them.
class Battle_deck {
public:
    struct TowerCard {
        std::string dir = "up";
        int amount = 0;
    };
    using UpgradeCounts = engine::IdMap<engine::IdMap<int>>;  // by tower, then by slot

    static constexpr int price_draw = config_price::PRICE_CARD_DRAW;

    static void Init();  // also opens the first draft
    static void Init_data();
    static void End();

    static void AddCards(const std::vector<std::string>& cards);
    static void Charge_upgradePool(int uniqueId);
    // Leaves what the first tower costs: points come from enemies, and these wait for it.
    static bool CanPay_draw();
    static void Press_draw();

    static void RefreshUI();
    static void RefreshUI_able();  // only what the tower points can pay for

    static std::string Get_towerDir(int uniqueId);  // "up", "right", "down" or "left"
    static void Set_towerDir(int uniqueId, std::string dir);
    static void SetRotate(int uniqueId);
    static int Get_towerAmount(int uniqueId);

    // Each takes one card and tells how many like it are left.
    static int Consume_tower_card(int uniqueId);
    static int Consume_upgrade_card(int uniqueId, int slot);
    static int Consume_buff_card(int id);
    static bool Has_upgrade_card(int uniqueId, int slot);
    static void SetTowerPlaced(int uniqueId);

    static void Show_cancelArea();
    static void Hide_cancelArea();
    static void Hovering_cancelArea(bool on);
    static float y_cancelLine();  // in the world

    static engine::Node& trContent();

    // In the hand; an entry goes with its last card.
    static PerBattle<engine::IdMap<TowerCard>> deck_cards_current;
    static PerBattle<UpgradeCounts> upgrade_cards_current;
    static PerBattle<engine::IdMap<int>> buff_cards_current;
    static PerBattle<engine::IdMap<int>> buff_cards_used;  // all that entered the hand in this battle
    // What paid drafts may still offer.
    static PerBattle<engine::IdMap<int>> tower_card_left;
    static PerBattle<UpgradeCounts> upgrade_card_left;

    static inline bool isHoveringCancel = false;

private:
    static void Add_towerCard(int uniqueId);
    static void Add_upgradeCard(int uniqueId, int slot);
    static void Add_buffCard(int id);

public:
    // --- Nothing in the game calls these. ---
    static void Set_towerAmount(int uniqueId, int amount);
};

}  // namespace orvanthal
