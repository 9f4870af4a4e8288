#include "enemies/Enemy.h"

#include "app/tool/v.h"
#include "battle/fx/SpriteOrders.h"
#include "battle/hud/Battle_hud_bossHp.h"
#include "battle/map/Map.h"
#include "enemies/Enemies.h"
#include "enemies/Enemy_progress_coolAtk.h"
#include "enemies/Enemy_progress_hp.h"
#include "enemies/abilities/Enemy_bullet.h"
#include "enemies/abilities/Enemy_shoot.h"
#include "enemies/abilities/Enemy_spawn.h"
#include "enemies/skills/Skill_trigger_enemy.h"
#include "platform/navigation/Agent.h"
#include "platform/physics/Body.h"
#include "platform/time/Clock.h"
#include "progress/tutorial/Tutorial.h"

namespace orvanthal {
namespace {

// The pool switches an enemy's components off when it parks it.
template <class T>
T& switchedOn(engine::Node& node) {
    T& component = node.GetOrAdd<T>();
    component.SetEnabled(true);
    return component;
}

}  // namespace

void Enemy::Init(int uId, int enemyId, int pathId, float hp_rate) {
    static_cast<EnemyState&>(*this) = {};
    unique_id = uId;
    enemy_id = enemyId;
    enemy_key = json_enemy::Get_enemyKey(enemyId);
    selected_pathId = pathId;
    GetNode().Rename(std::to_string(uId));
    Find_parts();
    rb->SetVelocity({});

    stats->Init(*this, hp_rate);
    reach = stats->range;
    Attach_agent();
    lastPosition = Position();
    look.Init(GetNode());
    look.crowdPlace.Init(uId, stats->has_boss());
    Attach_bars();

    if (stats->has_passive_cloaking()) Set_cloaking(true);
    Enemy_spawn::Spawn(*this, "born");
    Check_skill_start_egg();
    if (!isDead && stats->has_boss()) Battle_hud_bossHp::Add(unique_id);
}

void Enemy::Find_parts() {
    engine::Node& node = GetNode();
    enemies = v::trSystem().Find<Enemies>();
    trSprite = node.Get("sprite");
    trSprite->GetOrAdd<SpriteOrders>();
    trCenter = node.Get("pos_center");
    trHitbox = node.Get("hitbox");
    rb = node.Get<engine::Body>();
    stats = switchedOn<Enemy_stats>(node);
}

void Enemy::Attach_agent() {
    if (stats->has_penetration()) return;
    agent = switchedOn<engine::Agent>(GetNode());
    agent->SetMovesNode(false);
    agent->SetSpeed(stats->move_speed_current());
    agent->Warp(Position());
    NewPath();
}

void Enemy::Attach_bars() {
    hpProgress = switchedOn<Enemy_progress_hp>(GetNode());
    hpProgress->Init(*this);
    if (stats->has_penetration()) return;
    coolAtkProgress = switchedOn<Enemy_progress_coolAtk>(GetNode());
    coolAtkProgress->Init(*this);
}

void Enemy::Check_skill_start_egg() {
    if (stats->is_egg && Skill_trigger_enemy::Is_breakEggNow(enemy_key)) Process_die();
}

bool Enemy::StandsOut() const {
    constexpr float close = 50;
    return !enemies->isCrowded || stats->has_boss() || stats->hp_max > enemies->hpOfTough ||
           Position().Distance(Map::pos_base()) < close;
}

void Enemy::fixedUpdate() {
    if (!agent) return;
    if (isSync) GetNode().SetWorldPosition(agent->NextPosition());
    look.Note_step();
}

void Enemy::update() {
    look.Slide(engine::Clock::Delta());
    look.crowdPlace.Move(Position(), enemies->isCrowded, stats->has_penetration(), engine::Clock::Delta());
    if (engine::Clock::IsSeen()) {
        look.Follow();
        hpProgress->Follow();
        if (coolAtkProgress) coolAtkProgress->Follow();
    }
    Act(engine::Clock::Delta());
}

void Enemy::Act(float delta) {
    constexpr float settledSpeed = 1;
    if (invincibleTime > 0) invincibleTime -= delta;
    if (isSettling && rb->Velocity().Length() <= settledSpeed) Walk_on();
    if (stats->has_penetration()) return Float_toBase(delta);

    Cool_down(delta);
    look.Face(agent->Velocity().x);
    if (stats->has_cloaking() || stats->has_passive_cloaking()) Check_nearbySeeker();
    if (isSettling) return;
    if (targetType == Target::Base) {
        Walk_toBase(delta);
    } else {
        Attack_unit(delta);
    }
}

void Enemy::Cool_down(float delta) {
    if (cool_attack_timer < stats->cool_attack) {
        cool_attack_timer += delta;
        coolAtkProgress->SetUI_bar(cool_attack_timer / stats->cool_attack);
        return;
    }
    isReadyShoot = true;
    if (stats->has_shoot()) Shoot_skill();
}

void Enemy::Shoot() {
    if (!isReadyShoot || isDead) return;
    timeStuck = 0;
    Process_shoot();
    Tutorial::Show(topic::blockedWay);
}

void Enemy::Process_shoot() {
    if (isDead) return;
    Make_bullet();
    cool_attack_timer = 0;
    isReadyShoot = false;
}

void Enemy::Shoot_skill() {
    if (!Enemy_shoot::Shoot(*this)) return;
    cool_attack_timer = 0;
    isReadyShoot = false;
}

void Enemy::Make_bullet() {
    Enemy_shoot::Make_shot("new/bullet/enemy_bullet", *this).Add<Enemy_bullet>().Init(*this);
}

}  // namespace orvanthal
