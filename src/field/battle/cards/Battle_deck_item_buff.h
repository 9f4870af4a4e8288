#pragma once

#include <string_view>
#include <vector>

#include "battle/cards/Battle_deck_item.h"

namespace orvanthal {

class Enemy;

// A power card in the hand: a tap pays for it and lets it act at once. It is spent even if it reaches nobody.
class Battle_deck_item_buff final : public Battle_deck_item {
public:
    void Init(int buffId);
    void SetUI() override;

private:
    int Amount() const override;
    void Press() override;

    void Act();
    void Skill_hpdown(std::string_view kind);
    void Skill_stun();
    void Skill_enemyslow();
    void Add_towerPoint();
    void Set_IncreaseTowerAtk();
    void Spawn_enemy();
    std::vector<engine::Ref<Enemy>> Targets() const;

    int id = 0;
};

}  // namespace orvanthal
