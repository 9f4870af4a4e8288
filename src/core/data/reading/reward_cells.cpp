/*
 * Turns the reward cells of json_pass and json_chain_package into records. Both Get_rewards hand
 * their cells to addRewards, which splits a cell at its underscores and lets the first word
 * decide: resources become one record that carries the count, items are drawn one by one.
 */
#include <algorithm>

#include "app/tool/tool.h"
#include "data/progress/json_pass.h"
#include "data/reading/pieces.h"
#include "data/shop/json_chain_package.h"
#include "items/generators/Rewards_generator.h"
#include "player/keys_class.h"

namespace orvanthal {
namespace {

// -1, which draws a grade, for a word that is none.
int gradeId(std::string_view word) {
    const auto found = std::find(keys_class::grades.begin(), keys_class::grades.end(), word);
    return found == keys_class::grades.end() ? -1 : static_cast<int>(found - keys_class::grades.begin());
}

Record drawItem(const std::string& kind, int grade) {
    if (kind == "part") return Rewards_generator::GetReward_part(-1, grade, "general");
    if (kind == "magicstone") return Rewards_generator::GetReward_magicstone(-1, grade, "general");
    // Whatever is neither part nor magicstone ends here as a tower, so a new kind in addRewards
    // needs its own branch above.
    return Rewards_generator::GetReward_tower(-1, grade, "unit");
}

// Adds what a cell names: kind first, count last, as in "stone_death_10", "part_rare_2", "tower_legend_1".
void addRewards(const std::string& cell, std::vector<Record>& rewards) {
    // pieces gives at least one word, even for an empty cell, so front() and back() are valid.
    const std::vector<std::string> words = pieces(cell, '_');
    const std::string& kind = words.front();
    const int count = tool::ToInt(words.back());
    if (kind == "stone" || kind == "gem" || kind == "box") {
        // Only the last word is cut off: "stone_death_10" asks for "stone_death" with count 10.
        rewards.push_back(Rewards_generator::Get_resource(cell.substr(0, cell.rfind('_')), count));
    } else if (words.size() > 1 && (kind == "part" || kind == "magicstone" || kind == "tower")) {
        // "part_rare_2" draws twice at the grade "rare", so the two parts may differ.
        for (int i = 0; i < count; ++i) rewards.push_back(drawItem(kind, gradeId(words[1])));
    }
}

}  // namespace

std::vector<Record> json_pass::Get_rewards(int track_id, int id) {
    std::vector<Record> rewards;
    addRewards(data.At(id).reward.At(track_id), rewards);
    return rewards;
}

std::vector<Record> json_chain_package::Get_rewards(int id) {
    std::vector<Record> rewards;
    for (const std::string& cell : data.At(id).reward) addRewards(cell, rewards);
    return rewards;
}

}  // namespace orvanthal
