#include "Sensible.h"

#include <algorithm>
#include <cmath>

#include "DeckChoice.h"
#include "Hands.h"
#include "Outfit.h"
#include "PowerSense.h"
#include "app/tool/v.h"
#include "battle/Battle.h"
#include "battle/cards/Battle_cardSelect.h"
#include "battle/cards/Battle_deck.h"
#include "battle/units/Unit.h"
#include "battle/units/Units.h"
#include "data/battle/json_buffcard.h"
#include "data/battle/json_unit.h"
#include "data/battle/json_unit_upgrade.h"
#include "data/battle/json_wave.h"
#include "enemies/Enemies.h"
#include "enemies/Enemy.h"
#include "items/stats/ItemManager.h"
#include "player/store/userData.h"

using namespace orvanthal;
using engine::Vec2;

namespace {

struct Facing {
    const char* name;
    Vec2 direction;
};
constexpr float faintDefence = 30;  // the life tower hurts a little, too
constexpr size_t fewTowers = 3;
constexpr float nearby = 70;         // to the life tower
constexpr float usefulPower = 0.1f;  // what a power card is worth
constexpr float besides = 25;        // two towers that touch are no farther apart on either axis
constexpr Facing ways4[] = {{"up", {0, 1}}, {"right", {1, 0}}, {"down", {0, -1}}, {"left", {-1, 0}}};

bool isBeside(Vec2 one, Vec2 other) {
    return std::max(std::abs(one.x - other.x), std::abs(one.y - other.y)) <= besides;
}

}  // namespace

void Sensible::ChooseDeck(const std::string& mapType, int stageId) {
    opponents = Opponents(mapType, stageId, 0);
    int slot = 0;
    for (const int uniqueId : Towers(opponents)) userData::Set_towerUniqueId_toCurrentDeck(slot++, uniqueId);
    Outfit::ServeDeck();
}

std::vector<int> Sensible::Towers(const Opponents& against) { return DeckChoice::Best(against); }

void Sensible::Begin() {
    Strategy::Begin();
    Look();
}

// --- What the field is like

void Sensible::Look() {
    const int wave = WaveNow();
    if (!hasChanged && seenTowers == Units::units.size() && seenWave == wave) return;
    hasChanged = false;
    seenWave = wave;
    opponents = Opponents(Enemies::map_type_current(), Battle::stage_id, wave);
    seenTowers = Units::units.size();
    ground->SeeTowers();
    places.clear();
    spots.assign(static_cast<size_t>(ground->CellCount()), {});
    for (const auto& [id, unit] : Units::units) {
        const Tower tower = Standing(*unit);
        for (int cell = 0; cell < ground->CellCount(); ++cell)
            tower.Strike(spots[static_cast<size_t>(cell)], ground->CenterOf(cell));
    }
    lackNow = Lack(ground->CurrentWays(), {});
}

Sensible::Tower Sensible::Standing(const Unit& unit) const {
    const auto facing = facings.find(unit.uniqueId_battle);
    const Vec2 direction = ways4[facing == facings.end() ? 0 : facing->second].direction;
    return {TowerSense::Of(unit).Until(SecondsLeft()), opponents.EffectOf(unit.towerId),
            unit.GetNode().WorldPosition(), direction};
}

void Sensible::Tower::Strike(Spot& spot, Vec2 center) const {
    if (sense.reach <= 0 || !sense.Reaches(place, direction, center)) return;
    for (size_t group = 0; group < Opponents::groupCount; ++group)
        spot.damage[group] += sense.damage * effect[group];
    spot.slow = std::max(spot.slow, sense.slow);
    spot.isSeen |= sense.reveals;
}

