/*
 * Runs one timer for each registered type and calls Skill_cool when it is full.
 */
#include "enemies/skills/Skill_cool_manager.h"

#include "app/state/states.h"
#include "enemies/skills/Skill_cool.h"
#include "platform/time/Clock.h"

namespace orvanthal {

void Skill_cool_manager::Regist(const std::string& type, float cool_sec, std::string_view time_type) {
    _running.Set(type, {cool_sec, time_type == "gametime"});
}

void Skill_cool_manager::update() {
    for (auto& [type, schedule] : _running) {
        schedule.passed += schedule.isGameTime ? engine::Clock::Delta() : engine::Clock::RealDelta();
        if (schedule.passed < schedule.period) continue;
        // Starts again from zero, so what ran over is dropped. A type that falls due while play is
        // off misses that cast.
        schedule.passed = 0;
        if (states::isIngamePlay && Skill_cool::isPlay) Skill_cool::Cast_skill(type);
    }
}

}  // namespace orvanthal
