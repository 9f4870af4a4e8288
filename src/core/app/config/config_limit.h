#pragma once

#include <array>
#include <string_view>

namespace orvanthal {

// Caps, thresholds and counts of the whole game. Level ids count from 0: level id 4 is shown as level 5.
class config_limit {
public:
    // Wallet
    static constexpr int stone_death_max = 100;
    static constexpr int sweep_max = 5;

    // Card draft
    static constexpr int count_remove_card_max = 3;
    static constexpr int countMax_changeCard_ad = 3;
    static constexpr int countMax_changeCard_free = 1;

    // What the battle camera shows: half the height of its view, in world units
    static constexpr float minZoomSize = 90;
    static constexpr float defaultCameraSize = 110;
    static constexpr float maxZoomSize = 205;

    // Inventory
    static constexpr int LIMIT_AMOUNT_OF_PART = 200;
    static constexpr int LIMIT_AMOUNT_OF_ARTIFACT = 200;
    static constexpr int LIMIT_AMOUNT_OF_MAGICSTONE = 200;
    static constexpr int LIMIT_AMOUNT_OF_TOWER = 200;

    // What a player must have reached before a stage or a feature opens
    static constexpr int PLAYER_LEVEL_MIN_FOR_BOSS_STAGE = 10;
    static constexpr int CLEARED_STAGE_MIN_FOR_CHALLENGE_MAGICSTONE = 5;
    static constexpr int CLEARED_STAGE_MIN_FOR_CHALLENGE_PART = 15;
    static constexpr int CLEARED_STAGE_MIN_FOR_CHALLENGE_TOWER = 20;
    static constexpr int CLEARED_STAGE_MIN_FOR_CHALLENGE_ARTIFACT = 30;
    static constexpr int CLEARED_STAGE_MIN_FOR_ENDLESS = 10;
    static constexpr int CLEARED_STAGE_MIN_FOR_SEASONPASS = 4;
    static constexpr int CLEARED_STAGE_MIN_FOR_FESTIVAL = 9;
    static constexpr int SWEEP_STAGE_TINY = 20;

    // Leaderboards
    static constexpr int RANK_LIST_MAX = 20;
    static constexpr int RANK_TINY_PLAYER_LEVEL_MIN = 3;
    static constexpr int RANK_BOSS_PLAYER_LEVEL_MIN = 10;

    static constexpr float SKILL_CHANCE_MAX = 0.6f;  // also of what towers do by chance
    static constexpr float ENEMY_SLOW_MAX = 0.9f;    // whatever slows an enemy, it keeps a tenth of its speed

    // Post box and logs
    static constexpr int POST_HISTORY_MAX = 30;
    static constexpr int LOG_LIST_MAX = 100;

    // Boxes opened until a good grade is certain
    static constexpr int count_pity_box_unit_cycle_0 = 50;
    static constexpr int count_pity_box_unit_cycle_1 = 150;
    static constexpr int count_pity_box_unit_cycle_2 = 300;
    static constexpr int count_pity_box_magicstone = 10;
    static constexpr int count_pity_box_magicstone_special = 10;
    static constexpr int count_pity_box_part = 10;
    static constexpr int count_pity_box_part_special = 20;

    // Times a day
    static constexpr int CHARGELEFT_DSTONE_DAILY_AD_MAX = 5;
    static constexpr int CHARGELEFT_DSTONE_DAILY_GEM_MAX = 10;
    static constexpr int CHARGELEFT_SWEEP_DAILY_AD_MAX = 1;
    static constexpr int CHARGELEFT_SWEEP_DAILY_GEM_MAX = 2;
    static constexpr int RESET_DAILY_SHOP_MAX = 2;
    static constexpr int COUNT_SLOTLEVELUP_PACKAGE_DAILY_MAX = 1;

    // Offers
    static constexpr int SEASONPASS_NOT_SAIL_DAYS = 1;
    static constexpr int LAST_DAYS_SEASONPASS_BUY_LEVELUP = 3;

    static constexpr int PLAYERLEVEL_ID_MAX = 60;
    static constexpr int MAGICSTONE_SLOT_LEVEL_ID_MAX = 49;

    // Highest level id of a tower or an artifact of a grade.
    static int Get_levelId_max_unit(int grade_id);
    static int Get_levelId_max_artifact(int grade_id);

    // Nicknames and other typed texts may hold none of these, nor in capitals.
    static const std::array<std::string_view, 60> blockedStrs;

    // --- Nothing in the game calls these. ---
    // The wallet takes more than these two: no amount of diamonds or gems is cut off.
    static constexpr int diamond_max = 50000;
    static constexpr int gem_max = 500000;

    static constexpr int SWEEP_STAGE_GENERAL = 10;
    static constexpr int RANK_GENERAL_PLAYER_LEVEL_MIN = 3;
    static constexpr int count_post_history = POST_HISTORY_MAX;
    static constexpr int CHAINPACK_PURCHASE_CYCLE_MAX = 1;
};

}  // namespace orvanthal
