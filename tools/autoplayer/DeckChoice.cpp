#include "DeckChoice.h"

#include <algorithm>
#include <array>

#include "TowerSense.h"
#include "data/battle/json_unit.h"
#include "dialogs/items/ItemDeck.h"
#include "items/stats/ItemManager.h"
#include "player/store/userData.h"

using namespace orvanthal;

namespace {

struct Candidate {
    int uniqueId;
    TowerSense sense;
    Opponents::Shares power;  // what the points spent on it do to each group
    bool isEarly = false;     // affordable for the first wave, and hits from afar
};

std::vector<Candidate> candidates(const Opponents& opponents, const DeckChoice::Trust& trust) {
    constexpr float battle = 300;  // seconds
    constexpr int cheap = 4;
    constexpr float afar = 30;
    constexpr float straight = 0.35f;  // as much of a winding way lies in a strip as in a circle
    std::vector<Candidate> found;
    for (const auto& [towerId, uniqueId] : ItemDeck::towers.BestCopies()) {
        userData::Set_towerUniqueId_toCurrentDeck(0, uniqueId);  // only the deck's towers have stats
        ItemManager::Set_stats();
        Candidate tower{uniqueId,
                        TowerSense::Of(towerId, ItemManager::get_base_stats(uniqueId)).Until(battle),
                        opponents.EffectOf(towerId)};
        const int price = json_unit::price_spawn(towerId);
        tower.isEarly = price <= cheap && tower.sense.damage > 0 && tower.sense.reach > afar;
        const float effort = TowerSense::Effort(price) + TowerSense::Effort(2);
        const float covered = tower.sense.reach * (tower.sense.halfWidth > 0 ? straight : 1);
        const float promise = trust() * tower.sense.damage * covered / effort;
        for (float& power : tower.power) power *= promise;
        found.push_back(tower);
    }
    return found;
}

using Five = std::array<const Candidate*, 5>;

// A deck is as good as what it does to each group: the one that nobody hurts loses the battle.
float valueOf(const Five& five, const Opponents& opponents) {
    constexpr float lateStart = 0.5f;
    float help = std::ranges::any_of(five, &Candidate::isEarly) ? 1 : lateStart;
    bool sees = false;
    float slow = 0;  // the strongest counts: slows don't add up
    Opponents::Shares power{};
    for (const Candidate* tower : five) {
        sees |= tower->sense.reveals;
        if (tower->sense.income > 0) help *= 1.1f;
        help *= 1 + tower->sense.boost / 4;
        if (tower->sense.damage <= 0) slow = std::max(slow, tower->sense.slow);
        for (size_t group = 0; group < power.size(); ++group) power[group] += tower->power[group];
    }
    if (!sees) power[Opponents::hidden] = 0;
    return help * (1 + slow / 2) / opponents.Lack(power);
}

}  // namespace

std::vector<int> DeckChoice::Best(const Opponents& opponents, const Trust& trust) {
    const std::vector<Candidate> towers = candidates(opponents, trust);
    Five five{}, best{};
    float bestValue = 0;
    const auto choose = [&](const auto& self, size_t slot, size_t from) -> void {
        if (slot == five.size()) {
            const float value = valueOf(five, opponents);
            if (value <= bestValue) return;
            bestValue = value;
            best = five;
            return;
        }
        for (size_t i = from; i < towers.size(); ++i) {
            five[slot] = &towers[i];
            self(self, slot + 1, i + 1);
        }
    };
    choose(choose, 0, 0);
    std::vector<int> uniqueIds;
    for (const Candidate* tower : best) uniqueIds.push_back(tower->uniqueId);
    return uniqueIds;
}
