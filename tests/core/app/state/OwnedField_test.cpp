#include <gtest/gtest.h>

#include "app/state/PerBattle.h"
#include "app/state/PerPlayer.h"
#include "platform/base/OrderedMap.h"

namespace orvanthal {
namespace {

struct Screen {
    static inline PerPlayer<int> count = 1;
    static inline PerPlayer<std::string> tab = "tower";
    static inline PerPlayer<engine::OrderedMap<int>> amounts;
    static inline PerBattle<float> points = 0;
};

}  // namespace

TEST(OwnedFields, ReadLikeTheirValueAndGoBackWithTheirOwnerAlone) {
    Screen::count += 2;
    const int next = ++Screen::count;
    Screen::tab = Screen::tab + "_" + std::to_string(next);
    Screen::amounts = {{"gem", 5}};
    Screen::points = 2.5f;
    {
        const decltype(Screen::count) local = 7;
    }  // must not be written to any more
    EXPECT_EQ(Screen::tab, "tower_4");
    EXPECT_EQ(Screen::amounts.At("gem"), 5);

    playerFields.Renew();
    EXPECT_EQ(Screen::count, 1);
    EXPECT_EQ(Screen::tab, "tower");
    EXPECT_TRUE(Screen::amounts.empty());
    EXPECT_EQ(Screen::points, 2.5f);
    battleFields.Renew();
    EXPECT_EQ(Screen::points, 0);
}

}  // namespace orvanthal
