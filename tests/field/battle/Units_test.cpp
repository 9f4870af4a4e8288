/*
 * Places towers on a shooting range and checks how their stats, hit points and cards change with
 * upgrades, neighbours, movement and death. Upgrades are bought for one copy, so a second,
 * untouched copy or a value read beforehand serves as the measure. The expected figures are
 * computed from the amounts in the upgrade data, so that rebalancing these doesn't break the
 * tests.
 */
#include "battle/cards/Battle_deck.h"
#include "battle/map/Map.h"
#include "data/battle/json_unit_upgrade.h"
#include "platform/navigation/Agent.h"
#include "platform/time/Clock.h"
#include "towers/ShootingRange.h"

namespace orvanthal {
namespace {

class PlacedTowers : public ShootingRange {
protected:
    static constexpr int bow = 0, wall = 10, temple = 14, soldier = 26, bugHouse = 33;

    // Any kind in the bare frame of a tower, with a buff area of one cell to its right.
    static Unit& BuildBare(int towerId, engine::Vec2 place) {
        // The buff area has to hang on the node before the Unit is added and initialised, which is
        // why the node is put together first.
        engine::Node& node =
            engine::Templates::Make("new/unit/frame_2x2", v::trIngame().Get("layout/grabbedItem"));
        engine::Node& cell = node.AddChild("buffArea").AddChild("0");
        cell.SetPosition({2, 0});
        cell.AddChild("icon");
        node.SetWorldPosition(place);
        Unit& unit = node.Add<Unit>();
        unit.Init(Owned(towerId));
        return unit;
    }
};

TEST_F(PlacedTowers, UpgradesStartFromTheBaseAndBelongToOneCopy) {
    Open();
    Unit& upgraded = Build(bow, yard);
    Unit_stat& plain = *Build(bow, yard + engine::Vec2{20, 0}).stats;
    Buy(upgraded, "atk_up", 2);
    Buy(upgraded, "cool_atk_up", 3);
    // Levels add up on the base value instead of compounding: with an amount of 0.1, two levels
    // give 1.2 times the attack, not 1.21. The cooldown is divided, so three levels give a
    // cooldown of 1 / 1.3.
    EXPECT_FLOAT_EQ(upgraded.stats->atk(),
                    plain.atk() * (1 + 2 * json_unit_upgrade::upgrade_amount("atk_up")));
    EXPECT_FLOAT_EQ(upgraded.stats->cool_atk(),
                    plain.cool_atk() / (1 + 3 * json_unit_upgrade::upgrade_amount("cool_atk_up")));
    // However many levels are bought, the cooldown goes no lower than 0.2.
    Buy(upgraded, "cool_atk_up", 100);
    EXPECT_FLOAT_EQ(upgraded.stats->cool_atk(), 0.2f);

    // As a power card does it
    ItemManager::get_base_stats(Owned(bow)).Set("atk", 100.f);
    ++Skill_buff::changes;
    EXPECT_FLOAT_EQ(plain.atk(), 100);
    EXPECT_GT(upgraded.stats->atk(), 100);
}

TEST_F(PlacedTowers, ABugHouseThatIsToSpawnFasterDoes) {
    OpenFor(bugHouse);
    Unit& house = Build(bugHouse, yard);
    const float before = house.stats->cool_spawn();
    Buy(house, "part_cool_spawn", 10);
    EXPECT_FLOAT_EQ(house.stats->cool_spawn(),
                    before / (1 + 10 * json_unit_upgrade::upgrade_amount("part_cool_spawn")));
}

TEST_F(PlacedTowers, BoughtHitPointsComeFilled) {
    Open();
    Unit& unit = Build(wall, yard);
    const float before = unit.stats->hp_max();
    unit.TakeDamage(100);
    Buy(unit, "hp_up");
    EXPECT_GT(unit.stats->hp_max(), before);
    // The 100 points of damage stay as they were: the hit points rise by as much as their maximum
    // does.
    EXPECT_FLOAT_EQ(unit.stats->hp, unit.stats->hp_max() - 100);
}

TEST_F(PlacedTowers, OneThatFallsToTwoBlowsGivesItsCardBackOnce) {
    Open();
    const int owned = Owned(bow);
    // Counted before the tower is built, so that anything it adds to this layer must be gone again
    // at the end.
    const int bars = v::trHudDynamic().ChildCount();
    userData::Set_is_damageNum(false);
    Unit& unit = Build(bow, yard);
    unit.stats->upgradeCards[0].usage = 1;
    // The levels of upgrade 0 that this tower could still have taken. Its fall removes that many
    // cards: with a maximum of 5 and one used, 4 of the 6 cards go and 2 remain. The single card
    // of upgrade 1 goes entirely, and so does its entry.
    const int spare = unit.stats->upgradeCards[0].upgrade_max - 1;
    Battle_deck::tower_card_left[owned] = 0;
    Battle_deck::upgrade_card_left[owned] = {{0, spare + 2}, {1, 1}};
    Units::Set_select_unit(unit.uniqueId_battle);

    unit.TakeDamage(plenty);
    // Strikes a tower that has already fallen; a second return would make the card count 2.
    unit.TakeDamage(plenty);
    EXPECT_EQ(Battle_deck::tower_card_left[owned], 1);
    EXPECT_EQ(Battle_deck::upgrade_card_left[owned], (engine::IdMap<int>{{0, 2}}));
    EXPECT_TRUE(Units::units.empty());
    EXPECT_FALSE(Units::isSelectedUnit());
    EXPECT_EQ(v::trHudDynamic().ChildCount(), bars);
}

TEST_F(PlacedTowers, ATempleStrengthensItsNeighboursFromItsFirstPurchaseUntilItFalls) {
    PutInDeck(temple);
    Open();
    Unit& neighbour = Build(bow, yard + engine::Vec2{20, 0});
    Unit& stranger = Build(bow, yard + engine::Vec2{-20, 0});
    const float plain = stranger.stats->atk();
    Unit& helper = BuildBare(temple, yard);
    // A temple without a purchase changes nothing.
    EXPECT_FLOAT_EQ(neighbour.stats->atk(), plain);

    Buy(helper, "temple_atk", 2);
    EXPECT_FLOAT_EQ(neighbour.stats->atk(),
                    plain * (1 + 2 * json_unit_upgrade::upgrade_amount("temple_atk")));
    // The buff area reaches only to the right, so the tower on the left keeps its plain attack.
    EXPECT_FLOAT_EQ(stranger.stats->atk(), plain);
    EXPECT_EQ(neighbour.buffSourceTowerUniqueIds, std::vector{helper.uniqueId_battle});

    helper.Remove();
    EXPECT_FLOAT_EQ(neighbour.stats->atk(), plain);
    EXPECT_TRUE(neighbour.buffSourceTowerUniqueIds.empty());
}

TEST_F(PlacedTowers, TwoTemplesHelpAScoutTwiceForAsLongAsHeStandsBesideThem) {
    Open();
    LendEveryTower();
    const engine::Vec2 start{30, 50};
    Unit& scout = Build(soldier, start);
    // The plain values are captured here, before a temple stands, and every later check is made
    // against them.
    const auto expectHelp = [&, atk = scout.stats->atk(), cool_atk = scout.stats->cool_atk(),
                             range = scout.stats->range()](float temples) {
        const auto helpOf = [&](const char* key) { return temples * json_unit_upgrade::upgrade_amount(key); };
        EXPECT_FLOAT_EQ(scout.stats->atk(), atk * (1 + helpOf("temple_atk")));
        // A temple multiplies the cooldown by one minus its help, whereas the tower's own upgrade
        // divides it. The help of two temples is summed before it is applied.
        EXPECT_FLOAT_EQ(scout.stats->cool_atk(), cool_atk * (1 - helpOf("temple_speed")));
        EXPECT_FLOAT_EQ(scout.stats->range(), range * (1 + helpOf("temple_range")));
    };
    for (const float side : {-1.0f, 1.0f}) {
        Unit& helper = Build(temple, start + engine::Vec2{25 * side, 0});
        for (const char* help : {"temple_atk", "temple_speed", "temple_range"}) Buy(helper, help);
    }
    expectHelp(2);

    GameRun::Pass(GameRun::frame);
    scout.MoveTo(start.x, start.y - 50);
    // The agent exists only while the scout walks, so its absence means that he has arrived.
    ASSERT_TRUE(GameRun::Until([&] { return !scout.GetNode().Find<engine::Agent>(); }));
    EXPECT_GT(scout.GetNode().WorldPosition().Distance(start), 40);
    expectHelp(0);
}

TEST_F(PlacedTowers, ASoldierWalksToTheTapAndATowerStays) {
    PutInDeck(soldier);
    Open();
    const engine::Vec2 start = Map::spawnPoints.front()->WorldPosition();
    const engine::Vec2 goal = start + engine::Vec2{15, -15};
    Unit& walking = Build(soldier, start);
    Unit& standing = Build(bow, yard);
    GameRun::Pass(GameRun::frame);  // nobody is sent away in the frame in which he is placed
    // Both get the same order, and only the soldier may obey it.
    for (Unit* unit : {&walking, &standing}) unit->MoveTo(goal.x, goal.y);
    ASSERT_TRUE(GameRun::Until([&] { return !walking.GetNode().Find<engine::Agent>(); }));
    EXPECT_LE(walking.GetNode().WorldPosition().Distance(goal), 0.3f);
    EXPECT_EQ(standing.GetNode().WorldPosition(), yard);
}

TEST_F(PlacedTowers, TheFirstOneStartsTheWavesOfItsOwnBattleOnly) {
    BeginWithoutCards();
    Build(wall, yard);
    // Ends the battle while the wait started by its wall is still running. The three seconds below
    // are longer than that wait, so a leftover would start a wave in the new battle, where nothing
    // has been built yet.
    Battle::End("giveup");
    BeginWithoutCards();
    GameRun::Pass(3);
    const Enemies& enemies = v::trSystem().Get<Enemies>();
    EXPECT_FALSE(enemies.isWave);

    Build(wall, yard);
    // At a tenth of the speed, 2.1 real seconds are only 0.21 game seconds. The wave still comes
    // between 1.9 and 2.1, so the wait runs in real time.
    engine::Clock::SetScale(0.1f);
    GameRun::Pass(1.9f);
    EXPECT_FALSE(enemies.isWave);
    GameRun::Pass(0.2f);
    EXPECT_TRUE(enemies.isWave);
}

}  // namespace
}  // namespace orvanthal
