#include "battle/windows/Dialog_unitDetail_ingame_installed.h"

#include "battle/units/Unit.h"
#include "battle/units/Unit_stat.h"
#include "battle/windows/Dialog_unitDetail_ingame.h"
#include "battle/windows/TowerSheet.h"

namespace orvanthal {
namespace {

float liveStat(Unit_stat& stats, std::string_view key) {
    if (key == "hp") return stats.hp_max();
    if (key == "atk") return stats.atk();
    if (key == "cool_atk") return stats.cool_atk();
    if (key == "cool_produce") return stats.cool_produce();
    if (key == "range") return stats.range();
    if (key == "critical_rate") return stats.critical_rate();
    if (key == "splash_radius") return stats.splash_radius();
    if (key == "hit_radius") return stats.hit_radius();
    if (key == "enemy_slow_amount") return stats.enemy_slow_amount();
    if (key == "produce_life") return stats.produce_life();
    if (key == "enemy_count") return static_cast<float>(stats.enemy_count());
    if (key == "bounce_chance") return stats.bounce_chance();
    if (key == "ice") return stats.ice();
    if (key == "stun") return stats.stun();
    return 0;  // a row of 0 isn't shown
}

}  // namespace

engine::Ref<Unit> Dialog_unitDetail_ingame_installed::selectedTower;

void Dialog_unitDetail_ingame_installed::Show(Unit& tower) {
    selectedTower = tower;
    SetUI();
    TowerSheet::Open();
}

void Dialog_unitDetail_ingame_installed::Hide() { Dialog_unitDetail_ingame::Hide(); }

void Dialog_unitDetail_ingame_installed::SetUI() {
    const Unit& tower = *selectedTower;
    TowerSheet::SetUI(tower.uniqueId, tower.towerId,
                      [&](std::string_view key) { return liveStat(*tower.stats, key); });
}

}  // namespace orvanthal
