/*
 * Tests that the boxes of the inventory hold what their info window promises. The tests read the
 * amounts, kinds and chances from the texts of Dialog_infoBox, then draw from the same box many
 * times through Get_rewardsInBox and compare. As the draws are random, frequencies are compared
 * with a margin wide enough for chance. The last test opens boxes for real and checks what is left
 * in the wallet.
 */
#include "lobby/inventory/Lobby_inventory.h"

#include <gtest/gtest.h>

#include <array>
#include <cmath>
#include <map>
#include <regex>
#include <set>

#include "app/tool/tool.h"
#include "data/items/json_resource.h"
#include "dialogs/info/Dialog_infoBox.h"
#include "lobby/inventory/Lobby_inventory_boxes.h"
#include "platform/random/Random.h"
#include "progress/RewardTest.h"

using namespace orvanthal;

namespace {

class Boxes : public RewardTest {
protected:
    // Opens and closes the window for a single text, so calls can follow each other for different
    // boxes.
    static std::string Shown(const std::string& box, const std::string& path) {
        Dialog_infoBox::Show(box, "shop");
        std::string words = Dialog_infoBox::tr().Get<engine::Text>("layout/" + path).GetText();
        Dialog_infoBox::Hide();
        return words;
    }
    // The chance at the end of such words, from 0 to 1.
    static double Chance(const std::string& words) {
        // Takes the number before a percent sign at the very end, also with a closing colour tag
        // in between: "12.5</color>%" gives 0.125. Without a match the answer is -1, a negative
        // expectation that no count of draws can come near.
        static const std::regex percent{R"(([\d.]+)(</color>)?%$)"};
        std::smatch found;
        return std::regex_search(words, found, percent) ? std::stod(found[1]) / 100 : -1;
    }
    // Looks only at the first reward, which is enough for boxes that hold one.
    static Reward_record Draw(const std::string& box) {
        return Lobby_inventory_boxes::Get_rewardsInBox(box).at(0);
    }
    static void Stock(const Resource::Amounts& amounts) { Finish(Resource::PutAll_server(amounts)); }
};

}  // namespace

TEST_F(Boxes, AllOfTheTableHoldSomethingAndSayWhat) {
    for (const std::string& box : json_resource::box_keys()) {
        EXPECT_FALSE(Lobby_inventory_boxes::Get_rewardsInBox(box).empty()) << box;
        const std::string desc = Shown(box, "detail/t");
        // A brace left in the text would be a placeholder that nobody filled in.
        EXPECT_TRUE(!desc.empty() && desc.find('{') == std::string::npos) << box << ": " << desc;
    }
    EXPECT_TRUE(Lobby_inventory_boxes::Get_rewardsInBox("box_totem").empty());
}

TEST_F(Boxes, WithSuppliesHoldAsManyOfEachKindAsTheyList) {
    std::map<std::string, int> held;
    for (const Reward_record& reward : Lobby_inventory_boxes::Get_rewardsInBox("box_supply_large"))
        ++held[reward.Text("item_type")];
    // The kinds stand in the order of the rows in the window, from row 0 to row 3.
    int line = 0;
    for (const char* kind : {"part", "magicstone", "unit", "resource"}) {
        const std::string listed = Shown("box_supply_large", "info/item/" + tool::StrN(line++) + "/t_name");
        // The space before the number matters: without it a listed 12 would pass for 2.
        EXPECT_TRUE(listed.ends_with(" " + tool::StrN(held[kind]))) << listed << ", not " << held[kind];
    }
}

