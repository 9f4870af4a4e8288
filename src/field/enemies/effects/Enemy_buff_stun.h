#pragma once

#include <string>
#include <string_view>

#include "enemies/effects/EnemyEffect.h"

namespace orvanthal {

// Holds an enemy where it is: frozen for the type "ice", dazed for any other. It carries one at most.
class Enemy_buff_stun final : public EnemyEffect {
public:
    // Stuns a living enemy, or renews the stun that it has.
    static void Put_on(Enemy& enemy, float seconds, std::string_view stunType);

    void Init(float seconds, std::string_view stunType);
    // The count goes on: a second stun ends that long after the first one began.
    void Set_duration(float seconds, std::string_view stunType);

    void onDestroy() override { Release(); }

    std::string type;

private:
    void Expire() override;
    void Release() const;
};

}  // namespace orvanthal
