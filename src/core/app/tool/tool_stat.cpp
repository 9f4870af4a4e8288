/*
 * Turns the keys of stats, grades and elements into texts for the player. One table, names, links
 * a key to the ids of its texts, and json::strUI fetches the words at each call, so nothing here
 * holds a translated text. bonus_byKey has its own wording for two keys and hands the others to
 * name_byKey. A key that the table doesn't hold gives an empty text, not an error.
 */
#include "app/tool/tool_stat.h"

#include <optional>

#include "app/tool/Filled.h"
#include "data/json.h"
#include "platform/base/OrderedMap.h"

namespace orvanthal {
namespace {

struct Names {
    TextId name;
    // Without a value where the key has no description; desc_byKey then answers with an empty
    // text.
    std::optional<TextId> desc;
    bool isNameInDesc = false;  // the name is a sentence with an amount, which is left out
};

// The braces {} in second place mean no description. Where the name and the description share one
// id, as for "hit_radius", the same sentence serves as both: with its amount as the description,
// without it as the name.
const engine::OrderedMap<Names> names{
    {"hp", {text::hitPoints, text::hitPointsDesc}},
    {"atk", {text::attack, text::attackDesc}},
    {"range", {text::range, text::rangeDesc}},
    {"move_speed", {text::speed, text::speedDesc}},
    {"critical_rate", {text::criticalChance, text::criticalChanceDesc}},
    {"enemy_slow_amount", {text::slowsEnemies, text::slowsEnemies, true}},
    {"stun", {text::stun, text::stunDesc}},
    {"ice", {text::freeze, {}}},
    {"produce_life", {text::lifeOutput, text::lifeOutputDesc}},
    {"bounce_chance", {text::bounceChance, text::bounceChanceDesc}},
    {"atk_double_chance", {text::doubleStrike, text::doubleStrikeDesc}},
    {"cool_atk", {text::attackSpeed, text::attackSpeedDesc}},
    {"cool_produce", {text::productionSpeed, text::productionSpeedDesc}},
    {"cool_spawn", {text::releaseSpeedBonus, {}, true}},
    {"enemy_hp_reduce", {text::enemyHitPointsCut, text::enemyHitPointsCutDesc}},
    {"enemy_count", {text::creaturesReleasedBonus, {}, true}},
    {"splash_radius", {text::splashRadius, text::splashRadiusDesc}},
    {"hit_radius", {text::hitAreaBonus, text::hitAreaBonus, true}},
    {"bullet_count", {text::shots, text::shotsDesc}},
    {"bullet_speed", {text::shotSpeed, text::shotSpeedDesc}},
    {"common", {text::gradeCommon, {}}},
    {"rare", {text::gradeRare, {}}},
    {"unique", {text::gradeUnique, {}}},
    {"epic", {text::gradeEpic, {}}},
    {"legend", {text::gradeLegend, {}}},
    {"mythic", {text::gradeMythic, {}}},
    {"supreme", {text::gradeSupreme, {}}},
    {"fire", {text::elementFire, {}}},
    {"air", {text::elementAir, {}}},
    {"nature", {text::elementNature, {}}},
    {"light", {text::elementLight, {}}},
    {"spirit", {text::elementSpirit, {}}}};

std::string withoutAmount(const std::string& text) {
    // The form with a space in front has to be tried before the bare "##%", which it contains.
    // Otherwise "Hit area ##%" would keep a space at its end. Only the first form found is
    // removed.
    for (const char* amount : {" ##%", "## %", "##%"}) {
        if (text.find(amount) != std::string::npos) return Filled(text, {{amount, ""}});
    }
    // A sentence with none of these forms stays as it is.
    return text;
}

}  // namespace

// The size is part of the type, here and in the header: a new key needs both numbers raised, and a
// number too high leaves empty keys at the end. "cool_install" has no entry in names, so its name
// and description are empty.
const std::array<std::string_view, 21> tool_stat::keys_all{"hp",
                                                           "atk",
                                                           "range",
                                                           "move_speed",
                                                           "critical_rate",
                                                           "enemy_slow_amount",
                                                           "stun",
                                                           "ice",
                                                           "produce_life",
                                                           "bounce_chance",
                                                           "atk_double_chance",
                                                           "cool_atk",
                                                           "cool_produce",
                                                           "cool_install",
                                                           "cool_spawn",
                                                           "enemy_hp_reduce",
                                                           "enemy_count",
                                                           "splash_radius",
                                                           "hit_radius",
                                                           "bullet_count",
                                                           "bullet_speed"};

std::string tool_stat::name_byKey(std::string_view stat_key) {
    const Names* known = names.Find(stat_key);
    if (!known) return "";
    const std::string& text = json::strUI(known->name);
    return known->isNameInDesc ? withoutAmount(text) : text;
}

std::string tool_stat::bonus_byKey(std::string_view stat_key) {
    // These two have texts of their own for a bonus, and the check comes first because names knows
    // both keys too.
    if (stat_key == "critical_rate") return json::strUI(text::moreCriticalHits);
    if (stat_key == "bounce_chance") return json::strUI(text::moreBounces);
    return name_byKey(stat_key);
}

std::string tool_stat::desc_byKey(std::string_view stat_key) {
    const Names* known = names.Find(stat_key);
    // The pointer is tested before the description, as an unknown key has no entry to look into.
    return known && known->desc ? json::strUI(*known->desc) : "";
}

}  // namespace orvanthal
