/*
 * Links buff towers with the towers that stand on the cells of their area. Check_affectedTowers
 * asks physics what is on each cell, lets the table of buff targets decide whether it counts, and
 * notes the pair on both sides by battle id; a new target also makes the giver hand out its buffs.
 * Clear_buffLinks undoes the pairs from both ends, and Show_buffArea runs the same search only to
 * light the icons.
 */
#include <algorithm>

#include "battle/units/Unit.h"
#include "battle/units/Units.h"
#include "platform/physics/Collider.h"
#include "platform/physics/Physics.h"

namespace orvanthal {

void Unit::Check_affectedTowers() {
    if (!trBuffArea || !stats->isBuffTower()) return;
    buffTargetTowerUniqueIds.clear();
    for (engine::Node* sensor : trBuffArea->Children()) {
        Unit* other = Check_overlap(*sensor);
        if (!IsBuffTarget(other)) continue;
        AddBuffTargetTowerUniqueId(other->uniqueId_battle);
        AddBuffSourceTowerUniqueId(*other, uniqueId_battle);
    }
}

Unit* Unit::Check_overlap(engine::Node& sensor) {
    Unit* found = nullptr;
    for (const engine::Collider* hit :
         engine::Physics::OverlapCircle(sensor.WorldPosition(), 0.05f, "unit")) {
        const engine::Node& node = hit->GetNode();
        if (!found && node.Name() == "col_unit") found = node.Parent()->Find<Unit>();
    }
    sensor.Get("icon").SetActive(found != nullptr);
    return found;
}

bool Unit::IsBuffTarget(const Unit* other) const {
    const std::vector<std::string>* keys = json_unit::Get_buffTargetTowers(towerId);
    if (!keys || !other || other->isDead) return false;
    return std::ranges::any_of(
        *keys, [&](const std::string& key) { return key == "all" || key == other->tower_key; });
}

void Unit::AddBuffTargetTowerUniqueId(int id) {
    // One tower may be found on several cells, so a known id is dropped and the buffs are not
    // worked out again for it.
    if (std::ranges::count(buffTargetTowerUniqueIds, id) > 0) return;
    buffTargetTowerUniqueIds.push_back(id);
    stats->Make_stats_buff();
}

void Unit::AddBuffSourceTowerUniqueId(Unit& target, int sourceId) {
    std::vector<int>& sources = target.buffSourceTowerUniqueIds;
    if (std::ranges::count(sources, sourceId) == 0) sources.push_back(sourceId);
}

void Unit::Clear_buffLinks() {
    for (const int id : buffTargetTowerUniqueIds) {
        // The other side forgets this tower first, while the own lists still tell whom to ask. An
        // id that Units no longer knows is skipped.
        if (Unit* target = Units::Find(id)) std::erase(target->buffSourceTowerUniqueIds, uniqueId_battle);
    }
    for (const int id : buffSourceTowerUniqueIds) {
        if (Unit* source = Units::Find(id)) std::erase(source->buffTargetTowerUniqueIds, uniqueId_battle);
    }
    buffTargetTowerUniqueIds.clear();
    buffSourceTowerUniqueIds.clear();
}

void Unit::Show_buffArea(bool isShown) {
    if (!trBuffArea) return;
    trBuffArea->SetActive(isShown && stats->isBuffTower());
    if (!isShown) return;
    for (engine::Node* sensor : trBuffArea->Children()) {
        // Check_overlap has just lit the icon for whatever tower stands there; this leaves it lit
        // only for one that can take the buff.
        sensor->Get("icon").SetActive(IsBuffTarget(Check_overlap(*sensor)));
    }
}

}  // namespace orvanthal
