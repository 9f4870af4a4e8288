/*
 * One table row for each ability drives two tests: that the ability shows when it is provoked, and
 * that nothing of it outlasts the enemy or the battle. A row names the enemy, what is done to it
 * and how the effect is recognised, and both tests run these through a Duel, which holds the enemy
 * and the walls. The fixture opens the battle and builds the walls first, then Meet spawns the
 * enemy, and only then may it be provoked.
 */
#include "data/battle/json_enemy.h"
#include "enemies/effects/Enemy_buff_stun.h"
#include "platform/navigation/Agent.h"
#include "towers/ShootingRange.h"

namespace orvanthal {
namespace {

// An enemy before a row of walls that leaves it no way, and what can be done to it and seen of it.
struct Duel {
    // Where the enemy was spawned, not where it is now; jumps and summoned enemies are judged
    // against it.
    engine::Vec2 place;
    engine::Ref<Enemy> enemy;
    std::vector<engine::Ref<Unit>> walls;

    // The share is of the full hit points, whatever is left of them. It stops when the enemy is
    // gone, so a count may be larger than needed. For the drake, 500 hits of 0.002 add up to its
    // full health; ending near 0.25 means that a quarter of that damage did not count.
    void Hit(int times, float share = 0, std::string_view from = "skill") const {
        for (int i = 0; i < times && enemy; ++i) enemy->TakeDamage(share * enemy->stats->hp_max, from, false);
    }
    // Needs a living enemy. The pharaoh hit for 0.7 would stand at 0.3 and is expected at 0.7, so
    // it has healed 0.4. The snow imp goes from 0.5 to 0.6 by three frost hits of no damage.
    float Health() const { return enemy->stats->hp / enemy->stats->hp_max; }
    float Pace() const { return enemy->agent->Speed() / enemy->stats->move_speed_default; }
    bool IsWallHurt() const {
        return std::ranges::any_of(walls, [](auto wall) { return wall->stats->hp < wall->stats->hp_max(); });
    }
    bool IsWallStunned() const {
        return std::ranges::any_of(walls, [](auto wall) { return wall->stats->is_myStun; });
    }
    // Counts only within 5 of the spawn place, and only enemies on the field. Offspring must be
    // counted before it walks off, which is why those rows allow no time.
    int Nearby(std::string_view key) const {
        return static_cast<int>(std::ranges::count_if(Enemies::Get_enemiesAll(), [&](auto other) {
            return other->enemy_key == key && other->Position().Distance(place) < 5;
        }));
    }
};

constexpr engine::Vec2 atTheWalls{30, 19};
constexpr engine::Vec2 farOut{30, 50};  // hits summon nobody near the life tower

struct AbilityCase {
    const char* name;
    const char* enemy;
    // Plain function pointers keep the table constexpr; the lambdas in it convert because they
    // capture nothing.
    void (*provoke)(const Duel&);
    bool (*hasActed)(const Duel&);
    // Game seconds. With 0 the effect must be there as soon as provoke returns.
    float seconds = 0;  // that it may take
    engine::Vec2 place = atTheWalls;
};

// GoogleTest finds this by its signature and makes the test's name from it, so names in the table
// must be unique and hold only letters, digits and underscores.
void PrintTo(const AbilityCase& ability, std::ostream* out) { *out << ability.name; }

void letBe(const Duel&) {}
void slay(const Duel& d) { d.Hit(1, 1); }
// The count is a template argument because the table takes a function without room for a number;
// hit<15> is a function of its own.
template <int times>
void hit(const Duel& d) {
    d.Hit(times);
}
int hitsToACall(const Duel& d) { return d.enemy->stats->spawn_enemy.hits; }
void hitUntilItCalls(const Duel& d) { d.Hit(hitsToACall(d)); }
bool hurtsWall(const Duel& d) { return d.IsWallHurt(); }
bool stunsWall(const Duel& d) { return d.IsWallStunned(); }
constexpr float cannonball = 0.4f;  // of all hit points, before the table's share is taken off
// With a resistance of 0.25 the hit takes 0.4 * 0.75 = 0.3 and leaves 0.7. The resistance must be
// above 0, or an enemy that resists nothing would pass with 0.6 left.
bool sparesCannonball(const Duel& d) {
    const float resisted = json_enemy::Get_resist_byEnemyId("cannon", json_enemy::Get_id(d.enemy->enemy_key));
    return resisted > 0 && std::abs(d.Health() - (1 - cannonball * (1 - resisted))) < 1e-4;
}

// Balloons that are shot down and bolts that are turned aside need their towers: see Shooters_test.cpp.
// clang-format off
constexpr AbilityCase abilityCases[] = {
    {"attacks",       "shambler",    letBe,    hurtsWall, 3},
    {"summons",       "cheesebaron", hitUntilItCalls,
                                              [](const Duel& d) { return d.Nearby("mouse") == 4; }, 0, farOut},
    {"summonsAsItFalls", "batqueen", [](const Duel& d) { d.Hit(hitsToACall(d) - 1); slay(d); },
                                              [](const Duel& d) { return d.Nearby("bat") == 2; }, 0, farOut},
    {"summonsAny",    "lordumber",   hitUntilItCalls,
                                              [](const Duel&) { return Enemies::count() == 3; }, 0, farOut},
    {"splits",        "airship",     slay,    [](const Duel& d) { return d.Nearby("scamp") == 3; }},
    {"hatches",       "ostrichegg",  slay,    [](const Duel& d) { return d.Nearby("ostrich") == 1; }},
    {"leavesATomb",   "gravedigger", slay,    [](const Duel&) { return !Map::tomb_instance.empty(); }},
    {"heals",         "pharaoh",     [](const Duel& d) { d.Hit(1, 0.7f); },
                                              [](const Duel& d) { return std::abs(d.Health() - 0.7f) < 1e-4; }},
    {"healsFromFrost", "snowimp",    [](const Duel& d) { d.Hit(1, 0.5f); d.Hit(3, 0, "icicle"); },
                                              [](const Duel& d) { return std::abs(d.Health() - 0.6f) < 1e-4; }},
    {"cloaks",        "ninja",       hit<1>,  [](const Duel& d) { return d.enemy->stats->is_cloaking; }},
    {"dashes",        "thunderbeard", hit<1>, [](const Duel& d) { return d.Pace() > 4; }},
    {"tires",         "snail",       hit<15>, [](const Duel& d) { return d.Pace() < 0.85f; }},
    {"teleports",     "jackflash",   hit<15>, [](const Duel& d) { return d.enemy->Position() != d.place; }},
    {"passesWalls",   "phantom",     letBe,    [](const Duel& d) { return d.enemy->Position().y < 0; }, 7},
    {"shootsAsItFalls", "rocketeer", slay,    hurtsWall, 0.5f},
    {"stunsAsItFalls", "sparkling",  slay,    stunsWall},
    {"stunsBack",     "thunderdrum", [](const Duel& d) { Enemy_buff_stun::Put_on(*d.enemy, 1, "stun"); },
                                              stunsWall},
    {"reflects",      "prismgolem",  [](const Duel& d) { d.Hit(1, 0, "lightwatch"); }, hurtsWall},
    {"resists",       "armadillo",   [](const Duel& d) { d.Hit(1, cannonball, "cannon"); },
                                              sparesCannonball},
    {"dodges",        "drake",       [](const Duel& d) { d.Hit(500, 0.002f, "arrow"); },
                                              [](const Duel& d) { return std::abs(d.Health() - 0.25f) < 0.06f; }},
};
// clang-format on

class EveryAbility : public ShootingRange, public testing::WithParamInterface<AbilityCase> {
protected:
    void SetUp() override {
        ShootingRange::SetUp();
        Open();
        // Four walls close the neck. They are built once and serve both rounds of a test, while
        // Meet puts a new enemy into the duel each time.
        for (const float x : {10.0f, 30.0f, 50.0f, 70.0f}) duel.walls.emplace_back(Build(10, {x, 0}));
        GameRun::Pass(0.1f);
    }
    void Meet() {
        duel.place = GetParam().place;
        duel.enemy = v::trSystem().Get<Enemies>().Spawn(json_enemy::Get_id(GetParam().enemy), duel.place);
        // Without this the blows that follow at once would meet a newborn and do nothing.
        duel.enemy->invincibleTime = 0;
    }
    // Until its shot flies, or it has done what it does.
    void Provoke() {
        Meet();
        GetParam().provoke(duel);
        // Stops at whichever comes first, so that the enemy or the battle can be ended while a
        // shot is still under way.
        ASSERT_TRUE(GameRun::Until([&] { return Shots() > 0 || GetParam().hasActed(duel); }));
    }

