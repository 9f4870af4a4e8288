#pragma once

#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "app/config/config_limit.h"
#include "platform/base/OrderedMap.h"

namespace orvanthal {

// The amounts and chances of a group of skills, added up by skill type over all that the player brings along.
class SkillTotals {
public:
    struct Entry {
        std::optional<float> amount;
        std::optional<float> chance;
    };

    // The row with the key type + `rowEnding` says which of the two numbers a type has.
    explicit SkillTotals(std::string_view rowEnding) : ending(rowEnding) {}

    void Init(const std::vector<std::string>& skill_keys);
    void Add_toStats(const std::string& type);
    void Clear() { entries.Clear(); }
    // Of every registered skill whose key has the type in it.
    static float Get_amountSum(std::string_view type);
    static float Get_chanceSum(std::string_view type);

    Entry Of(std::string_view type) const;  // empty for a type that the player lacks
    std::string RowOf(std::string_view type) const { return std::string(type).append(ending); }
    auto begin() const { return entries.begin(); }
    auto end() const { return entries.end(); }

    // No chance counts for more than this.
    static constexpr float chance_max = config_limit::SKILL_CHANCE_MAX;
    static bool Roll(float chance);
    // A value with a bonus, which is a share or a plain amount as the amount of that row is.
    static float Raised(float value, float bonus, std::string_view skill_key);

private:
    std::string_view ending;
    engine::OrderedMap<Entry> entries;
};

}  // namespace orvanthal
