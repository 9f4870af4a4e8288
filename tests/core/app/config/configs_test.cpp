#include "app/config/configs.h"

#include <gtest/gtest.h>

#include "app/config/config_price.h"
#include "app/config/config_reward.h"
#include "app/state/states.h"
#include "data/json.h"
#include "player/persistence/userData_transfer.h"

using namespace orvanthal;

TEST(Configs, SavesOnlyWhatWasLoadedAndNotInABattle) {
    states::isPlay = true;
    states::Set_gameDataStatus(GameDataStatus::Loaded);
    EXPECT_TRUE(configs::IsAllowedLocalSave_gameData());
    EXPECT_FALSE(configs::IsNotAllowUpload_gameData());

    // Each of these alone stops the saving.
    for (bool* stop : {&states::isIngamePlay, &userData_transfer::isAccountLinking,
                       &userData_transfer::isBlockedByServerResult}) {
        *stop = true;
        EXPECT_TRUE(configs::IsNotAllowLocalSave_gameData());
        EXPECT_FALSE(configs::IsAllowedLocalSave_gameData());
        *stop = false;
    }

    configs::IS_BREAKTIME = true;
    EXPECT_FALSE(configs::IsNotAllowLocalSave_gameData());
    EXPECT_TRUE(configs::IsNotAllowUpload_gameData());
    configs::IS_BREAKTIME = false;

    states::Set_gameDataStatus(GameDataStatus::NotLoaded);
    EXPECT_TRUE(configs::IsNotAllowUpload_gameData());
}

TEST(ConfigPrice, FollowsItsCurves) {
    json::ParsingJson("data", R"({"magicstone_slot_upgrade_price": [
        {"id": "0", "element": "2", "magicscroll": "20"}, {"id": "9", "element": "31", "magicscroll": "316"},
        {"id": "31", "element": "128", "magicscroll": "1280"},
        {"id": "49", "element": "218", "magicscroll": "2186"}]})");
    const struct {
        int (*price)(int);
        int id;
        int amount;
    } cases[] = {{config_price::Get_level_upgrade, -1, 0},
                 {config_price::Get_level_upgrade, 0, 10},
                 {config_price::Get_level_upgrade, 1, 20},
                 {config_price::Get_level_upgrade, 19, 2000},
                 {config_price::Get_level_upgrade, 49, 7250},
                 {config_price::Get_level_upgrade, 50, 0},
                 {config_price::Get_used_levelstone, 0, 0},
                 {config_price::Get_used_levelstone, 1000000000, 155730},
                 {config_price::Get_grade_upgrade, 6, 1500},
                 {config_price::Get_grade_upgrade, 9, 999999},
                 {config_price::Get_magicstone_levelup_element, -5, 2},
                 {config_price::Get_magicstone_levelup_element, 9, 31},
                 {config_price::Get_magicstone_levelup_element, 49, 218},
                 {config_price::Get_magicstone_levelup_magicscroll, 31, 1280},
                 {config_price::Get_magicstone_levelup_magicscroll, 49, 2186},
                 {config_price::Get_magicstone_levelup_magicscroll, 50, 0},
                 {config_reward::Get_upgradeStone_byDismantleUsedStone, 1, 8},
                 {config_reward::Get_upgradeStone_byDismantleUsedStone, 5, 224},
                 {config_reward::Get_upgradeStone_byDismantleUsedStone, 20, 11484},
                 {config_reward::Get_upgradeStone_byDismantleUsedStone, 49, 118784},
                 {config_reward::Get_upgradeStone_byDismantleUsedStone, 99, 124584}};
    for (const auto& [price, id, amount] : cases) EXPECT_EQ(price(id), amount) << id;
}
