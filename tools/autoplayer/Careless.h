#pragma once

#include "Strategy.h"

// Takes any card, puts towers anywhere near the enemies' way, and upgrades whatever can be upgraded.
class Careless final : public Strategy {
public:
    explicit Careless(unsigned seed) : Strategy(seed) {}
    void ChooseDeck(const std::string&, int) override {}  // leaves the one that is chosen
    void TakeCards() override;
    void Act() override;

private:
    bool BuildSomething();
    bool UpgradeSomething();
    bool PlaySomething();
};
