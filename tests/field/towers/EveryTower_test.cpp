/*
 * Leads enemies past one tower of each kind and measures, step by step, what they lose, in
 * multiples of the tower's attack. The table towerCases holds the limits; EveryTower runs its two
 * tests once per row, lining up files of enemies, advancing them and judging the collected losses.
 * BetterTowers uses the same rows to compare upgraded towers with a plain one. While losses are
 * collected, an enemy's hit points are set back to plenty after a reading, so that the next loss
 * stands alone.
 */
#include <cmath>
#include <set>

#include "towers/ShootingRange.h"

namespace orvanthal {
namespace {

// What one kind of tower does to enemies that pass it. Whom it hurts, and its attack, stand in its row.
struct TowerCase {
    enum class Blows { Whole, Fading };  // always a multiple of the weakest, or anything between

    const char* name;
    int towerId;
    float lane;       // how far before the tower they pass; 0 is over it
    float weakest;    // what an enemy loses in one step, in attacks
    float strongest;  // 0: it hurts nobody who only passes
    Blows blows = Blows::Whole;
    // Whether a shot under way still hurts after its tower has been removed.
    bool shotsOutlastIt = false;
};
using enum TowerCase::Blows;

// GoogleTest also builds the test names from this text, so each name in the table must be unique
// and made of letters, digits or underscores.
void PrintTo(const TowerCase& tower, std::ostream* out) { *out << tower.name; }

// clang-format off
constexpr TowerCase towerCases[] = {
    // name        id  lane weakest strongest
    {"bow",         0,  25,  1,     1},
    {"lightwatch",  1,  25,  1,     1},
    {"lifecrystal", 2,  25,  0,     0},
    {"icicle",      3,  25,  1,     1},
    {"superball",   4,  25,  1,     2,  Whole, true},
    {"seekerseye",  5,  25,  0,     0},
    {"spikes",      6,   0,  1,     1},
    {"cannon",      7,  25,  0.2f,  1,  Fading},
    {"fireball",    8,  25,  1,     5},
    {"shuriken",    9,  25,  0.5f,  2},
    {"wall",       10,  25,  0,     0},
    {"balloonbomb",11,  25,  0.2f,  2,  Fading},
    {"thornbed",   12,   0,  1,     1},
    {"powderkeg",  13,  15,  0,     0},
    {"powertemple",14,  20,  0,     0},
    {"portal",     16,   0,  0,     0},
    {"volley",     17,  30,  1,    16},
    {"artisan",    18,  25,  0,     0},
    {"hammerquake",19,  25,  1,     1},
    {"groundmine", 20,  15,  0.3f,  1,  Fading},
    {"swamp",      23,   0,  0,     0},
    {"puddle",     24,   0,  0,     0},
    {"airmine",    25,  15,  0.3f,  1,  Fading},
    {"boomerang",  26,  25,  1,     1},
    {"punch",      28,  18,  1,     1},
    {"crossbow",   29,  25,  1,     1},
    {"battery",    30,  30,  1,     3},
    {"bughouse",   33,  25,  0,     0},
};
// clang-format on

class EveryTower : public ShootingRange, public testing::WithParamInterface<TowerCase> {
protected:
    // A tower of its own, and a file of enemies of one kind that is led past it.
    struct Pass {
        engine::Ref<Unit> tower;
        std::vector<engine::Ref<Enemy>> enemies;
        bool isTarget = false;
        std::vector<float> losses;  // of one enemy in one step, in attacks
        engine::Vec2 front;         // the file keeps to its lane, whatever stuns, pushes or teleports it
    };

    static const UnitRow& Row() { return json_unit::data.At(GetParam().towerId); }

    // All four start at one point 45 to the left of the tower; the first Advance draws them out
    // into a file.
    static Pass LineUp(int enemyId, bool isTarget, engine::Vec2 place) {
        Pass pass{
            Build(GetParam().towerId, place), {}, isTarget, {}, place + engine::Vec2{-45, GetParam().lane}};
        for (int i = 0; i < 4; ++i) pass.enemies.push_back(Dummy(enemyId, pass.front));
        return pass;
    }

