/*
 * Fills a table of tower stats by hiding every row and then showing those that apply. The stat
 * rows are driven by one list, which ties a row of the template to a stat key and to the way its
 * number is written. The numbers come through the caller's Reader, so the same code serves any
 * source of stats; StatOf reads them from a tower's record. Price, movement and targets have rows
 * of their own outside that list.
 */
#include "dialogs/items/TowerTable.h"

#include <algorithm>

#include "app/config/config_limit.h"
#include "app/tool/Filled.h"
#include "app/tool/Highlighted.h"
#include "app/tool/tool.h"
#include "app/tool/tool_stat.h"
#include "app/widgets/PricePips.h"
#include "data/battle/json_config.h"
#include "data/battle/json_unit.h"
#include "data/json.h"
#include "dialogs/items/ItemWords.h"
#include "platform/scene/Node.h"
#include "platform/ui/Text.h"

namespace orvanthal {
namespace {

enum class Measure { Number, Whole, Chance, Slow, OnceIn, Seconds };

// The node is the row's name in the template, the key the stat's name in the data. They can
// differ: "atk_speed" shows the cooldown "cool_atk".
struct StatRow {
    std::string_view node;
    std::string_view key;
    Measure measure;
};

// Order matters where two entries share a node: the later one writes over the earlier.
constexpr StatRow statRows[] = {
    {"hp", "hp", Measure::Number},
    {"atk", "atk", Measure::Number},
    {"atk_speed", "cool_atk", Measure::OnceIn},
    {"produce_speed", "cool_produce", Measure::OnceIn},
    {"range", "range", Measure::Number},
    {"critical_rate", "critical_rate", Measure::Chance},
    {"splash_radius", "splash_radius", Measure::Number},
    {"hit_radius", "hit_radius", Measure::Number},
    {"enemy_slow", "enemy_slow_amount", Measure::Slow},
    {"produce_life", "produce_life", Measure::Number},
    {"enemy_count", "enemy_count", Measure::Whole},
    {"bounce_chance", "bounce_chance", Measure::Chance},
    {"stun", "stun", Measure::Seconds},
    {"stun", "ice", Measure::Seconds},  // takes the row of a tower that has both
};

// The stat's words hold "##" where a number would go. It is emptied here because the amount has a
// text of its own.
std::string statLabel(std::string_view key) {
    if (key == "cool_produce") return json::strUI(text::productionSpeed);
    if (key == "splash_radius") return json::strUI(text::splashRadius);
    return Filled(tool_stat::name_byKey(key), {{"##", ""}});
}

// More than the highest has no effect.
std::string percentUpTo(float highest, float value) {
    // The cap works on the fraction, before it becomes percent: with a highest of 0.5, a value of
    // 0.7 shows as 50%.
    return tool::Set_yellow(tool::ToLocalizedF1(std::min(value, highest) * 100)) + "%";
}

std::string statAmount(float value, Measure measure) {
    const std::string number = tool::ToLocalizedF1(value);
    const std::string& seconds = json::strUI(text::seconds);
    switch (measure) {
        case Measure::Whole:
            // The cast drops the fraction: 2.9 shows as 2.
            return Highlighted(static_cast<int>(value));
        case Measure::Chance:
            return percentUpTo(config_limit::SKILL_CHANCE_MAX, value);
        case Measure::Slow:
            return percentUpTo(config_limit::ENEMY_SLOW_MAX, value);
        case Measure::OnceIn:
            // A cooldown is shown as a speed, once in so many seconds: 1.5 gives "1 / 1.5" with
            // the word for seconds, all of it yellow.
            return tool::Set_yellow("1 / " + Filled(seconds, {{"{s}", number}}));
        case Measure::Seconds:
            return Filled(seconds, {{"{s}", tool::Set_yellow(number)}});
        case Measure::Number:
            break;
    }
    return tool::Set_yellow(number);
}

void showPrice(engine::Node& row, int price) {
    row.SetActive(true);
    row.Get<engine::Text>("t_name").SetText(json::strUI(text::price));
    row.Get("t_nothing").SetActive(price <= 0);
    PricePips(row.Get("price"), price);
}

void showTargets(engine::Node& row, int towerId) {
    std::string kinds;
    for (const std::string& kind : json_unit::target_type(towerId))
        ItemWords::Append(kinds, ItemWords::Way(kind));
    // Without any target the row stays hidden, as Show left it.
    if (!kinds.empty()) TowerTable::ShowRow(row, json::strUI(text::targets), tool::Set_yellow(kinds));
}

}  // namespace

void TowerTable::Show(engine::Node& table, int towerId, const Reader& stat) {
    // The table may still show another tower, so all rows go first; the steps below only ever
    // switch rows on.
    for (engine::Node* row : table.Children()) row->SetActive(false);
    showPrice(table.Get("install"), json_unit::price_spawn(towerId));

    const std::vector<std::string> keys = json_unit::Get_stat_keys(towerId);
    const auto has = [&](std::string_view key) { return std::ranges::count(keys, key) > 0; };
    for (const StatRow& row : statRows) {
        // The Reader is asked only for stats that the tower has. A value of 0 or less shows no
        // row, and on a shared node it leaves the earlier entry standing.
        const float value = has(row.key) ? stat(row.key) : 0;
        if (value > 0) ShowRow(table.Get(row.node), statLabel(row.key), statAmount(value, row.measure));
    }
    // Always shown. Having the key is what counts, not its value.
    ShowRow(table.Get("move_speed"), json::strUI(text::canMove),
            tool::Set_yellow(json::strUI(has("move_speed") ? text::yes : text::no)));
    showTargets(table.Get("target_type"), towerId);
}

float TowerTable::StatOf(const Record& tower, std::string_view stat_key) {
    const float stat = tower.Float(stat_key);
    // Only this stat is weighted: with a weight of 2, a record of 3 gives 6.
    return stat_key == "produce_life" ? stat * json_config::Get_produceTowerpointWeight() : stat;
}

void TowerTable::ShowRow(engine::Node& row, std::string label, std::string amount) {
    row.SetActive(true);
    row.Get<engine::Text>("t_name").SetText(std::move(label));
    row.Get<engine::Text>("t_amount").SetText(std::move(amount));
}

}  // namespace orvanthal
