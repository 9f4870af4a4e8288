#include "enemies/Enemies.h"

#include "app/sound/Sound.h"
#include "app/tool/v.h"
#include "battle/Battle.h"
#include "battle/map/Map.h"
#include "battle/map/Minimap.h"
#include "battle/pools/poolManager.h"
#include "enemies/Enemy.h"
#include "enemies/waves/EnemyGenerator.h"
#include "platform/random/Random.h"
#include "platform/random/Whim.h"
#include "platform/time/Clock.h"
#include "player/persistence/UniqueIds.h"
#include "player/store/userData.h"

namespace orvanthal {
namespace {

// Tombs lie on the same layer, and have no actor.
template <class Test>
std::vector<engine::Ref<Enemy>> enemiesThat(Test isWanted) {
    const engine::Node& layer = Enemies::tr();
    std::vector<engine::Ref<Enemy>> found;
    found.reserve(static_cast<size_t>(layer.ChildCount()));
    for (int i = 0; i < layer.ChildCount(); ++i) {
        Enemy* enemy = layer.Child(i).Find<Enemy>();
        if (enemy && !enemy->isDead && isWanted(*enemy)) found.emplace_back(enemy);
    }
    return found;
}

}  // namespace

void Enemies::End() {
    Stop_resumeAgents();
    for (EnemyGenerator* generator : v::trSystemBattle().FindAll<EnemyGenerator>()) generator->Stop();
    tr().DestroyChildren();
    active_enemies.clear();
    Destroy();
}

void Enemies::update() {
    Read_switches();
    Look_atCrowd();
    if (isEnd_wave) {
        Check_clear();
    } else if (isWave && !Battle::isPause) {
        Run_clock();
    }
    if (isWave && shownCount != living()) {
        shownCount = living();
        Battle::SetUI_enemyCount();
    }
}

void Enemies::Read_switches() {
    showsBars = userData::is_progressBar();
    showsDamage = userData::is_damageNum();
}

void Enemies::Look_atCrowd() {
    constexpr size_t many = 30;
    constexpr size_t fewAgain = 20;
    isCrowded = active_enemies.size() > (isCrowded ? fewAgain : many);
    if (!isCrowded || engine::Clock::Now() < nextComparison) return;
    nextComparison = engine::Clock::Now() + 0.5;
    float hp = 0;
    for (const auto& [id, enemy] : active_enemies) hp += enemy->stats->hp_max;
    hpOfTough = 2 * hp / static_cast<float>(active_enemies.size());
}

engine::Ref<Enemy> Enemies::Spawn(int enemy_id, engine::Vec2 position, int pathId, float hp_rate) {
    const int uniqueId = UniqueIds::newId();
    engine::Node& obj = poolManager::GetEnemyObj(enemy_id);
    obj.SetWorldPosition(position);
    obj.SetActive(true);
    const engine::Ref<Enemy> enemy = obj.GetOrAdd<Enemy>();
    Add(uniqueId, *enemy);
    enemy->SetEnabled(true);
    enemy->Init(uniqueId, enemy_id, pathId, hp_rate);
    return enemy;
}

engine::Ref<Enemy> Enemies::Summon(int enemy_id, engine::Vec2 position, float hp_rate) {
    const engine::Ref<Enemy> enemy = Spawn(enemy_id, position, 0, hp_rate);
    if (enemy) enemy->invincibleTime = Enemy::newbornSeconds;
    return enemy;
}

engine::Vec2 Enemies::Scattered(engine::Vec2 center, float radius) {
    return center +
           engine::Vec2{engine::Random::Between(-radius, radius), engine::Random::Between(-radius, radius)};
}

void Enemies::Add(int uniqueId, Enemy& enemy) {
    Minimap::Add_enemy(uniqueId, enemy);
    active_enemies.emplace(uniqueId, enemy);
}

void Enemies::Remove(int uniqueId) {
    Minimap::Remove_enemy(uniqueId);
    active_enemies.erase(uniqueId);
    UniqueIds::Remove_id(uniqueId);
}

engine::Node& Enemies::tr() { return v::trEnemy(); }

std::vector<engine::Ref<Enemy>> Enemies::Get_enemiesAll() {
    return enemiesThat([](const Enemy&) { return true; });
}

std::vector<engine::Ref<Enemy>> Enemies::Get_enemiesAir() {
    return enemiesThat([](const Enemy& enemy) { return enemy.stats->is_air(); });
}

std::vector<engine::Ref<Enemy>> Enemies::Get_enemiesGround() {
    return enemiesThat([](const Enemy& enemy) { return !enemy.stats->is_air(); });
}

// A crowd is hit all the time, and equal knocks one after the other would sound like a machine.
void Enemies::Play_hit() {
    const double now = engine::Clock::RealNow();
    if (isCrowded && now < nextHitSound) return;
    nextHitSound = now + engine::Whim::Between(0.1f, 0.35f);
    Sound::Playsfx("hit_dull");
}

void Enemies::Pause_agentAll() {
    for (const auto& enemy : Get_enemiesAll()) enemy->Pause_agent();
}

void Enemies::Resume_agents() {
    Stop_resumeAgents();
    Restart_agents().Detach();
}

engine::Task<> Enemies::Restart_agents() {
    const int turn = restarts;
    const auto waiting = Get_enemiesAll();
    for (const auto& enemy : waiting) {
        if (!enemy) continue;
        enemy->Resume_agent();
        co_await NextFrame();
        if (turn != restarts) co_return;
    }
}

void Enemies::RepathAgents() {
    for (const auto& enemy : Get_enemiesAll()) enemy->Repath();
}

void Enemies::Set_targetBaseAll() {
    for (const auto& enemy : Get_enemiesAll()) enemy->Set_targetBase();
}

}  // namespace orvanthal