    Duel duel;
};

TEST_P(EveryAbility, ActsWhenItsTimeHasCome) {
    const AbilityCase& ability = GetParam();
    Meet();
    // Shows that the effect is not there from the start; otherwise the last check would pass
    // without the ability.
    EXPECT_FALSE(ability.hasActed(duel));
    ability.provoke(duel);
    // Looks after each frame, so that an effect which passes quickly is still caught.
    for (float left = ability.seconds; left > 0 && !ability.hasActed(duel); left -= GameRun::frame)
        GameRun::Pass(GameRun::frame);
    EXPECT_TRUE(ability.hasActed(duel));
}

// The first round ends the enemies in the middle of their act, the second the whole battle. The
// list is read anew for each death, since those that split or hatch add to it while it is being
// emptied.
TEST_P(EveryAbility, LeavesNothingBehindWhenTheEnemyOrTheBattleEndsMeanwhile) {
    Provoke();
    while (!Enemies::Get_enemiesAll().empty()) Enemies::Get_enemiesAll().front()->Die();
    GameRun::Pass(2.1f);
    EXPECT_EQ(Shots(), 0);
    EXPECT_FALSE(duel.IsWallStunned());

    // Walls hurt in the first round would count as the ability having acted already, and the
    // second Provoke would return too early.
    for (const auto& wall : duel.walls) wall->stats->hp = wall->stats->hp_max();
    Provoke();
    Battle::Process_giveup();
    GameRun::Pass(1.5f);
    // Giving up must clear more than a death does: effects, enemies and tombs have to be gone as
    // well as shots.
    EXPECT_EQ(Shots(), 0);
    EXPECT_EQ(v::trFxs().ChildCount(), 0);
    EXPECT_EQ(v::trEnemy().ChildCount(), 0);
    EXPECT_TRUE(Map::tomb_instance.empty());
}

INSTANTIATE_TEST_SUITE_P(Enemies, EveryAbility, testing::ValuesIn(abilityCases),
                         testing::PrintToStringParamName());

}  // namespace
}  // namespace orvanthal
