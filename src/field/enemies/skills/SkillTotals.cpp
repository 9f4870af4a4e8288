#include "enemies/skills/SkillTotals.h"

#include <algorithm>

#include "battle/Battle_skills.h"
#include "data/battle/json_skill.h"
#include "platform/random/Random.h"

namespace orvanthal {
namespace {

float registeredSum(std::string_view type, float (*valueOf)(std::string_view)) {
    float sum = 0;
    for (const auto& [key, count] : Battle_skills::registedSkillKeys) {
        if (key.find(type) != std::string::npos) sum += valueOf(key) * static_cast<float>(count);
    }
    return sum;
}

}  // namespace

void SkillTotals::Init(const std::vector<std::string>& skill_keys) {
    for (const std::string& key : skill_keys) {
        const std::string& type = json_skill::Get_skillType(key);
        if (!type.empty()) Add_toStats(type);
    }
}

void SkillTotals::Add_toStats(const std::string& type) {
    Entry entry;
    if (!json_skill::Get_strAmount(RowOf(type)).empty()) entry.amount = Get_amountSum(type);
    if (!json_skill::Get_strChance(RowOf(type)).empty()) entry.chance = Get_chanceSum(type);
    entries.Add(type, entry);
}

float SkillTotals::Get_amountSum(std::string_view type) {
    return registeredSum(type, json_skill::Get_amount);
}
float SkillTotals::Get_chanceSum(std::string_view type) {
    return registeredSum(type, json_skill::Get_chance);
}

SkillTotals::Entry SkillTotals::Of(std::string_view type) const {
    const Entry* entry = entries.Find(type);
    return entry ? *entry : Entry{};
}

bool SkillTotals::Roll(float chance) {
    return chance > 0 && engine::Random::Share() < std::min(chance, chance_max);
}

float SkillTotals::Raised(float value, float bonus, std::string_view skill_key) {
    return json_skill::Get_increase_type(skill_key) == "rate" ? value * (1 + bonus) : value + bonus;
}

}  // namespace orvanthal
