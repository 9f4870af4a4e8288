#pragma once

#include <memory>
#include <random>
#include <string>
#include <vector>

#include "Ground.h"

// How a player plays a battle. All kinds act once a second and live by the game's rules; they differ in what
// they think of.
class Strategy {
public:
    // "careless", "sensible", "undaunted" or "sealing"
    static std::unique_ptr<Strategy> Make(const std::string& name, unsigned seed);
    virtual ~Strategy() = default;

    // Before the battle: five towers of those that the player owns, by their unique ids.
    virtual void ChooseDeck(const std::string& mapType, int stageId) = 0;
    virtual void Begin() { ground = std::make_unique<Ground>(); }
    virtual void TakeCards() = 0;
    virtual void Act() = 0;

protected:
    explicit Strategy(unsigned seed) : chance(seed) {}
    size_t Any(size_t count) { return std::uniform_int_distribution<size_t>(0, count - 1)(chance); }

    std::unique_ptr<Ground> ground;
    std::mt19937 chance;
};
