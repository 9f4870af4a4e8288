#include "battle/hud/Battle_hud_bossHp.h"

#include "battle/BattleTest.h"
#include "enemies/Enemies.h"
#include "enemies/Enemy.h"
#include "enemies/Enemy_stats.h"
#include "platform/ui/Image.h"

namespace orvanthal {
namespace {

using BossStrip = BattleTest;

TEST_F(BossStrip, TheSecondBossMovesUpWithItsHitPoints) {
    BeginWithoutCards();
    Enemies& enemies = v::trSystem().Get<Enemies>();
    const engine::Ref<Enemy> first = enemies.Spawn(100, {0, 0});
    const engine::Ref<Enemy> second = enemies.Spawn(100, {0, 10});
    second->stats->hp = second->stats->hp_max / 4;
    second->SetUI_hp();
    engine::Node& strip = v::trHud_ingame().Get("top/info/boss");
    EXPECT_FLOAT_EQ(strip.Get<engine::Image>("1/bar").Fill(), 0.25f);

    first->Die();
    EXPECT_FLOAT_EQ(strip.Get<engine::Image>("0/bar").Fill(), 0.25f);
    EXPECT_TRUE(strip.Get("0").IsActive());
    EXPECT_FALSE(strip.Get("1").IsActive());
}

}  // namespace
}  // namespace orvanthal
