#pragma once

#include <string>
#include <string_view>
#include <vector>

namespace orvanthal {

// What a draft offers. The more towers stand, the more upgrades and power cards take the place of new towers.
class Battle_cardSelect_picker {
public:
    using Cards = std::vector<std::string>;

    static Cards GenerateCards(std::string_view type);
    static bool Has_offer();  // whether a paid draft would hold any card

    static Cards Get_towerCardsAll();
    static Cards Get_selectableCards(int amount);
    static Cards Get_towerCards(int amount);
    static Cards Get_upgradeCards(int amount);  // no two of one slot number
    static std::string Get_buffCard();          // often none: empty

    // How many of three cards are towers, for a roll from 0 to 1.
    static int TowerCardCount(int towerKinds, int upgradeKinds, int placed, float roll);
    static float BuffChance(int placed);
    static std::vector<int> DeckTowers();  // unique ids, without the empty slots
};

}  // namespace orvanthal
