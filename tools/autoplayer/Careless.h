#pragma once

#include "Strategy.h"

// Takes any card, puts towers anywhere they reach the enemies' way, turned to it, and upgrades whatever can
// be upgraded.
class Careless final : public Strategy {
public:
    explicit Careless(unsigned seed) : Strategy(seed) {}
    void ChooseDeck(const std::string&, int) override {}  // leaves the one that is chosen
    void TakeCards() override;
    void Act() override;

private:
    bool BuildSomething();
    engine::Vec2 NearestOnWay(engine::Vec2 place) const;
    bool UpgradeSomething();
    bool PlaySomething();
};
