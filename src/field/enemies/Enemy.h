#pragma once

#include <string_view>

#include "enemies/EnemyLook.h"
#include "enemies/EnemyState.h"
#include "enemies/Enemy_stats.h"
#include "platform/navigation/WalkPath.h"
#include "platform/scene/Node.h"

namespace engine {
class Agent;
class Body;
}  // namespace engine

namespace orvanthal {

class Enemies;
class Enemy_progress_coolAtk;
class Enemy_progress_hp;

// One enemy. It walks to the life tower, which loses the battle, and breaks towers when they leave it no way.
class Enemy final : public engine::Component, public EnemyState {
public:
    // What became of a hit on its way in; it chooses the look of the number.
    struct Hit {
        float damage = 0;
        bool isResisted = false;
        bool isCritic = false;
        bool isDodged = false;
        bool isWeak = false;
    };

    // An egg may break at once: then the enemy is dead and back in its pool when this returns.
    void Init(int uId, int enemyId, int pathId, float hp_rate);
    engine::Vec2 Position() const { return GetNode().WorldPosition(); }

    // Not just one of a crowd: a boss, tougher than the rest, or close to the life tower.
    bool StandsOut() const;

    void Shoot();  // at the tower that it attacks, when it is ready
    void Shoot_skill();
    void Process_shoot();
    void Make_bullet();

    // --- Its way (Enemy_way.cpp) ---

    void Set_path(engine::Vec2 goal);
    void Set_destination(engine::WalkPath path);
    void Set_targetBase();
    void Set_targetUnit() { targetType = Target::Unit; }
    void NewPath();  // to the life tower; unlike Set_targetBase it remembers the tower that it attacked
    void Repath();   // towers have come or gone
    void Search_unit();
    void Pause_agent();
    void Resume_agent();
    void Set_speed();
    void Set_syncAgent();  // after its node was put elsewhere

    engine::Vec2 pos_base() const;  // the nearest point of the life tower's edge
    float distanceToBase() const { return Position().Distance(pos_base()); }
    bool isClosed() const;
    bool isPath() const;
    float distanceToUnit() const;
    bool isInRange() const { return distanceToUnit() < reach; }
    float move_speed_current() const;  // with slows and dashes

    // The nearest living tower that a circle touches, or nullptr.
    static Unit* Nearest_unit(engine::Vec2 center, float radius);

    // --- Damage and death (Enemy_damage.cpp) ---

    // `from` is the key of a tower, or a word like "skill".
    void TakeDamage(float damage, std::string_view from, bool isCritic);
    void Process_takeDamage(const Hit& hit);
    void Process_die();
    void Die() { Process_die(); }
    void SetUI_hp();
    // It pops, is dead from now on, and leaves the registry, the minimap and the bosses' bars.
    void Leave_battle();
    bool WinsTheStage() const;  // by its fall

    // --- What happens to it (Enemy_reactions.cpp) ---

    void Set_cloaking(bool isCloaking);
    bool Check_nearbySeeker();
    void Set_stun(bool isOn, std::string_view type);
    void Set_refractionStun();
    void Shift();
    void Teleport();
    void ApplyForce(float fromX, float fromY);
    void Change_toEnemy(std::string_view key);
    float shift_speed() const { return enemy_key == "crazybeard" ? 6.0f : 4.0f; }

    void update() override;
    void fixedUpdate() override;

    static constexpr float forceAmount = 60;
    static constexpr float shift_duration = 0.5f;
    static constexpr float bullet_speed = 150;
    static constexpr float newbornSeconds = 0.5f;

    float invincibleTime = newbornSeconds;  // of a new object, not of each life
    engine::Ref<Enemy_stats> stats;
    engine::Ref<engine::Agent> agent;  // none for those that float through everything
    engine::Ref<engine::Body> rb;
    engine::Ref<Enemy_progress_hp> hpProgress;
    engine::Ref<Enemy_progress_coolAtk> coolAtkProgress;
    engine::Ref<engine::Node> trSprite;
    engine::Ref<engine::Node> trCenter;
    engine::Ref<engine::Node> trHitbox;
    engine::Ref<Enemies> enemies;
    EnemyLook look;

private:
    void Find_parts();
    void Attach_agent();
    void Attach_bars();
    void Check_skill_start_egg();
    void Act(float delta);
    void Cool_down(float delta);

    void Float_toBase(float delta);
    void Walk_toBase(float delta);
    void Turn_toUnit();
    void Attack_unit(float delta);
    bool Check_stuck(float delta);
    void Break_out();
    void Snap_toGround();
    void Walk_on();

    void Show_damage(const Hit& hit) const;
    bool Report_toSeekers();

public:
    // --- Nothing in the game calls these. ---
    void Remove_agent() {}
    bool isPath_toUnit() const { return isPath() && targetUnit; }
};

}  // namespace orvanthal
