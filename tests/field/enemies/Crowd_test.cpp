#include <algorithm>

#include "enemies/EnemyTest.h"

namespace orvanthal {
namespace {

int shownBars() {
    return static_cast<int>(std::ranges::count_if(v::trHudDynamic().Children(), [](engine::Node* bar) {
        return bar->Name() == "progress_hp" && bar->IsActive() && bar->Get("effect/progress").IsActive();
    }));
}

// How far from where they stand they are drawn, at most.
float widestAside() {
    float widest = 0;
    for (const auto& enemy : Enemies::Get_enemiesAll())
        widest = std::max(widest, enemy->look.crowdPlace.Aside().Length());
    return widest;
}

}  // namespace

TEST_F(EnemyTest, ACrowdStandsApartAndOnlyTheToughOnesShowTheirBars) {
    BeginWithoutWaves();
    const auto come = [](std::string_view key, int count) {
        for (int i = 0; i < count; ++i) Put(key)->TakeDamage(1, "skill", false);
        GameRun::Pass(1.5f);
    };
    come("dinosaur", 1);
    come("shambler", 9);
    EXPECT_EQ(shownBars(), 10);
    EXPECT_EQ(widestAside(), 0);

    come("shambler", 40);
    EXPECT_EQ(shownBars(), 1);
    EXPECT_GT(widestAside(), 5);

    const auto all = Enemies::Get_enemiesAll();
    for (size_t i = 10; i < all.size(); ++i) Kill(*all[i]);
    GameRun::Pass(1.5f);
    EXPECT_EQ(shownBars(), 10) << "who is left can be told apart again";
    EXPECT_EQ(widestAside(), 0);
}

}  // namespace orvanthal
