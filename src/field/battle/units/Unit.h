#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "battle/units/Unit_stat.h"
#include "platform/scene/Node.h"

namespace engine {
class Obstacle;
}

namespace orvanthal {

class Enemies;
class Enemy;
class TowerBehaviour;

// A tower or soldier on the field: its place in the battle, its hit points, its selection marks and its links
// to buff towers. What it does to enemies is up to its behaviour (towers/TowerBehaviour.h).
class Unit final : public engine::Component {
public:
    // Turns the dropped copy of an owned tower into a placed one.
    void Init(int ownedId);

    void TakeDamage(float damage);
    void Die();
    void Remove();
    void MoveTo(float x, float y);  // only soldiers obey
    void Enable_obstaclesAll();

    Enemy* Get_enemyInRange(std::string_view distanceType);  // "close" or "far"
    bool IsAbleToAttack(const Enemy* enemy) const { return stats && stats->IsAbleToAttack(enemy); }
    // Each call rolls the enemy's immunity anew.
    bool IsAbleToIce(Enemy* enemy) const;
    bool IsAbleToKnockback(Enemy* enemy) const;
    bool IsAbleToTeleport(Enemy* enemy) const;

    void Show_selector(bool isShown);
    void Show_range(bool isShown);
    void Set_rangeBox();
    void Show_hitbox(bool isShown);
    void SetUI_hp();
    void SetUI_progressUpgrade();
    void SetUI_badgeUpgrade();

    // Buff towers (Unit_buffLinks.cpp)
    void Check_affectedTowers();
    // The tower under a cell of a buff area, or nullptr. The cell's icon shows whether there is one.
    static Unit* Check_overlap(engine::Node& sensor);
    void AddBuffTargetTowerUniqueId(int id);
    void AddBuffSourceTowerUniqueId(Unit& target, int sourceId);
    void Clear_buffLinks();  // those that it gives and those that it gets

    void update() override;
    void onDestroy() override;

    engine::Ref<engine::Node> trSprite;
    engine::Ref<engine::Node> trBadge_upgrade;
    engine::Ref<Unit_stat> stats;
    int uniqueId = -1;  // of the owned tower, which may be placed many times
    int uniqueId_battle = -1;
    int towerId = -1;
    std::string tower_key;
    std::string type;  // "tower" or "soldier"
    engine::Ref<engine::Node> trCenter;
    engine::Ref<engine::Node> tr_fx_upgrade;
    bool isDead = false;
    std::vector<engine::Ref<engine::Obstacle>> obstacles;
    engine::Ref<Enemies> enemies;
    std::vector<int> buffSourceTowerUniqueIds;  // battle ids of the buff towers that cover it
    std::vector<int> buffTargetTowerUniqueIds;  // and of those that it covers
    engine::Ref<engine::Node> trBuffArea;
    int upgrade_amount_max = 0;
    engine::Ref<engine::Node> progress_upgrade;
    engine::Ref<TowerBehaviour> behaviour;  // empty for a tower that just stands

private:
    void Take_place();
    void Add_parts();
    void Show_arrival();
    void Show_damage(float damage);
    void Show_buffArea(bool isShown);
    bool IsBuffTarget(const Unit* other) const;

    engine::Ref<engine::Node> trUpgradeBar;  // where the bar stands
    bool isMobile = false;
};

}  // namespace orvanthal
