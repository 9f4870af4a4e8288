/*
 * Turns the tables of towers, artifacts, parts and magic stones into phrases in the player's
 * language. Bonuses and Effect start from an owned item: its record gives the amount and the table
 * row, and the row gives the stat, the kind of number and the towers. Grade upgrades are summed in
 * a map whose keys are the upgrades' own words, and the list is made from those sums. ForTargets
 * then sets such a list into the sentence that names the towers. Nothing is kept between calls.
 */
#include "dialogs/items/ItemWords.h"

#include <algorithm>
#include <vector>

#include "app/tool/Filled.h"
#include "app/tool/separators.h"
#include "app/tool/tool.h"
#include "app/tool/tool_stat.h"
#include "data/battle/json_skill.h"
#include "data/battle/json_unit.h"
#include "data/battle/json_unit_upgrade.h"
#include "data/items/json_artifact.h"
#include "data/items/json_magicstone.h"
#include "data/items/json_part.h"
#include "data/json.h"
#include "platform/base/OrderedMap.h"
#include "player/store/userData.h"

namespace orvanthal {
namespace {

// What the tables of artifacts, parts and magic stones have in common.
struct GearRow {
    // A reference, not a copy, so a row is good only as long as the list it was made from stays in
    // place.
    const std::vector<std::string>& targets;
    std::string statName;
    bool isRate;
};

// The three tables have static functions of the same names, so one template reads them all.
template <class Rows>
GearRow gearRowOf(int id) {
    return {Rows::target_tower_keys(id), tool_stat::bonus_byKey(Rows::stat_key(id)),
            Rows::increase_type(id) == "rate"};
}

// Whatever is neither an artifact nor a part is looked up among the magic stones, so a "unit" must
// not come here.
GearRow gearRow(std::string_view category, int id) {
    if (category == "artifact") return gearRowOf<json_artifact>(id);
    return category == "part" ? gearRowOf<json_part>(id) : gearRowOf<json_magicstone>(id);
}

// A result below zero means that the grade has no upgrade; addGrades skips it. Unknown categories
// are read as towers.
int upgradeOfGrade(std::string_view category, int id, int grade_id) {
    if (category == "artifact") return json_artifact::upgrade_id_by_grade(id, grade_id);
    if (category == "part") return json_part::upgrade_id_by_grade(id, grade_id);
    if (category == "magicstone") return json_magicstone::upgrade_id_by_grade(id, grade_id);
    return json_unit::upgrade_id_by_grade(id, grade_id);
}

// Rates are stored as fractions: 0.05 becomes a yellow 5 followed by a plain percent sign. Other
// amounts are shown as they are.
std::string stressedAmount(float amount, bool isRate) {
    return tool::Set_yellow(tool::ToLocalizedF1(isRate ? amount * 100 : amount)) + (isRate ? "%" : "");
}

std::string stressedSeconds(std::string_view seconds) {
    return Filled(json::strUI(text::seconds), {{"{s}", tool::Set_yellow(seconds)}});
}

// By their words, as in "Attack ##%".
struct BonusSum {
    bool isRate = false;
    float amount = 0;
};
using BonusSums = engine::OrderedMap<BonusSum>;

// Counts from grade 1 up to and including grade_id, so a grade of 0 adds nothing. Upgrades with
// the same words share one entry: 0.1 and 0.2 for "Attack ##%" make 0.3. The last one sets isRate,
// so equal words must go with the same increase type.
void addGrades(BonusSums& sums, std::string_view category, int id, int grade_id) {
    for (int grade = 1; grade <= grade_id; ++grade) {
        const int upgrade = upgradeOfGrade(category, id, grade);
        if (upgrade < 0) continue;
        BonusSum& sum = sums[json_unit_upgrade::name(upgrade)];
        sum.isRate = json_unit_upgrade::increase_type(upgrade) == "rate";
        sum.amount += json_unit_upgrade::upgrade_amount(upgrade);
    }
}

// Fractions become percent only here, after all adding is done: 0.3 gives "+30". The percent sign
// itself must come from the words, as in "Attack ##%".
std::string listOf(const BonusSums& sums) {
    std::string list;
    for (const auto& [words, sum] : sums) {
        const std::string number = tool::ToLocalizedF1(sum.isRate ? sum.amount * 100 : sum.amount);
        ItemWords::Append(list, Filled(words, {{"##", "+" + tool::Set_yellow(number)}}));
    }
    return list;
}

const std::string& bonusSentence(bool isForAll) {
    return json::strUI(isForAll ? text::bonusForAllTowers : text::bonusForTower);
}

}  // namespace

const std::string& ItemWords::Name(std::string_view category, int id) {
    if (category == "artifact") return json_artifact::name(id);
    if (category == "part") return json_part::name(id);
    if (category == "magicstone") return json_magicstone::name(id);
    return json_unit::name(id);
}

std::string ItemWords::Card(std::string_view category, int id, std::string_view effect) {
    return "<color=#CCC7C2>" + Name(category, id) + "</color>\n" + std::string(effect);
}

std::string ItemWords::Upgrades(std::string_view category, int id, int grade_id) {
    BonusSums sums;
    addGrades(sums, category, id, grade_id);
    return listOf(sums);
}

std::string ItemWords::Skill(std::string_view skill_key) {
    if (!json_skill::Is_validSkillKey(skill_key)) return "";
    return Filled(json_skill::Get_desc(skill_key),
                  {{"{count}", tool::Set_yellow(json_skill::GetRaw_condition(skill_key))},
                   {"{amount}", tool::Set_yellow(json_skill::Get_strAmount(skill_key))},
                   {"{duration}", stressedSeconds(json_skill::Get_strDuration(skill_key))},
                   {"{chance}", tool::Set_yellow(json_skill::Get_strChance(skill_key))},
                   {"{cool}", stressedSeconds(json_skill::Get_strCool(skill_key))}});
}

// Grades start at 1, so 0 or less has no skill and the tables aren't asked. Everything but an
// artifact is read as a magic stone.
std::string ItemWords::SkillOfGrade(std::string_view category, int id, int grade_id) {
    if (grade_id <= 0) return "";
    return Skill(category == "artifact" ? json_artifact::Get_skillKey(id, grade_id)
                                        : json_magicstone::Get_skillKey(id, grade_id));
}

bool ItemWords::HelpsAll(std::string_view category, int id) {
    // A single "all" among the targets is enough, whatever else is listed.
    return std::ranges::count(gearRow(category, id).targets, "all") > 0;
}

std::string ItemWords::Towers(std::string_view category, int id) {
    const GearRow row = gearRow(category, id);
    std::string names;
    for (const std::string& key : row.targets)
        Append(names, key == "all" ? json::strUI(text::all) : json_unit::name(key));
    return names;
}

// The amount comes from the item's record, not from its table row, so two items of the same row
// can show different numbers.
std::string ItemWords::Effect(std::string_view category, int uniqueId) {
    const Record& item = userData::Get_item_stats(category, uniqueId);
    const int id = item.Int("id");
    const GearRow row = gearRow(category, id);
    return Filled(bonusSentence(HelpsAll(category, id)),
                  {{"{tower_name}", Towers(category, id)},
                   {"{stat_name}", row.statName},
                   {"{amount}", stressedAmount(item.Float("stat_amount"), row.isRate)}});
}

std::string ItemWords::Bonuses(std::string_view category, int uniqueId) {
    const Record& item = userData::Get_item_stats(category, uniqueId);
    const int id = item.Int("id");
    const GearRow row = gearRow(category, id);
    BonusSums sums;
    // The item's own stat gets a key in the pattern of the upgrades' words, so a grade with the
    // very same words adds to it: 0.05 and then 0.1 give "+15%". It must go in before addGrades,
    // since this assignment would overwrite a sum already there.
    sums[row.statName + (row.isRate ? " ##%" : " ##")] = {row.isRate, item.Float("stat_amount")};
    addGrades(sums, category, id, item.Int("grade_id"));
    return listOf(sums);
}

std::string ItemWords::ForTargets(std::string_view category, int id, std::string_view bonuses,
                                  Manner manner) {
    if (bonuses.empty()) return "";
    const bool isForAll = HelpsAll(category, id);
    const std::string towers = Towers(category, id);
    // The bonuses bring their own numbers, so the sentence loses its plus and its amount first.
    // "{tower_name}: {stat_name} +{amount}" would become "{tower_name}: {stat_name}" once the
    // space at its end is cut.
    std::string sentence = Filled(bonusSentence(isForAll), {{"+", ""}, {"{amount}", ""}});
    // If nothing but spaces is left, the search gives npos, and adding 1 wraps it to 0, so the
    // whole string is erased.
    sentence.erase(sentence.find_last_not_of(' ') + 1);
    sentence = Filled(
        sentence, {{"{tower_name}", manner == Manner::StressingTowers ? tool::Set_yellow(towers) : towers},
                   {"{stat_name}", bonuses}});
    // Done after the filling, so that it also takes the signs out of the bonuses: "+30%" becomes
    // "30%".
    if (isForAll && manner != Manner::KeepingPlus) std::erase(sentence, '+');
    return sentence;
}

// Any type other than "air" and "underground" counts as ground.
const std::string& ItemWords::Way(std::string_view moveType) {
    if (moveType == "air") return json::strUI(text::air);
    return json::strUI(moveType == "underground" ? text::underground : text::ground);
}

void ItemWords::Append(std::string& list, std::string_view entry) {
    if (!list.empty() && !entry.empty()) list += separators::Comma();
    list += entry;
}

}  // namespace orvanthal
