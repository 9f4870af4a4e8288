/*
 * Moves the clock to check when offers open, which of their days it is and when they end.
 * OffersTest sets the time directly, while RunningOffers uses a running game that asks for the
 * time, with a request that can be made to fail. For the offers that count days, a stamp taken at
 * the purchase is later compared with the present, so the clock has to be set before the stamp and
 * again before the look.
 */
#include "platform/time/WorldTime.h"
#include "player/PlayerTest.h"
#include "player/clock/TimeManager_stamp.h"
#include "progress/RewardTest.h"
#include "shop/offers/Dialog_conditionShop.h"
#include "shop/offers/Dialog_packageZandor.h"
#include "shop/offers/Lobby_shop_eventPurchase.h"

namespace orvanthal {
namespace {

using namespace std::chrono;

class OffersTest : public PlayerTest {
protected:
    static void SetClock(sys_seconds now) {
        engine::WorldTime::Set(now);
        states::time->Sync_time();
    }
    static sys_seconds Begin(year_month_day day) { return sys_days{day}; }
    // Two seconds before midnight, so that the Begin of the next day is a new day after almost no
    // time.
    static sys_seconds End(year_month_day day) { return sys_days{day} + 24h - 2s; }
};

class RunningOffers : public RewardTest {
protected:
    static void LookADayAfterTheirEnd() {
        // The date is set before the request and the request made before the offers open, since
        // they act on its outcome. With January 5 as day 1, February 5 is day 32.
        engine::WorldTime::Set(sys_days(2027y / February / 5));
        Finish(states::time->getUtcNowFromWeb());
        Dialog_packageZandor::Show();
        GameRun::Pass(3);
        Dialog_packageZandor::Hide();
        Lobby_shop_eventPurchase::Show();
    }
};

}  // namespace

TEST_F(OffersTest, DaysAreCountedByMidnights) {
    // From the end of March 1 to the start of March 2 only two seconds pass, yet it is day 2. 2028
    // is a leap year, so February 28, February 29 and March 1 make 3.
    const struct {
        sys_seconds bought, now;
        int day;
    } cases[]{{Begin(2027y / 3 / 1), End(2027y / 3 / 1), 1},  {End(2027y / 3 / 1), Begin(2027y / 3 / 2), 2},
              {End(2027y / 3 / 1), End(2027y / 3 / 30), 30},  {End(2027y / 3 / 1), Begin(2027y / 3 / 31), 31},
              {End(2028y / 2 / 28), Begin(2028y / 3 / 1), 3}, {End(2027y / 12 / 31), End(2028y / 1 / 4), 5}};
    EXPECT_EQ(Lobby_shop_eventPurchase::Get_dayId_current(), -1);
    for (const auto& c : cases) {
        SetClock(c.bought);
        TimeManager_stamp::Check("package_2");
        TimeManager_stamp::Check("REWARDED_DAYS_EVENTPURCHASE");
        SetClock(c.now);
        int day = 0;
        RunTask([&]() -> engine::Task<> { day = co_await Dialog_packageZandor::Get_day_current(); });
        EXPECT_EQ(day, c.day);
        // The event counts from 0, so day 1 of the package is id 0 here, and -1 means that no
        // event runs.
        EXPECT_EQ(Lobby_shop_eventPurchase::Get_dayId_current(), c.day - 1);
    }
}

TEST_F(OffersTest, EventsOpenTheirOffers) {
    const struct {
        const char *type, *kind;
        int counter;
        const char *key, *box;
    } cases[]{
        {"stage_clear", "tiny", 0, "", ""},
        {"stage_clear", "tiny", 15, "", ""},
        {"stage_clear", "tiny", 20, "stage_clear_tiny_1", "box_unit"},
        {"stage_clear", "boss", 2, "stage_clear_boss_0", "box_part"},
        {"stage_clear", "boss", 3, "", ""},
        {"stage_clear", "infinite", 10, "", ""},
        {"stage_fail", "tiny", 3, "stage_fail_tiny_0", "box_magicstone"},
        {"stage_fail", "tiny", 4, "", ""},
        {"stage_fail", "boss", 6, "stage_fail_boss_1", "box_unit"},
        {"stage_fail", "tiny", 9, "stage_fail_tiny_2", "box_part"},
        {"magicstone_slot_levelup", "fire", 14, "", ""},
        {"magicstone_slot_levelup", "fire", 15, "magicstone_slot_levelup_fire_0", "box_element_fire"},
    };
    for (const auto& c : cases) {
        // The count is stored as well as passed on, so a case holds wherever its type looks for
        // it. Among lost battles, 3, 6 and 9 lead to keys that end in 0, 1 and 2, while 4 opens
        // nothing.
        userData::Set_count_battle_fail(c.counter);
        userData::Set_count_magicstone_slot_levelup(c.kind, c.counter);
        const std::string key = Dialog_conditionShop::Get_conditionShopKey(c.type, c.kind, c.counter);
        EXPECT_EQ(key, c.key) << c.type << " " << c.kind << " " << c.counter;
        EXPECT_EQ(Dialog_conditionShop::Get_productType(key), c.box) << key;
    }
}

// The device's clock may be wrong by days.
TEST_F(RunningOffers, DontEndBeforeAServerHasToldTheTime) {
    engine::WorldTime::Set(sys_days(2027y / January / 5));
    Finish(states::time->getUtcNowFromWeb());
    Finish(Resource::Increase("package_2", 1, "test"));
    TimeManager_stamp::Check("package_2");
    Lobby_shop_eventPurchase::Set_start_event();

    // The failing request has to be tried first: once the time is told the offers end, and nothing
    // would be left to keep.
    for (const bool isTold : {false, true}) {
        time::url = isTold ? "" : "http://127.0.0.1:9/";
        LookADayAfterTheirEnd();
        EXPECT_EQ(Wallet("package_2"), isTold ? 0 : 1);
        EXPECT_EQ(TimeManager_stamp::isKey("package_2"), !isTold);
        EXPECT_EQ(Lobby_shop_eventPurchase::Get_dayId_current(), isTold ? -1 : 31);
        EXPECT_EQ(userData::Get_rewardedDays_eventPurchase().contains(6), isTold);
    }
}

// Without a server's time, nobody knows whether the first package still has days: none may be lost.
TEST_F(RunningOffers, KeepAllDaysWhenAnotherPackageIsBoughtBeforeThat) {
    engine::WorldTime::Set(sys_days(2027y / January / 5));
    Finish(states::time->getUtcNowFromWeb());
    Finish(Resource::Increase("package_2", 1, "test"));
    TimeManager_stamp::Check("package_2");
    userData::Add_rewardedDays_package_2(1);

    time::url = "http://127.0.0.1:9/";
    // By the device's clock 120 days have passed, but without a server's time the first package
    // may not be dropped: the wallet goes from 1 to 2.
    engine::WorldTime::Set(sys_days(2027y / May / 5));
    Claim purchase{"test", {}};
    purchase.mark = [] { return true; };
    Finish(Dialog_packageZandor::Set_add_package(purchase));
    EXPECT_EQ(Wallet("package_2"), 2);
    // The count starts again at day 1 with no day collected, so the day noted in January can't
    // block one of the new ones.
    EXPECT_EQ(Finish(Dialog_packageZandor::Get_day_current()), 1);
    EXPECT_TRUE(userData::Get_rewardedDays_package_2().empty());
}

}  // namespace orvanthal
