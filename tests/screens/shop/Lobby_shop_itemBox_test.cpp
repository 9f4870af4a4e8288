/*
 * Checks the counters that bring a sure item once enough boxes are bought. Each case sets the step
 * and the counter, buys, and compares the extra item, the counter and the step afterwards.
 */
#include "shop/offers/Lobby_shop_itemBox.h"

#include "progress/RewardTest.h"

using namespace orvanthal;

namespace {

using ShopBoxes = RewardTest;

TEST_F(ShopBoxes, PityBringsOneSureItemAndCarriesTheRestOver) {
    struct Case {
        int id;
        const char* counter;
        int step, before, bought;
        int stepAfter, after;
        std::string extra;  // type and grade
    };
    // For id 61 the step picks the goal: 50, 150, then 300 boxes, after which it starts over. With
    // 49 + 5 = 54 the goal of 50 is passed, 4 are carried over and step 1 begins. For id 62, 24 +
    // 1 = 25 covers the goal of 10 twice, yet brings one item and leaves 15.
    const Case cases[] = {
        {61, "COUNT_OPENBOX_UNIT", 0, 48, 1, 0, 49, ""},
        {61, "COUNT_OPENBOX_UNIT", 0, 49, 5, 1, 4, "unit 3"},
        {61, "COUNT_OPENBOX_UNIT", 1, 49, 1, 1, 50, ""},
        {61, "COUNT_OPENBOX_UNIT", 1, 149, 1, 2, 0, "unit 4"},
        {61, "COUNT_OPENBOX_UNIT", 2, 299, 1, 0, 0, "unit 5"},
        {61, "COUNT_OPENBOX_UNIT", 3, 999, 1, 3, 1000, ""},
        {62, "COUNT_OPENBOX_MAGICSTONE", 0, 8, 5, 0, 3, "magicstone 2"},
        {62, "COUNT_OPENBOX_MAGICSTONE", 0, 24, 1, 0, 15, "magicstone 2"},
        {64, "COUNT_OPENBOX_PART", 0, 9, 1, 0, 0, "part 2"},
        {65, "COUNT_OPENBOX_MAGICSTONE_SPECIAL", 0, 9, 1, 0, 0, "magicstone 4"},
        {66, "COUNT_OPENBOX_PART_SPECIAL", 0, 9, 1, 0, 10, ""},
        {66, "COUNT_OPENBOX_PART_SPECIAL", 0, 19, 1, 0, 0, "part 4"},
    };
    for (const Case& c : cases) {
        SCOPED_TRACE(std::to_string(c.id) + " at " + std::to_string(c.before));
        userData::Set_pity_id_openbox_unit(c.step);
        userData::SetValue(c.counter, c.before);
        Reward_records rewards;
        // The extra is worked out from the count before the purchase, so NoteBought has to come
        // second.
        Lobby_shop_itemBox::Add_pityExtra(c.id, c.bought, rewards);
        Lobby_shop_itemBox::NoteBought(c.id, c.bought);
        std::string extra;
        for (const Reward_record& reward : rewards)
            extra += reward.Text("item_type") + " " + reward.Nested("stats").Text("grade_id");
        EXPECT_EQ(extra, c.extra);
        EXPECT_EQ(userData::GetValue(c.counter), c.after);
        EXPECT_EQ(userData::pity_id_openbox_unit(), c.stepAfter);
    }
}

}  // namespace
