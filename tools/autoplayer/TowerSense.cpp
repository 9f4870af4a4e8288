#include "TowerSense.h"

#include <cmath>
#include <map>

#include "battle/units/Unit.h"
#include "data/battle/json_config.h"
#include "data/battle/json_unit.h"
#include "data/battle/json_unit_upgrade.h"
#include "items/stats/ItemManager.h"

using namespace orvanthal;

namespace {

struct Habit {
    float hits = 1;       // of one attack among a usual crowd; of one bullet, where a tower has many
    float reach = 0;      // 0: its range
    float slow = 0;       // beside what its stats say
    float halfWidth = 0;  // 0: reaches all round
    bool isOnce = false;  // goes off once
    float banished = 0;   // hit points of each whom it sends away
    float boost = 0;      // once it has been upgraded a few times
};

constexpr float experienceOfBug = 15;

const Habit& habitOf(int towerId) {
    constexpr float onIt = 14;  // those that act on whoever walks over them
    static const std::map<std::string, Habit, std::less<>> habits{
        {"lightwatch", {.hits = 2}},
        {"icicle", {.slow = 0.15f}},
        {"superball", {.hits = 1, .reach = 120, .halfWidth = 20}},
        {"spike", {.hits = 0.7f, .reach = onIt}},
        {"cannon", {.hits = 1.8f}},
        {"fireball", {.hits = 1.4f}},
        {"shuriken", {.hits = 0.55f}},
        {"balloonbomb", {.hits = 0.7f}},
        {"thornbed", {.hits = 0.7f, .reach = onIt, .slow = 0.2f}},
        {"powertemple", {.boost = 0.4f}},
        {"portal", {.reach = onIt, .banished = 200}},
        {"volley", {.hits = 0.3f}},
        {"hammerquake", {.hits = 1.5f, .slow = 0.15f}},
        {"groundmine", {.hits = 1.4f, .reach = 20, .isOnce = true}},
        {"swamp", {.reach = 18}},
        {"puddle", {.reach = onIt}},
        {"airmine", {.hits = 1.4f, .reach = 20, .isOnce = true}},
        {"boomerang", {.hits = 3.6f}},
        {"punch", {.hits = 2, .reach = 22, .slow = 0.2f}},
        {"crossbow", {.hits = 1.8f, .halfWidth = 8}},
        {"battery", {.hits = 1.4f}},
    };
    static const Habit usual;
    const auto found = habits.find(json_unit::tower_key(towerId));
    return found == habits.end() ? usual : found->second;
}

Record statsOf(const Unit& unit) {
    Unit_stat& stats = *unit.stats;
    Record now;
    now.Set("atk", stats.atk());
    now.Set("cool_atk", stats.cool_atk());
    now.Set("range", stats.range());
    now.Set("critical_rate", stats.critical_rate());
    now.Set("atk_double_chance", stats.atk_double_chance());
    now.Set("bounce_chance", stats.bounce_chance());
    now.Set("bullet_count", stats.bullet_count());
    now.Set("enemy_slow_amount", stats.enemy_slow_amount());
    now.Set("produce_life", stats.produce_life() / json_config::Get_produceTowerpointWeight());
    now.Set("cool_produce", stats.cool_produce());
    now.Set("cool_spawn", stats.cool_spawn());
    now.Set("enemy_count", stats.enemy_count());
    return now;
}

}  // namespace

TowerSense TowerSense::Of(int towerId, const Record& stats) {
    const Habit& habit = habitOf(towerId);
    TowerSense sense;
    const float luck = 1 + std::max(0.0f, stats.Float("critical_rate")) +
                       std::max(0.0f, stats.Float("atk_double_chance")) +
                       std::max(0.0f, stats.Float("bounce_chance"));
    const float bullets = std::max(1.0f, stats.Float("bullet_count"));
    const float seconds = habit.isOnce ? 1 : stats.Float("cool_atk");
    const float harm = habit.banished + std::max(0.0f, stats.Float("atk")) * luck * habit.hits;
    if (seconds > 0) sense.damage = harm * bullets / seconds;
    sense.reach = habit.reach > 0 ? habit.reach : stats.Float("range");
    sense.halfWidth = habit.halfWidth;
    sense.slow = std::max(habit.slow, stats.Float("enemy_slow_amount"));
    if (const float life = stats.Float("produce_life"); life > 0)
        sense.income = json_config::Get_produceTowerpointWeight() * life / stats.Float("cool_produce");
    if (const float pause = stats.Float("cool_spawn"); pause > 0)
        sense.income = experienceOfBug * stats.Float("enemy_count") / pause;
    sense.boost = habit.boost;
    sense.isOnce = habit.isOnce;
    sense.reveals = json_unit::tower_key(towerId) == "seekerseye";
    return sense;
}

TowerSense TowerSense::Of(const Unit& unit) { return Of(unit.towerId, statsOf(unit)); }

TowerSense TowerSense::Upgraded(const Unit& unit, int upgradeId) {
    const std::string& stat = json_unit_upgrade::Get_upgradeKey(upgradeId);
    const float more = json_unit_upgrade::upgrade_amount(upgradeId);
    Record stats = statsOf(unit);
    float value = stats.Float(stat);
    if (json_unit_upgrade::increase_type(upgradeId) == "amount") {
        value += more;
    } else if (ItemManager::IsSpeedKey(stat)) {
        value /= 1 + more;
    } else {
        value *= 1 + more;
    }
    stats.Set(stat, value);
    TowerSense sense = Of(unit.towerId, stats);
    if (stat == "range") sense.damage *= 1 + more;  // it hits them for longer
    if (stat == "splash_radius" || stat == "stun" || stat == "ice" || stat == "move_speed")
        sense.damage *= 1 + more / 2;
    return sense;
}

TowerSense TowerSense::Until(float secondsLeft) const {
    constexpr float busy = 0.5f;  // the share of the time that enemies are about
    constexpr float shortest = 20;
    TowerSense sense = *this;
    if (isOnce) sense.damage /= std::max(shortest, busy * secondsLeft);
    return sense;
}

bool TowerSense::Reaches(engine::Vec2 place, engine::Vec2 direction, engine::Vec2 point) const {
    const engine::Vec2 way = point - place;
    if (halfWidth <= 0) return way.Length() <= reach;
    const float ahead = way.x * direction.x + way.y * direction.y;
    const float aside = std::abs(way.x * direction.y - way.y * direction.x);
    return ahead > 0 && ahead <= reach && aside <= halfWidth;
}
