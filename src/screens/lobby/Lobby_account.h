#pragma once

#include "platform/tasks/Task.h"

namespace orvanthal {

// The player's name, level and experience at the top of the lobby, and the rule by which levels rise.
class Lobby_account {
public:
    static void SetUI();

    // What the player's level needs to be complete.
    static int exp_max();
    // Adds experience from a battle; each call that raises the level pays one energy stone.
    static void Increase_exp(int exp);
    static engine::Task<> Show_levelup();

private:
    static inline bool isGiving = false;
};

}  // namespace orvanthal
