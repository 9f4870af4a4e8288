#pragma once

#include <string_view>
#include <vector>

#include "app/state/PerBattle.h"
#include "platform/audio/Audio.h"
#include "platform/base/OrderedMap.h"
#include "platform/scene/Ref.h"

namespace orvanthal {

class Enemy;
class Unit;

// The towers that stand on the field, by battle id, and which of them are selected. The first tower of a
// battle starts its clock and its first wave.
class Units {
public:
    static void Init();
    static void End();
    static void Clear_data();

    static void Add_unit(int uniqueId_battle, Unit& unit);
    static void Start_wave();
    // The tower's card may be drafted again; the upgrades that it never bought leave the pool.
    static void Remove_tower(int uniqueId, int uniqueId_battle);
    static void Remove_buffTower(Unit& unit);
    static void CheckBuff();

    static Unit* Find(int uniqueId_battle);  // nullptr: it stands no longer

    static bool isSelectedUnit() { return !selected_units.empty(); }
    static bool IsSelected(int uniqueId_battle);
    static void Set_select_unit(int uniqueId_battle);  // toggles
    static void Unselect_all();
    static void Unselect_units_all();  // leaves the life tower alone
    static void MoveTo(float x, float y);
    static void Set_target(Enemy& /*enemy*/) {}  // towers choose their targets themselves

    static void SetUI_progressUpgradesAll();
    static void SetUI_progressUpgrades(int uniqueId_battle);
    static void SetUI_badgeUpgrades(int id);  // of every tower, whichever is named

    // A sound of a kind of tower, loaded once a battle.
    static engine::ClipRef Clip(std::string_view key, std::string_view sound_name);

    static inline engine::IdMap<engine::Ref<Unit>> units;
    static PerBattle<std::vector<engine::Ref<Unit>>> units_seeker;  // they reveal cloaked enemies
    static PerBattle<std::vector<engine::Ref<Unit>>> units_buffer;  // they help their neighbours
    static PerBattle<std::vector<int>> selected_units;
    static PerBattle<engine::OrderedMap<engine::ClipRef>> clips;

private:
    static void Start_battle();

public:
    // --- Nothing in the game calls these. ---
    static Unit* Get_unit(std::string_view tower_key);  // the oldest of its kind, or nullptr
};

}  // namespace orvanthal
