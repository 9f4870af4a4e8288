/*
 * Puts order notes and saved order numbers in place, as an interrupted game would leave them, and
 * lets Orders::Resume settle the difference. The wallet, the progress and the items each keep an
 * order number under the same key. Comparing these numbers with the notes decides which orders are
 * carried out, skipped or taken back.
 */
#include "progress/rewards/Orders.h"

#include <string>

#include "backend/documents/CloudCall.h"
#include "backend/documents/firebase_store.h"
#include "backend/firebase.h"
#include "platform/preferences/Preferences.h"
#include "progress/RewardTest.h"

using namespace orvanthal;

namespace {

class OrdersTest : public RewardTest {
protected:
    // The upgrade of a tower that is paid for.
    static std::string Note(int tower, int level, int number) {
        return R"({"source":"upgrade","items":{},"resources":{},"prices":{},"earned":false,"kind":"unit","id":)" +
               std::to_string(tower) + R"(,"stat":"level_id","value":)" + std::to_string(level) +
               R"(,"number":)" + std::to_string(number) + R"(,"former":7})";
    }
    static void Resume(const std::string& notes, int lastOrder, int state) {
        Resume(notes, lastOrder, state, state);
    }
    // The notes and the three numbers must be in place before Orders::Resume runs, since it
    // decides by them. Finish then sees its task through.
    static void Resume(const std::string& notes, int lastOrder, int progressState, int itemsState) {
        const std::string key = firebase_store::OrderKey();
        engine::Preferences::Set(CloudCall::Collection("order") + "_" + firebase::uid(), notes);
        Resource::cache_resource.Set(key, lastOrder);
        userData::SetValue(key, progressState);
        userData::data_items_orders.Set(key, itemsState);
        Finish(Orders::Resume());
    }
    static int Level(int tower) { return userData::Get_item_stats("unit", tower).Int("level_id"); }
};

}  // namespace

TEST_F(OrdersTest, AreFinishedFromTheFirstThatTheSavesLack) {
    constexpr int first = 10;
    const std::string notes = "{\"" + std::to_string(first) + "\":" + Note(6, 1, first) + ",\"" +
                              std::to_string(first + 5) + "\":" + Note(7, 1, first + 5) + ",\"" +
                              std::to_string(first + 9) + "\":" + Note(8, 1, first + 9) + "}";
    // The wallet has the orders up to 19, progress and items only those up to 10. So 15 and 19 are
    // carried out again and 10 is not, which leaves tower 6 at level 0.
    Resume(notes, first + 9, first);
    EXPECT_EQ(Level(6), 0);
    EXPECT_EQ(Level(7), 1);
    EXPECT_EQ(Level(8), 1);
}

// The server had the mark of a quest's reward already, and not yet the upgrade before it. The reward was
// never paid.
TEST_F(OrdersTest, GiveBackAMarkBehindAnUnfinishedOne) {
    constexpr int first = 10, last = first + 5;
    const std::string claim = R"({"source":"quest","items":{},"resources":{},"prices":{},"earned":false,)"
                              R"("marks":"{\"stats\":{\"made\":{\"claimed\":1},\"former\":{}}}","number":)" +
                              std::to_string(last) + R"(,"former":)" + std::to_string(first) + "}";
    userData::SetValue("claimed", 1);
    // The wallet stopped at 10, so order 15 was never paid, while progress stands at -15 with the
    // mark already made. Resuming upgrades tower 6 and takes the mark's 1 off again: 1 - 1 = 0.
    Resume("{\"" + std::to_string(first) + "\":" + Note(6, 1, first) + ",\"" + std::to_string(last) +
               "\":" + claim + "}",
           first, -last, 0);
    EXPECT_EQ(Level(6), 1);
    EXPECT_EQ(userData::GetValue("claimed"), 0);
}
