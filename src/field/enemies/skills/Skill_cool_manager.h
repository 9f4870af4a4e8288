#pragma once

#include <string>
#include <string_view>

#include "platform/base/OrderedMap.h"
#include "platform/scene/Component.h"

namespace orvanthal {

// Casts each type of Skill_cool whenever its time has come.
class Skill_cool_manager final : public engine::Component {
public:
    // The first cast comes after a whole period. `time_type` is "gametime"; anything else is real time.
    void Regist(const std::string& type, float cool_sec, std::string_view time_type);

    void update() override;

private:
    struct Schedule {
        float period = 0;
        bool isGameTime = true;
        float passed = 0;
    };
    engine::OrderedMap<Schedule> _running;

public:
    // --- Nothing in the game calls these. ---
    void StopAll() { _running.Clear(); }
};

}  // namespace orvanthal
