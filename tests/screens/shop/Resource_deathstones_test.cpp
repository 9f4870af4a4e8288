/*
 * Checks how stones come back with time, one for each 600 seconds up to 100, by backdating a stamp
 * and running the charge to its end.
 */
#include "player/clock/TimeManager_stamp.h"
#include "progress/RewardTest.h"

using namespace orvanthal;

namespace {

class DeathStones : public RewardTest {
protected:
    // The daily refill must be over first, as it fills the wallet and would upset the counts.
    DeathStones() { GameRun::BeginDay(); }
    static void Have(int stones, int secondsAgo) {
        const Resource::Amounts amounts{{"stone_death", stones}};
        auto put = Resource::PutAll_server(amounts);
        GameRun::Until([&] { return put.IsDone(); });
        TimeManager_stamp::Check(Resource::stoneStamp, -secondsAgo);
    }
    static void Charge() {
        auto charge = Resource::ChargeDeathstone_byTime();
        GameRun::Until([&] { return charge.IsDone(); });
    }
};

}  // namespace

TEST_F(DeathStones, ComeBackOverTime) {
    struct Case {
        int stones, passed, expected, stampAhead;
    };
    // 1500 s bring two stones and leave 300 s on the stamp. 5000 s are worth eight, but 98 has
    // room for two; the stamp still moves by all eight, which leaves 200 s. At 100 or more,
    // neither stones nor stamp change.
    for (const Case& c : {Case{95, 1500, 97, -300}, Case{98, 5000, 100, -200}, Case{50, 590, 50, -590},
                          Case{50, 602, 51, -2}, Case{100, 5000, 100, -5000}, Case{130, 5000, 130, -5000}}) {
        Have(c.stones, c.passed);
        Charge();
        EXPECT_EQ(Wallet("stone_death"), c.expected) << c.stones << " stones, " << c.passed << " s";
        EXPECT_NEAR(TimeManager_stamp::leftSec(Resource::stoneStamp, 0), c.stampAhead, 4);
        EXPECT_FALSE(Resource::isCharging_deathstone);
    }
}

TEST_F(DeathStones, AreOwedWhenTheServerDidNotGiveThem) {
    // Ten stones are due here. Wallet and stamp both stay as they were, so a later charge can
    // still bring them.
    Have(50, 6100);
    FailNextCall();
    Charge();
    EXPECT_EQ(Wallet("stone_death"), 50);
    EXPECT_NEAR(TimeManager_stamp::leftSec(Resource::stoneStamp, 0), -6100, 9);
}

TEST_F(DeathStones, WaitForTheRefillOfTheDay) {
    Have(10, 5000);
    TimeManager_stamp::Check("LASTTIME_CHECKED_DAILY", -200'000);
    Charge();
    EXPECT_EQ(Wallet("stone_death"), 10);
}
