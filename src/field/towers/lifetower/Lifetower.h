#pragma once

#include <string>

#include "platform/scene/Node.h"
#include "towers/lifetower/Lifetower_stat.h"

namespace orvanthal {

class Enemy;

// The player's base, to which the enemies walk. It defends itself with the weapon of its kind, and shows its
// range when it is tapped.
class Lifetower final : public engine::Component {
public:
    void Init(int ownedId);

    void Set_selector();  // a tap; it counts once the first tower stands
    void Set_unselect();
    void Show_range(bool isShown);
    void Set_rangeBox();

    Enemy* Get_enemyInRange();  // the nearest
    bool IsAbleToAttack(const Enemy* enemy) const { return stats && stats->IsAbleToAttack(enemy); }

    int towerId = -1;
    int uniqueId = -1;
    std::string tower_key;
    bool isSelected = false;
    engine::Ref<engine::Node> tr_fx_upgrade;
    engine::Ref<engine::Node> trCenter;
    engine::Ref<Lifetower_stat> stats;
    bool isInitialized = false;

private:
    void Add_weapon();
    void Show_selected(bool selected);
};

}  // namespace orvanthal
