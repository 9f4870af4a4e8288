#pragma once

namespace orvanthal {

// Prices of offers and the cost curves of items. Level and grade ids count from 0.
class config_price {
public:
    struct Price {
        const char* resource_key;
        int amount;
    };
    static constexpr Price PRICE_SEASONPASS_LEVELUP{"gem", 500};
    static constexpr float DISMANTLE_FEE = 0.2f;  // share of the spent level stones that is lost

    // Gems that end the cool-down of a challenge map
    static constexpr int challenge_magicstone_gem = 400;
    static constexpr int challenge_part_gem = 400;
    static constexpr int challenge_tower_gem = 400;
    static constexpr int challenge_artifact_gem = 3000;

    static constexpr int PRICE_CHARGE_SWEEP_DAILY_GEM = 500;
    static constexpr int PRICE_CARD_DRAW = 2;

    // "stone_spirit" for the step from a level to the next; 0 where there is no next one.
    static int Get_level_upgrade(int level_id);
    // All that was paid to bring a new item to a level.
    static int Get_used_levelstone(int level_id);
    // "stone_unique" for the step from a grade to the next.
    static int Get_grade_upgrade(int grade_id);
    // A slot of the life tower: elements and magic scrolls for the step from a level to the next, as the
    // table of its prices has them; 0 where it ends.
    static int Get_magicstone_levelup_element(int level_id);
    static int Get_magicstone_levelup_magicscroll(int level_id);

    // --- Nothing in the game calls these. ---
    static Price PRICE_SEASONPASS_TRACK_1();  // the row "seasonpass" of the products
    static constexpr int challenge_chip_gem = 200;
};

}  // namespace orvanthal
