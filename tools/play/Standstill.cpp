#include "Standstill.h"

#include <algorithm>
#include <string>

#include "Player.h"
#include "app/state/states.h"
#include "app/tool/v.h"
#include "battle/Battle.h"
#include "battle/cards/Battle_cardSelect.h"
#include "battle/cards/Battle_deck.h"
#include "battle/cards/CardFace.h"
#include "enemies/Enemies.h"
#include "enemies/Enemy.h"
#include "platform/time/Clock.h"
#include "player/store/userData.h"

using namespace engine;
using namespace orvanthal;

namespace {

// What only grows while a battle runs.
struct Course {
    int battle = 0;
    int wave = 0;
    int kills = 0;

    bool operator==(const Course&) const = default;
};

// The advert beside the label that asks for the first tower pays one point.
bool canPayForAny() {
    const int points = Battle::tower_point + Battle::trBtn_lifePoint().IsActiveInScene();
    const auto isPaid = [&](const Card& card) { return CardFace::Price(card) <= points; };
    return Battle_deck::CanPay_draw() ||
           std::ranges::any_of(Battle_deck::deck_cards_current,
                               [&](const auto& card) { return isPaid(Card::Tower(card.first)); }) ||
           std::ranges::any_of(Battle_deck::buff_cards_current,
                               [&](const auto& card) { return isPaid(Card::Buff(card.first)); });
}

float hitPointsOfAll() {
    float sum = 0;
    for (const auto& enemy : Enemies::Get_enemiesAll()) sum += enemy->stats->hp;
    return sum;
}

// In game time, which stands in a pause. Wounds count once they are deep: some enemies heal them.
void expectCourse() {
    constexpr double longest = 300;
    constexpr float deep = 0.9f;
    static Course last;
    static float leastHitPoints = 0;
    static double since = 0;
    const Course now{Battle::number, v::trSystem().Get<Enemies>().wave_id, userData::totalKillCount()};
    const float hitPoints = hitPointsOfAll();
    if (now != last || hitPoints < deep * leastHitPoints) {
        last = now;
        leastHitPoints = hitPoints;
        since = Clock::Now();
    }
    Player::Expect(Clock::Now() - since < longest,
                   "for minutes no wave has come and no enemy was worn down; there are " +
                       std::to_string(Enemies::count()));
}

}  // namespace

void Standstill::Check() {
    if (!states::isIngamePlay || Battle::isFinish || Battle_cardSelect::isShow()) return;
    if (Battle::isStartedWave) return expectCourse();
    Player::Expect(Enemies::count() > 0 || canPayForAny(),
                   "the battle waits for its first tower, and no card can be paid with " +
                       std::to_string(Battle::tower_point) + " points");
}