// What the towers lack to hold the ways, if these stood there as well.
float Sensible::Lack(const std::vector<Ground::Cells>& ways, const std::vector<Tower>& more) const {
    constexpr float sealed = 1e9f;
    constexpr float slowest = 0.8f;
    Opponents::Shares taken{};
    for (const Ground::Cells& way : ways) {
        if (way.empty()) return sealed;
        for (const int cell : way) {
            Spot spot = spots[static_cast<size_t>(cell)];
            for (const Tower& tower : more) tower.Strike(spot, ground->CenterOf(cell));
            if (!spot.isSeen) spot.damage[Opponents::hidden] = 0;
            for (size_t group = 0; group < Opponents::groupCount; ++group)
                taken[group] += spot.damage[group] / (1 - std::min(spot.slow, slowest));
        }
    }
    for (float& damage : taken) damage = faintDefence + damage / static_cast<float>(ways.size());
    return opponents.Lack(taken);
}

// --- What could be done

TowerSense Sensible::SenseOf(int uniqueId) {
    return TowerSense::Of(userData::Get_itemId("unit", uniqueId), ItemManager::get_base_stats(uniqueId))
        .Until(SecondsLeft());
}

Sensible::Place Sensible::BestPlace(int uniqueId) const {
    const int towerId = userData::Get_itemId("unit", uniqueId);
    const int width = json_unit::place_width(towerId);
    Tower tower{SenseOf(uniqueId), opponents.EffectOf(towerId), {}, {}};
    const float damage = tower.sense.damage;
    const int turns = json_unit::Has_direction(towerId) ? 4 : 1;
    Place best;
    for (const Vec2 point : ground->FreePlaces(width)) {
        const Ground::Cells footprint = ground->Footprint(point, width);
        const bool isInTheWay = json_unit::Is_obstacle(towerId) && ground->IsOnWay(footprint);
        const auto& ways = isInTheWay ? ground->Ways(footprint) : ground->CurrentWays();
        tower.sense.damage = damage * (1 + BoostAt(point));
        for (int facing = 0; facing < turns; ++facing) {
            tower.place = point;
            tower.direction = ways4[facing].direction;
            const float gain = 1 - Lack(ways, {tower}) / lackNow;
            if (gain > best.gain) best = {point, facing, gain};
        }
    }
    return best;
}

// For a tower that earns points: where it takes no better tower's place.
Sensible::Place Sensible::QuietPlace(int uniqueId) const {
    Place best;
    float farthest = 0;
    for (const Vec2 point :
         ground->FreePlaces(json_unit::place_width(userData::Get_itemId("unit", uniqueId)))) {
        float nearest = 1000;
        for (const Ground::Cells& way : ground->CurrentWays()) {
            for (const int cell : way) nearest = std::min(nearest, ground->CenterOf(cell).Distance(point));
        }
        if (nearest <= farthest) continue;
        farthest = nearest;
        best.point = point;
    }
    best.gain = GainOfIncome(SenseOf(uniqueId).income);
    return best;
}

// As much as the towers that its points will buy, as long as there is time.
float Sensible::GainOfIncome(float income) const {
    constexpr float longest = 150;
    constexpr float experienceForPoint = 60;
    if (Units::units.size() < fewTowers || !Threats().empty()) return 0;  // first of all, hold
    const float points = income * std::min(longest, SecondsLeft()) / experienceForPoint;
    return points / static_cast<float>(12 + 8 * Units::units.size());
}

// For a temple: where it strengthens those that hurt most.
Sensible::Place Sensible::TemplePlace(int uniqueId) const {
    const int width = json_unit::place_width(userData::Get_itemId("unit", uniqueId));
    const float boost = SenseOf(uniqueId).boost;
    Place best;
    for (const Vec2 point : ground->FreePlaces(width)) {
        std::vector<Tower> more;
        for (const auto& [id, unit] : Units::units) {
            if (!isBeside(point, unit->GetNode().WorldPosition())) continue;
            more.push_back(Standing(*unit));
            more.back().sense.damage *= boost;
        }
        if (more.empty()) continue;
        const Ground::Cells footprint = ground->Footprint(point, width);
        const auto& ways = ground->IsOnWay(footprint) ? ground->Ways(footprint) : ground->CurrentWays();
        const float gain = 1 - Lack(ways, more) / lackNow;
        if (gain > best.gain) best = {point, 0, gain};
    }
    return best;
}

