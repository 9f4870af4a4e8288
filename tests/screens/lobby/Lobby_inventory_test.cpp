#include "lobby/inventory/Lobby_inventory.h"

#include <gtest/gtest.h>

#include <set>

#include "app/tool/tool.h"
#include "data/items/json_resource.h"
#include "dialogs/info/Dialog_infoBox.h"
#include "lobby/inventory/Lobby_inventory_boxes.h"
#include "progress/RewardTest.h"

using namespace orvanthal;

namespace {

class Boxes : public RewardTest {
protected:
    static std::string Shown(const std::string& box, const std::string& path) {
        Dialog_infoBox::Show(box, "shop");
        std::string words = Dialog_infoBox::tr().Get<engine::Text>("layout/" + path).GetText();
        Dialog_infoBox::Hide();
        return words;
    }
    static void Stock(const Resource::Amounts& amounts) { Finish(Resource::PutAll_server(amounts)); }
};

}  // namespace

TEST_F(Boxes, AllOfTheTableHoldSomethingAndSayWhat) {
    for (const std::string& box : json_resource::box_keys()) {
        EXPECT_FALSE(Lobby_inventory_boxes::Get_rewardsInBox(box).empty()) << box;
        const std::string desc = Shown(box, "detail/t");
        EXPECT_TRUE(!desc.empty() && desc.find('{') == std::string::npos) << box << ": " << desc;
    }
    EXPECT_EQ(Lobby_inventory_boxes::Get_rewardsInBox("box_supply_large").size(), 30u);
    EXPECT_TRUE(Lobby_inventory_boxes::Get_rewardsInBox("box_totem").empty());
}

TEST_F(Boxes, ShowTheAmountsThatTheyRoll) {
    for (const char* box : {"box_element", "box_element_large", "box_element_ice", "box_powder",
                            "box_magicscroll", "box_gem"}) {
        std::set<int> rolled;
        for (int i = 0; i < 3000; ++i)
            rolled.insert(Lobby_inventory_boxes::Get_rewardsInBox(box)[0].Int("amount"));
        EXPECT_EQ(Shown(box, "info/range/content/t"), tool::Set_yellow(tool::StrN(*rolled.begin())) + "–" +
                                                          tool::Set_yellow(tool::StrN(*rolled.rbegin())))
            << box;
    }
}

TEST_F(Boxes, ThatAreWonWhileAllAreOpenedStay) {
    Stock({{"box_part", 3}});
    Lobby_inventory::Show();
    auto opening = Lobby_inventory_boxes::Process_openBox_all();
    GameRun::Pass(0.1f);
    Finish(Resource::Increase("box_part", 2, "quest"));
    Finish(std::move(opening));
    EXPECT_EQ(Owned("part"), 3);
    EXPECT_EQ(Wallet("box_part"), 2);
}
