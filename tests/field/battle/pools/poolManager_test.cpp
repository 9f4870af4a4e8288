#include "battle/pools/poolManager.h"

#include "battle/BattleTest.h"
#include "battle/fx/Effects.h"
#include "battle/fx/SpriteRed.h"
#include "battle/pools/SelfPoolKeeper.h"
#include "enemies/Enemies.h"
#include "enemies/Enemy.h"

namespace orvanthal {
namespace {

using Pools = BattleTest;

TEST_F(Pools, ANumberComesBackAfterItsTimeAndIsHandedOutOnce) {
    BeginWithoutCards();
    engine::Node* first = poolManager::Get_tDamage("tDamage_weak");
    first->Add<SelfPoolKeeper>().Init("tDamage_weak", 1.5f);
    GameRun::Pass(1.4f);
    EXPECT_EQ(first->Parent(), &v::trHudDynamic());
    GameRun::Pass(0.2f);
    EXPECT_NE(poolManager::Get_tDamage("tDamage_general"), first);
    EXPECT_EQ(poolManager::Get_tDamage("tDamage_weak"), first);
    EXPECT_NE(poolManager::Get_tDamage("tDamage_weak"), first);
    GameRun::Pass(2);
    EXPECT_TRUE(first->IsActiveInScene());
}

TEST_F(Pools, ACrowdGetsNoMoreNumbersThanCanBeRead) {
    for (int battle = 0; battle < 2; ++battle) {
        BeginWithoutCards();
        const int before = v::trHudDynamic().ChildCount();
        const auto shown = [&] { return v::trHudDynamic().ChildCount() - before; };
        for (int hit = 0; hit < 500; ++hit) Effects::Show_number("tDamage_general", {}, "7");
        EXPECT_EQ(shown(), Effects::mostHeaped);
        for (const float x : {20.0f, 40.0f, 60.0f}) Effects::Show_number("tDamage_general", {x, 0}, "7");
        EXPECT_EQ(shown(), Effects::mostHeaped + 3) << "where they hide no other";
        for (int hit = 0; hit < 5; ++hit) Effects::Show_number("tDamage_critical", {}, "9");
        GameRun::Pass(0.1f);
        EXPECT_EQ(shown(), 3 + 1) << "the heap made room for a better one";
        Battle::Process_giveup();
    }
}

TEST_F(Pools, NothingThatKnewAnEnemyReachesItsNextLife) {
    BeginWithoutCards();
    Enemies& enemies = v::trSystem().Get<Enemies>();
    const engine::Ref<Enemy> enemy = enemies.Spawn(0, {0, 0});
    engine::Node& body = enemy->GetNode();
    const engine::Ref<engine::Node> target = body;
    body.Get("sprite").Add<SpriteRed>();
    enemy->Die();

    ASSERT_EQ(&enemies.Spawn(0, {0, 0})->GetNode(), &body);
    EXPECT_FALSE(enemy || target);
    EXPECT_FALSE(body.Get("sprite").Find<SpriteRed>());
}

}  // namespace
}  // namespace orvanthal
