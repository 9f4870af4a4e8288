#include "TowerSense.h"

#include <cmath>
#include <map>

#include "battle/units/Unit.h"
#include "data/battle/json_unit.h"

using namespace orvanthal;

namespace {

struct Habit {
    float hits = 1;       // of one attack among a usual crowd; of one bullet, where a tower has many
    float reach = 0;      // 0: its range
    float slow = 0;       // beside what its stats say
    float halfWidth = 0;  // 0: reaches all round
    float once = 0;       // goes off once, which is worth as much as so many seconds of shooting
};

const Habit& habitOf(int towerId) {
    constexpr float onIt = 14;  // those that act on whoever walks over them
    static const std::map<std::string, Habit, std::less<>> habits{
        {"lightwatch", {.hits = 2}},
        {"icicle", {.slow = 0.15f}},
        {"superball", {.hits = 2.4f, .reach = 120, .halfWidth = 20}},
        {"spike", {.hits = 1.5f, .reach = onIt}},
        {"cannon", {.hits = 1.8f}},
        {"fireball", {.hits = 1.4f}},
        {"shuriken", {.hits = 0.7f}},
        {"balloonbomb", {.hits = 1.8f}},
        {"thornbed", {.hits = 1.5f, .reach = onIt, .slow = 0.2f}},
        {"powderkeg", {.hits = 3, .reach = 30, .once = 60}},
        {"powertemple", {.hits = 3, .reach = 30, .once = 60}},
        {"portal", {.reach = onIt, .slow = 0.3f}},
        {"volley", {.hits = 0.3f}},
        {"hammerquake", {.hits = 3, .slow = 0.15f}},
        {"groundmine", {.hits = 2.5f, .reach = onIt, .once = 60}},
        {"swamp", {.reach = 18}},
        {"puddle", {.reach = onIt}},
        {"airmine", {.hits = 2.5f, .reach = onIt, .once = 60}},
        {"boomerang", {.hits = 2.5f}},
        {"punch", {.hits = 2, .reach = 22, .slow = 0.2f}},
        {"crossbow", {.hits = 1.8f, .halfWidth = 8}},
        {"battery", {.hits = 1.4f}},
    };
    static const Habit usual;
    const auto found = habits.find(json_unit::tower_key(towerId));
    return found == habits.end() ? usual : found->second;
}

}  // namespace

TowerSense TowerSense::Of(int towerId, const Record& stats) {
    const Habit& habit = habitOf(towerId);
    TowerSense sense;
    const float luck =
        1 + std::max(0.0f, stats.Float("critical_rate")) + std::max(0.0f, stats.Float("atk_double_chance"));
    const float bullets = std::max(1.0f, stats.Float("bullet_count"));
    const float seconds = habit.once > 0 ? habit.once : stats.Float("cool_atk");
    if (seconds > 0)
        sense.damage = std::max(0.0f, stats.Float("atk")) * luck * bullets * habit.hits / seconds;
    sense.reach = habit.reach > 0 ? habit.reach : stats.Float("range");
    sense.halfWidth = habit.halfWidth;
    sense.slow = std::max(habit.slow, stats.Float("enemy_slow_amount"));
    if (const float life = stats.Float("produce_life"); life > 0)
        sense.income = 2 * life / std::max(1.0f, stats.Float("cool_produce"));
    if (json_unit::tower_key(towerId) == "bughouse") sense.income = 2;
    sense.reveals = json_unit::tower_key(towerId) == "seekerseye";
    return sense;
}

TowerSense TowerSense::Of(const Unit& unit) {
    Unit_stat& stats = *unit.stats;
    Record now;
    now.Set("atk", stats.atk());
    now.Set("cool_atk", stats.cool_atk());
    now.Set("range", stats.range());
    now.Set("critical_rate", stats.critical_rate());
    now.Set("atk_double_chance", stats.atk_double_chance());
    now.Set("bullet_count", stats.bullet_count());
    now.Set("enemy_slow_amount", stats.enemy_slow_amount());
    now.Set("produce_life", stats.produce_life());
    now.Set("cool_produce", stats.cool_produce());
    return Of(unit.towerId, now);
}

bool TowerSense::Reaches(engine::Vec2 place, engine::Vec2 direction, engine::Vec2 point) const {
    const engine::Vec2 way = point - place;
    if (halfWidth <= 0) return way.Length() <= reach;
    const float ahead = way.x * direction.x + way.y * direction.y;
    const float aside = std::abs(way.x * direction.y - way.y * direction.x);
    return ahead > 0 && ahead <= reach && aside <= halfWidth;
}
