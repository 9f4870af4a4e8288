#include <algorithm>

#include "battle/fx/Effects.h"
#include "battle/units/Unit.h"
#include "battle/units/Unit_buff_stun.h"
#include "battle/units/Units.h"
#include "enemies/Enemy.h"
#include "enemies/Enemy_progress_hp.h"
#include "enemies/abilities/Enemy_change.h"
#include "enemies/abilities/Enemy_teleport.h"
#include "enemies/abilities/enemyIds.h"
#include "enemies/effects/Enemy_buff_cloaking.h"
#include "enemies/effects/Enemy_buff_fast.h"
#include "enemies/effects/Enemy_buff_stun.h"
#include "enemies/skills/Skill_trigger_enemy.h"
#include "platform/physics/Body.h"
#include "towers/support/Unit_tower_seekerseye.h"

namespace orvanthal {

void Enemy::Set_cloaking(bool isCloaking) {
    constexpr float forGood = 99999;
    constexpr float afterHit = 2;
    if (isDead || isCloaking == stats->is_cloaking) return;
    if (isCloaking) {
        const bool isPassive = stats->has_passive_cloaking();
        if (!isPassive && Check_nearbySeeker()) return;
        if (!isPassive && enemy_key == "ninja" && Skill_trigger_enemy::Is_seekNinja()) return;
        GetNode().GetOrAdd<Enemy_buff_cloaking>().Init(isPassive ? forGood : afterHit);
    }
    look.Play(isCloaking ? "cloaking" : "run");
    stats->is_cloaking = isCloaking;
}

// A seeker shows those that are always cloaked. The others it only keeps from cloaking again.
bool Enemy::Check_nearbySeeker() {
    if (isDead) return false;
    is_nearSeeker = Report_toSeekers();
    hpProgress->Show_nearbySeeker(is_nearSeeker);
    if (stats->has_passive_cloaking()) Set_cloaking(!is_nearSeeker);
    return is_nearSeeker;
}

// The first seeker that has it in range gets it on its list; those that it has left take it off theirs.
bool Enemy::Report_toSeekers() {
    bool isSeen = false;
    for (const auto& unit : Units::units_seeker) {
        auto* seeker = unit ? unit->GetNode().Find<Unit_tower_seekerseye>() : nullptr;
        if (!seeker) continue;
        auto& targeted = seeker->enemies_targeted;
        if (Position().Distance(unit->GetNode().WorldPosition()) >= seeker->range()) {
            std::erase(targeted, this);
        } else if (!isSeen) {
            isSeen = true;
            if (std::find(targeted.begin(), targeted.end(), this) == targeted.end())
                targeted.emplace_back(this);
        }
    }
    return isSeen;
}

void Enemy::Set_stun(bool isOn, std::string_view type) {
    if (isDead) return;
    isStunned = isOn;
    if (agent) {  // those without one float on
        hpProgress->Show_buffStun(isOn, type);
        look.Show_stun(isOn, type);
    }
    if (!isOn) {
        Set_syncAgent();
        return NewPath();
    }
    if (enemy_id == enemyIds::thunderDrum) Set_refractionStun();
    if (auto* dash = GetNode().Find<Enemy_buff_fast>()) dash->Finish();
    Pause_agent();
}

void Enemy::Set_refractionStun() {
    constexpr float seconds = 1;
    if (enemy_id != enemyIds::thunderDrum && enemy_id != enemyIds::sparkling) return;
    Unit* unit = Nearest_unit(trCenter->WorldPosition(), stats->range);
    if (!unit) return;
    if (auto* stun = unit->GetNode().Find<Unit_buff_stun>()) {
        stun->Set_duration(seconds, "stun");
    } else {
        unit->GetNode().Add<Unit_buff_stun>().Init(seconds, "stun");
    }
}

void Enemy::Shift() {
    if (isDead || isStunned) return;
    GetNode().GetOrAdd<Enemy_buff_fast>().Init(shift_speed(), shift_duration);
}

void Enemy::Teleport() {
    constexpr float effectSeconds = 1.5f;
    const engine::Vec2 from = Position();
    if (isDead || !Enemy_teleport::Teleport(*this)) return;
    Walk_on();
    Effects::Show("new/fx/fx_enemy_portal_in", from, effectSeconds);
    Effects::Show("new/fx/fx_enemy_portal_out", Position(), effectSeconds);
}

void Enemy::ApplyForce(float fromX, float fromY) {
    constexpr float shareIfImmune = 0.1f;
    if (isDead) return;
    Pause_agent();
    isSync = false;
    isSettling = true;
    const engine::Vec2 direction = (trCenter->WorldPosition() - engine::Vec2{fromX, fromY}).Normalized();
    rb->ApplyImpulse(direction * forceAmount * (stats->Is_immunity("punch") ? shareIfImmune : 1));
}

void Enemy::Change_toEnemy(std::string_view key) { Enemy_change::Change(key, *this); }

}  // namespace orvanthal
