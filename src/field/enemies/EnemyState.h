#pragma once

#include <string>

#include "platform/base/Vec2.h"
#include "platform/scene/Ref.h"

namespace orvanthal {

class Unit;

// All that belongs to one life of an enemy. Its object is used many times, and each use begins with a fresh
// one of these: a field that stands here can't leak into the next life.
struct EnemyState {
    enum class Target { Base, Unit };

    int unique_id = -1;
    int enemy_id = -1;
    std::string enemy_key;
    int selected_pathId = 0;  // the spawn point that it came from
    bool isDead = false;

    Target targetType = Target::Base;
    engine::Ref<Unit> targetUnit;
    float reach = 0;          // from how far it strikes that tower
    bool isSync = true;       // it stands where its agent is
    bool isSettling = false;  // it glides from a punch
    engine::Vec2 lastPosition;
    float timeStuck = 0;
    float searchWait = 0;  // until a blocked enemy that saw no tower looks again

    float cool_attack_timer = 0;
    bool isReadyShoot = false;
    int count_callShoot = 0;
    int count_damage = 0;
    int count_portal = 0;  // its trips back to where it came from
    int count_heal = 0;    // by the hits of towers that do it good
    bool isStunned = false;
    bool is_nearSeeker = false;
};

}  // namespace orvanthal
