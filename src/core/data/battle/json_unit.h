#pragma once

#include <array>
#include <string>
#include <string_view>
#include <vector>

#include "data/reading/NumberedTexts.h"
#include "data/reading/Table.h"
#include "platform/base/OrderedMap.h"

namespace orvanthal {

class Sheet;

// An upgrade that a tower offers in battle, as its row has it.
struct UnitUpgradeSlot {
    std::string key;     // of the upgrade table; empty: no upgrade in this slot
    std::string target;  // tower keys joined with ",", or "all"; empty: the tower itself
    int price = -1;
    int max = -1;  // cards that join the battle's pool with each card of the tower
};

// The same as a card in battle, which counts its purchases.
struct UpgradeCard {
    bool IsEmpty() const { return key.empty(); }

    int id = -1;  // of the upgrade table
    std::string key;
    int price = 0;
    int upgrade_max = 0;
    std::string target;
    int usage = 0;
};

// A tower or a life tower. Stats that it doesn't have are -1.
struct UnitRow {
    float hp, atk, range, cool_atk, move_speed, cool_produce, cool_install, cool_spawn, critical_rate;
    float enemy_slow_amount, stun, produce_life, bounce_chance, bullet_count, atk_double_chance;
    float splash_radius, hit_radius, bullet_speed, ice;
    int enemy_count;

    bool knockback, is_obstacle, is_penetration, explosion;
    bool target_air, target_ground, target_underground;
    int dir;  // directions that a placed tower can be turned to: 2 or 4
    int deck_id, part_slot, level_id_max, price_install, limit_install, place, place_width, gacha_level;
    int buff_count;  // above 0: a tower that helps others
    std::string tower_key, range_type, type, target_count, grade_buff_ids;

    NumberedTexts<0, 6> grade;  // keys of the upgrade table
    std::string upgrade_level;
    std::array<UnitUpgradeSlot, 3> upgrade;
    std::vector<std::string> buffTargets;  // all towers named by the upgrade slots, each once

    int name_id, desc_id;
};

// All towers and life towers.
class json_unit {
public:
    static void Load(const Sheet& sheet);

    static float hp(int id);
    static float atk(int id);
    static float range(int id);
    static float cool_atk(int id);
    static float cool_produce(int id);
    static float move_speed(int id);
    static float critical_rate(int id);
    static float splash_radius(int id);
    static float bullet_speed(int id);
    static float ice(int id);
    static int enemy_count(int id);

    // The stats that the tower has, in the order of tool_stat::keys_all, and each by its key.
    static std::vector<std::string> Get_stat_keys(int id);
    static float Get_stat_amount(int id, std::string_view stat_key);

    static int limit_install_count(int id);
    static int price_spawn(int id);
    static int part_slot_count(int id);
    static int place_width(int id);
    static int dirWay(int id);
    static bool Has_direction(int id);
    static const std::string& range_type(int id);
    static const std::string& type(int id);
    static bool Is_obstacle(int id);
    static bool Has_knockback(int id);
    static bool IsTarget_air(int id);
    static bool IsTarget_ground(int id);
    static bool IsTarget_underground(int id);
    static std::vector<std::string> target_type(int id);

    static const std::string& name(int id);
    static const std::string& name(std::string_view tower_key);
    static const std::string& desc(int id);

    static const std::string& tower_key(int id);  // empty for an unknown id
    static int Get_id(std::string_view tower_key);
    static bool IsValid_towerKey(std::string_view tower_key);
    static std::vector<int> ids_all();
    // The ids of the towers that a target list names. "all" gives configs::ID_ALL; other words are skipped.
    static std::vector<int> Get_targetIds(const std::vector<std::string>& tower_keys);

    static int Get_buffCount(int id);
    static const std::vector<std::string>* Get_buffTargetTowers(int id);  // nullptr: not a buff tower

    // What grades and levels add, and the upgrades in battle (json_unit_upgrades.cpp).
    static const std::string& Get_skillKey(int id, int grade_id);
    static const std::string& Get_skillKey_level(int id);
    static int upgrade_id_by_grade(int id, int grade_id);  // -1: none
    static int upgrade_id_by_level(int id);
    static const std::string& level_reward_type(int id);
    static float level_reward_amount(int id);
    static const std::string& getUpgradeKeyIngame(int id, int slot);
    static int getUpgradePriceIngame(int id, int slot);
    static int Get_upgradeMax(int id, int slot);
    static std::vector<UpgradeCard> getIngame_upgradeCards(int id);  // one a slot

    static inline Table<UnitRow> data{"unit"};
    static inline std::vector<int> ids_unit;
    static inline std::vector<int> ids_lifetower;
    static inline engine::OrderedMap<int> ids_byTowerKey;

private:
    static void Set_data(int id, const Cells& cells);

public:
    // --- Nothing in the game calls these. ---
    static float cool_spawn(int id);
    static float cool_install(int id);
    static float Get_hitRadius(int id);
    static float bullet_count(int id);
    static float atk_double_chance(int id);
    static float produce_life(int id);
    static float enemy_slow_amount(int id);
    static float bounce_chance(int id);
    static float stun(int id);  // never below 0
    static int levelId_max(int id);
    static bool IsSelfExplosion(int id);
    static std::vector<std::string> Get_towerKeysAll();
    static int GetCardSlotId_byUpgradeKey(int id, std::string_view upgrade_key);  // -1: none
};

}  // namespace orvanthal