float Sensible::BoostAt(Vec2 place) const {
    float boost = 0;
    for (const auto& [id, unit] : Units::units) {
        if (unit->stats->isBuffTower() && isBeside(place, unit->GetNode().WorldPosition()))
            boost += TowerSense::Of(*unit).boost;
    }
    return boost;
}

int Sensible::WaveNow() {
    const Enemies* enemies = v::trSystem().Find<Enemies>();
    return enemies ? enemies->wave_id : 0;
}

std::vector<engine::Ref<Enemy>> Sensible::Threats() {
    std::vector<engine::Ref<Enemy>> threats = Enemies::Get_enemiesAll();
    std::erase_if(threats, [](const auto& enemy) { return enemy->distanceToBase() >= nearby; });
    return threats;
}

float Sensible::SecondsLeft() {
    const int waves = Enemies::wave_id_max() - WaveNow();
    return static_cast<float>(waves * json_wave::duration(Enemies::map_type_current(), Battle::stage_id));
}

const Sensible::Place& Sensible::PlaceFor(int uniqueId) {
    const auto known = places.find(uniqueId);
    if (known != places.end()) return known->second;
    const TowerSense sense = SenseOf(uniqueId);
    return places[uniqueId] = sense.income > 0  ? QuietPlace(uniqueId)
                              : sense.boost > 0 ? TemplePlace(uniqueId)
                                                : BestPlace(uniqueId);
}

// What an upgrade adds, as one more tower on the same place.
Sensible::Tower Sensible::Raise(const Unit& unit, int upgradeId) const {
    Tower more = Standing(unit);
    const float damage = more.sense.damage;
    more.sense = TowerSense::Upgraded(unit, upgradeId).Until(SecondsLeft());
    more.sense.damage -= damage;
    return more;
}

float Sensible::GainOfUpgrade(const Unit& unit, int slot) const {
    const int upgradeId = unit.stats->upgradeCards[static_cast<size_t>(slot)].id;
    std::vector<Tower> more{Raise(unit, upgradeId)};
    for (const int id : unit.buffTargetTowerUniqueIds) more.push_back(Raise(*Units::Find(id), upgradeId));
    const float income = more.front().sense.income - TowerSense::Of(unit).income;
    return GainOfIncome(income) + 1 - Lack(ground->CurrentWays(), more) / lackNow;
}

Sensible::Idea Sensible::BestUpgrade(int uniqueId, int slot) {
    Idea best;
    for (const auto& [id, unit] : Units::units) {
        if (unit->uniqueId != uniqueId) continue;
        const UpgradeCard& card = unit->stats->upgradeCards[static_cast<size_t>(slot)];
        if (card.IsEmpty() || card.usage >= card.upgrade_max) continue;
        const float gain = GainOfUpgrade(*unit, slot);
        if (gain <= best.gain) continue;
        best = {gain, card.price, [this, unit, slot] {
                    Hands::Upgrade(*unit, slot);
                    hasChanged = true;
                }};
    }
    return best;
}

Sensible::Idea Sensible::IdeaFor(const Card& card) {
    if (card.kind == Card::Kind::Upgrade) return BestUpgrade(card.id, card.slot);
    if (card.kind == Card::Kind::Buff) return {usefulPower, json_buffcard::Get_price(card.id), {}};
    const int price = json_unit::price_spawn(userData::Get_itemId("unit", card.id));
    return {PlaceFor(card.id).gain, price, [this, id = card.id] { Build(id); }};
}