    // Moves the file by one frame after taking stock of that frame's losses. At pace 9 the front
    // goes 108 in twelve seconds, from x = -45 to 63 as seen from the tower, and the last of the
    // four, 30 behind, still ends at 33.
    static void Advance(Pass& pass) {
        constexpr float pace = 9;
        constexpr float gap = 10;
        pass.front.x += pace * GameRun::frame;
        engine::Vec2 place = pass.front;
        for (const auto& enemy : pass.enemies) {
            const float weakness = 1 + enemy->stats->Is_weak(Row().tower_key).value_or(0);
            // A weakness is divided out: an enemy with weakness 0.5 that loses 15 to an attack of
            // 10 counts as 15 / 1.5 / 10 = 1 attack.
            if (Lost(enemy) > 0) pass.losses.push_back(Lost(enemy) / weakness / Row().atk);
            enemy->stats->hp = plenty;
            enemy->GetNode().SetWorldPosition(place);
            place.x -= gap;
        }
    }

    static void Judge(const Pass& pass) {
        constexpr float rounding = 0.001f;
        const TowerCase& tower = GetParam();
        // Fails both ways: when a target got away unhurt and when someone the tower should spare
        // was hit.
        EXPECT_EQ(!pass.losses.empty(), pass.isTarget && tower.strongest > 0);
        for (const float loss : pass.losses) {
            EXPECT_GE(loss, tower.weakest - rounding);
            EXPECT_LE(loss, tower.strongest + rounding);
            if (tower.blows == Whole) {
                // std::remainder measures to the nearest multiple, so a loss of 0.9995 gives
                // -0.0005 for a weakest of 1, where fmod would give 0.9995.
                EXPECT_NEAR(std::remainder(loss, tower.weakest), 0, rounding);
            }
        }
    }

    // A tower with an enemy before it, at the moment of its first shot or blow.
    static std::pair<engine::Ref<Unit>, engine::Ref<Enemy>> InAction() {
        const engine::Ref<Unit> tower = Build(GetParam().towerId, yard);
        const auto enemy =
            Dummy(Row().target_ground ? walker : flier, yard + engine::Vec2{0, GetParam().lane});
        // Without damage there may be no shot or loss to wait for, so those towers merely get a
        // second.
        if (GetParam().strongest > 0) {
            EXPECT_TRUE(GameRun::Until([&] { return Shots() > 0 || Lost(enemy) > 0; }));
        } else {
            GameRun::Pass(1);
        }
        return {tower, enemy};
    }
};

TEST_P(EveryTower, HurtsWhomItsRowNamesByAsMuchAsItSays) {
    OpenFor(GetParam().towerId);
    std::array passes{LineUp(walker, Row().target_ground, yard), LineUp(flier, Row().target_air, yard * 2),
                      LineUp(digger, Row().target_underground, yard * 3)};
    for (float left = 12; left > 0; left -= GameRun::frame) {
        GameRun::Pass(GameRun::frame);
        for (Pass& pass : passes) Advance(pass);
    }
    for (const Pass& pass : passes) {
        SCOPED_TRACE(pass.enemies[0]->enemy_key);
        Judge(pass);
    }
}

TEST_P(EveryTower, LeavesNothingBehindWhenItOrTheBattleEndsInMidShot) {
    OpenFor(GetParam().towerId);
    const auto [tower, enemy] = InAction();
    // Some towers are used up by their own blow, and then the reference is already empty.
    if (tower) tower->Remove();
    // From here on only what is lost after the removal counts.
    enemy->stats->hp = plenty;
    GameRun::Pass(1.5f);
    ASSERT_TRUE(GameRun::Until([] { return Shots() == 0; }));
    EXPECT_EQ(Lost(enemy) > 0, GetParam().shotsOutlastIt);
    enemy->Die();

    InAction();
    Battle::Process_giveup();
    GameRun::Pass(1.5f);
    EXPECT_EQ(Shots(), 0);
    EXPECT_EQ(v::trFxs().ChildCount(), 0);
}

// Towers of one kind amid enemies, each better than the first in one way.
class BetterTowers : public ShootingRange {
protected:
    struct Ring {
        std::string advantage;
        engine::Vec2 center;
        std::vector<engine::Ref<Enemy>> enemies;
        float harm = 0;
    };