TEST_F(Boxes, HoldTheKindsAndAmountsThatTheyShow) {
    constexpr int draws = 3000;
    for (const std::string& box : json_resource::box_keys()) {
        // One trial draw tells whether the box holds resources; boxes with other contents have no
        // such range.
        if (!IsResourceReward(Draw(box))) continue;
        std::set<int> amounts;
        std::map<std::string, int> kinds;
        for (int i = 0; i < draws; ++i) {
            const Reward_record reward = Draw(box);
            amounts.insert(reward.Int("amount"));
            ++kinds[json_resource::key(reward.Int("item_id"))];
        }
        // The set is sorted, so its ends are the smallest and largest amounts drawn. Both ends of
        // the shown range must really turn up in the 3000 draws.
        EXPECT_EQ(Shown(box, "info/range/content/t"), tool::Set_yellow(tool::StrN(*amounts.begin())) + "–" +
                                                          tool::Set_yellow(tool::StrN(*amounts.rbegin())))
            << box;
        // A box has the name of the only kind that it holds, or says "1/6" where there are six.
        const int count = static_cast<int>(kinds.size());
        EXPECT_TRUE(count == 1 ? box == "box_" + kinds.begin()->first
                               : Shown(box, "info/type/type/t").ends_with(tool::StrN(count)))
            << box << " holds " << count << " kinds";
        // With six kinds, 3000 / 6 = 500 draws of each are due, and 340 to 660 pass.
        for (const auto& [kind, drawn] : kinds) EXPECT_NEAR(drawn, draws / count, 160) << box << " " << kind;
    }
}

TEST_F(Boxes, HoldEachGradeAsOftenAsTheyShow) {
    constexpr int draws = 1000;
    // A fixed seed keeps the outcome from changing from run to run.
    engine::Random::Seed(1);
    for (const std::string& box : json_resource::box_keys()) {
        std::array<double, 7> expected{};
        Dialog_infoBox::Show(box, "shop");
        const bool hasGrades = Dialog_infoBox::tr().Get("layout/info/grade").IsActive();
        for (size_t grade = 0; grade < expected.size(); ++grade) {
            engine::Node& row = Dialog_infoBox::tr().Get("layout/info/grade/" + std::to_string(grade));
            // Rows that are hidden keep an expectation of 0.
            if (row.IsActive()) expected[grade] = draws * Chance(row.Get<engine::Text>("t_name").GetText());
        }
        Dialog_infoBox::Hide();
        if (!hasGrades) continue;

        std::array<int, 7> drawn{};
        for (int i = 0; i < draws; ++i)
            ++drawn.at(static_cast<size_t>(Draw(box).Nested("stats").Int("grade_id")));
        for (size_t grade = 0; grade < expected.size(); ++grade) {
            // The margin is more than five standard deviations: with 100 expected it is 3 + 5 * 10
            // = 53, so 47 to 153 pass. With nothing expected it is 0, and a single draw of an
            // unlisted grade fails.
            const double luck = expected[grade] > 0 ? 3 + 5 * std::sqrt(expected[grade]) : 0;
            EXPECT_NEAR(drawn[grade], expected[grade], luck) << box << ", grade " << grade;
        }
    }
}

TEST_F(Boxes, BringNewTowersAsOftenAsTheyShow) {
    constexpr int draws = 1000;
    std::set<int> owned;
    // Several towers of one kind have different unique ids, so the comparison goes by item id.
    for (const int uniqueId : userData::Get_uniqueIdsAll_inInventory("unit"))
        owned.insert(userData::Get_itemId("unit", uniqueId));
    int newOnes = 0;
    for (int i = 0; i < draws; ++i) newOnes += !owned.contains(Draw("box_unit").Nested("stats").Int("id"));
    EXPECT_NEAR(newOnes, draws * Chance(Shown("box_unit", "info/type/type/t")), 75);
}

TEST_F(Boxes, ThatAreWonWhileAllAreOpenedStay) {
    Stock({{"box_part", 3}});
    Lobby_inventory::Show();
    auto opening = Lobby_inventory_boxes::Process_openBox_all();
    // Lets the opening get under way, so that the two boxes from the quest arrive in the middle of
    // it.
    GameRun::Pass(0.1f);
    Finish(Resource::Increase("box_part", 2, "quest"));
    Finish(std::move(opening));
    // Only the three boxes that were there at the start are opened, and the two won meanwhile
    // remain.
    EXPECT_EQ(Owned("part"), 3);
    EXPECT_EQ(Wallet("box_part"), 2);
}