std::vector<Sensible::Idea> Sensible::IdeasInHand() {
    std::vector<Idea> ideas;
    for (const auto& [uniqueId, card] : Battle_deck::deck_cards_current)
        ideas.push_back(IdeaFor(Card::Tower(uniqueId)));
    for (const auto& [uniqueId, slots] : Battle_deck::upgrade_cards_current) {
        for (const auto& [slot, count] : slots) ideas.push_back(BestUpgrade(uniqueId, slot));
    }
    std::erase_if(ideas, [](const Idea& idea) { return idea.gain <= 0; });
    return ideas;
}

// Three cards come, of which one can be taken: about the second best of all.
float Sensible::WorthOfDrawing() {
    std::vector<float> worths{0, 0};
    for (const auto& [uniqueId, left] : Battle_deck::tower_card_left) {
        if (left <= 0) continue;
        const Idea idea = IdeaFor(Card::Tower(uniqueId));
        worths.push_back(idea.gain /
                         (TowerSense::Effort(idea.price) + TowerSense::Effort(Battle_deck::price_draw)));
    }
    std::ranges::sort(worths, std::greater<>());
    return worths[1];
}

// --- Deeds

void Sensible::TakeCards() {
    Look();
    std::vector<std::pair<float, Card>> offer;
    for (const Card& card : Hands::Offer()) offer.emplace_back(IdeaFor(card).Worth(), card);
    std::ranges::stable_sort(offer, std::greater<>(), &std::pair<float, Card>::first);
    if (Hands::CanRedraw() && offer.front().first < WorthOfDrawing()) {
        Hands::Redraw();
        return TakeCards();
    }
    if (userData::Get_cleared_stage_id("tiny") <= 0) {  // a beginner is told to take the bow
        std::ranges::stable_partition(offer, [](const auto& each) {
            return each.second.kind == Card::Kind::Tower && userData::Get_itemId("unit", each.second.id) == 0;
        });
    }
    std::vector<Card> taken;
    for (size_t i = 0; i < static_cast<size_t>(Battle_cardSelect::targetCountSelectCard); ++i)
        taken.push_back(offer[i].second);
    Hands::Take(taken);
}

void Sensible::Act() {
    if (PlayPower()) return;
    Look();
    std::vector<Idea> ideas = IdeasInHand();
    std::ranges::sort(ideas, std::greater<>(), &Idea::Worth);
    const int points = Battle::tower_point;
    const float best = ideas.empty() ? 0 : ideas.front().Worth();
    const bool needsTowers = Units::units.size() < fewTowers && !ideas.empty();
    if (Battle_deck::CanPay_draw() && !needsTowers && WorthOfDrawing() > best) return Hands::Draw();
    for (const Idea& idea : ideas) {
        if (idea.Worth() < best / 2 && !needsTowers) break;  // better to save up
        if (idea.price <= points) return idea.act();
    }
    if (points >= Battle::tower_point_max) Hands::Draw();
}

void Sensible::Build(int uniqueId) {
    const Place place = PlaceFor(uniqueId);
    if (!Hands::Build(uniqueId, place.point, ways4[place.facing].name)) {
        places[uniqueId].gain = 0;  // until the field has changed
        return;
    }
    hasChanged = true;
    int newest = -1;
    for (const auto& [id, unit] : Units::units) newest = id;
    facings[newest] = place.facing;
}

bool Sensible::PlayPower() {
    const std::vector<engine::Ref<Enemy>> threats = Threats();
    for (const auto& [id, count] : Battle_deck::buff_cards_current) {
        const std::string& key = json_buffcard::Get_skillKey(id);
        if (key.starts_with("remove_tower") || key.starts_with("bugs")) continue;
        if (json_buffcard::Get_price(id) > Battle::tower_point || !PowerSense::IsOfUse(id)) continue;
        // Those that strike or hold enemies are for when it gets tight.
        const auto isReached = [buffId = id](const auto& enemy) {
            return PowerSense::Reaches(buffId, *enemy);
        };
        if (PowerSense::IsForEnemies(id) && std::ranges::none_of(threats, isReached)) continue;
        Hands::PlayPower(id);
        return true;
    }
    return false;
}
