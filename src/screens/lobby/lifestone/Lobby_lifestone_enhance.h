#pragma once

#include <string_view>

#include "platform/tasks/Task.h"

namespace engine {
class Node;
}

namespace orvanthal {

// The life stone's research tab: bonuses for every battle, bought a level at a time for energy stones. Its
// rows stand in the template, named after their ids in the table.
class Lobby_lifestone_enhance {
public:
    static void Prepare();
    static void SetUI_items();
    static void SetUI_item(engine::Node& row, int id);
    static int price(int id);  // of the next level
    static engine::Task<> Press_research(int id);

    // The levels reached.
    static float reduce_enemy_hp() { return LevelOf("hpdown_enhance"); }  // a level is one per cent

private:
    static engine::Node& trContent();
    static float LevelOf(std::string_view key);

    static inline bool isResearching = false;

public:
    // --- Nothing in the game calls these. ---
    static float hp() { return LevelOf("hp"); }
    static float atk() { return LevelOf("atk"); }
    static float critical_rate() { return LevelOf("critical_rate"); }
    static float produce_life() { return LevelOf("produce_life"); }
    static float reduce_enemy_speed() { return LevelOf("enemyslow_enhance"); }
};

}  // namespace orvanthal