    Unit& Surround(int towerId, const std::string& advantage) {
        const engine::Vec2 center = yard * static_cast<float>(rings.size() + 1);
        // ring points into the vector and holds only until the next emplace_back, so it is not
        // kept beyond this call.
        Ring& ring = rings.emplace_back(advantage, center);
        const int enemyId = json_unit::IsTarget_ground(towerId) ? walker : flier;
        for (int i = 0; i < 16; ++i) ring.enemies.push_back(Dummy(enemyId, center));
        return Build(towerId, center);
    }
    void SurroundAll(int towerId) {
        const std::set<std::string> harmless{"range_up", "ice_up", "stun_up", "move_up"};
        Record& stats = ItemManager::get_base_stats(Owned(towerId));
        stats.Set("cool_atk", 0.3f);  // so many shots that chance evens out
        rings.clear();
        // Ring 0 must be the plain tower, since the test measures the others against it.
        Surround(towerId, "nothing");
        for (const UpgradeCard& card : json_unit::getIngame_upgradeCards(towerId)) {
            // These upgrades are not expected to raise the damage, so they are left out of the
            // comparison.
            if (!card.IsEmpty() && !harmless.contains(card.key))
                Buy(Surround(towerId, card.key), card.key, 10);
        }
        stats.Set("critical_rate", 1.f);
        Surround(towerId, "critical hits");
    }
    // All rings fight during the same 20 seconds. The sixteen enemies of a ring are set on a
    // circle, 6.2832 / 16 = 0.39 radians apart; with radius 0 they all lie on the tower. Placing
    // them again every frame undoes any push.
    void Fight(float radius) {
        for (float left = 20; left > 0; left -= GameRun::frame) {
            for (Ring& ring : rings) {
                float angle = 0;
                for (const auto& enemy : ring.enemies) {
                    ring.harm += Lost(enemy);
                    enemy->stats->hp = plenty;
                    const engine::Vec2 way{std::sin(angle), std::cos(angle)};
                    enemy->GetNode().SetWorldPosition(ring.center + way * radius);
                    angle += 6.2832f / static_cast<float>(ring.enemies.size());
                }
            }
            GameRun::Pass(GameRun::frame);
        }
    }

    std::vector<Ring> rings;
};

TEST_F(BetterTowers, HurtMoreWithEachUpgradeAndWithCriticalHits) {
    for (const TowerCase& tower : towerCases) {
        if (tower.strongest == 0) continue;
        OpenFor(tower.towerId);
        SurroundAll(tower.towerId);
        Fight(tower.lane);
        // Ten percent of margin: if the plain tower did 1000, each other must do more than 1100.
        for (size_t i = 1; i < rings.size(); ++i)
            EXPECT_GT(rings[i].harm, 1.1f * rings[0].harm) << tower.name << " with " << rings[i].advantage;
        Battle::End("giveup");
    }
}

TEST_F(ShootingRange, KnowsEveryTowerOfTheTable) {
    for (const int towerId : json_unit::ids_unit) {
        // Exactly one, so a missing row and a doubled one both fail.
        EXPECT_EQ(std::ranges::count(towerCases, towerId, &TowerCase::towerId), 1)
            << "what does the " << json_unit::tower_key(towerId) << " do? Give it a line in towerCases.";
    }
}

INSTANTIATE_TEST_SUITE_P(Towers, EveryTower, testing::ValuesIn(towerCases),
                         testing::PrintToStringParamName());

}  // namespace
}  // namespace orvanthal
