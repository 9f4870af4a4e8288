#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "battle/cards/Card.h"
#include "platform/base/Vec2.h"

namespace orvanthal {
class Unit;
}

// All that a person can do in a battle, through the game's own windows and rules.
class Hands {
public:
    static constexpr float frame = 1.0f / 60;

    static bool IsDrafting();
    static std::vector<orvanthal::Card> Offer();
    static void Take(const std::vector<orvanthal::Card>& cards);
    static void Draw();       // pays for a draft, which opens when there is anything left to draw
    static bool CanRedraw();  // for free
    static void Redraw();

    // Drags the tower's card to the middle of a place. False when the game refused it.
    static bool Build(int uniqueId, engine::Vec2 place, std::string_view direction);
    static void Upgrade(const orvanthal::Unit& unit, int slot);
    static void PlayPower(int buffId);  // spends it, whatever it does
};
