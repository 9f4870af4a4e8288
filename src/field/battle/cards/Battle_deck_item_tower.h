#pragma once

#include "battle/cards/Battle_deck_item.h"

namespace orvanthal {

// A tower card in the hand: a tap shows its details, a pull lifts a copy of the tower over the map.
class Battle_deck_item_tower final : public Battle_deck_item {
public:
    void Init(int ownedId);
    void SetUI() override;

private:
    int Amount() const override;
    void Press() override;
    void Press_rotation();
    void Floating(int fingerId) override;
    std::string Facing() const;

    int uniqueId = 0;
    int towerId = 0;
};

}  // namespace orvanthal
