#pragma once

#include <string_view>

#include "enemies/Enemy.h"

namespace orvanthal {

// Enemies that the shots of some towers may miss.
class Enemy_dodge {
public:
    static bool Is_dodge_from(std::string_view from, const Enemy& enemy) {
        return enemy.stats->Is_dodge(from);
    }
};

}  // namespace orvanthal
