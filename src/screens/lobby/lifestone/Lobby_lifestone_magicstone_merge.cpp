#include <algorithm>

#include "app/tool/Filled.h"
#include "app/tool/Highlighted.h"
#include "app/tool/OneAtATime.h"
#include "app/tool/tool.h"
#include "app/windows/Dialog_notice.h"
#include "app/windows/Toast.h"
#include "data/items/json_magicstone.h"
#include "data/json.h"
#include "items/generators/Rewards_generator.h"
#include "lobby/items/ItemMerge.h"
#include "lobby/lifestone/Lobby_lifestone_magicstone.h"
#include "player/store/userData.h"

namespace orvanthal {
namespace {

constexpr int highestMergedGrade = 4;  // the top grade can only be found

const ItemMerge stoneMerge{
    .category = "magicstone",
    .draw = [](int grade_id) { return Rewards_generator::GetReward_magicstone(-1, grade_id, "general"); },
    .redraw = Lobby_lifestone_magicstone::SetUI,
    .source = "magicstone_merge",
    .letter = "M",
    .fromKey = "FMT",
    .intoKey = "TMR"};

bool isSpare(int uniqueId, int grade) {
    return grade >= 0 && grade <= highestMergedGrade && !userData::IsEquippedMagicstoneUniqueId(uniqueId) &&
           std::ranges::count(Lobby_lifestone_magicstone::selected_unique_ids, uniqueId) == 0;
}

// The first spare stones of each element and grade that has enough of them, shown by the list or not.
ItemMerge::Sets stonesToMerge() {
    engine::OrderedMap<engine::IdMap<std::vector<int>>> groups;
    for (const auto& [uniqueId, stone] : userData::data_myItems["magicstone"]) {
        const int grade = stone.Int("grade_id", -1);
        if (isSpare(uniqueId, grade))
            groups[json_magicstone::attribute(stone.Int("id"))][grade].push_back(uniqueId);
    }
    constexpr int count = Lobby_lifestone_magicstone::merge_source_count;
    ItemMerge::Sets sets;
    for (const auto& [attribute, byGrade] : groups) {
        for (const auto& [grade, stones] : byGrade) {
            if (std::ssize(stones) >= count) sets.emplace_back(stones.begin(), stones.begin() + count);
        }
    }
    return sets;
}

}  // namespace

std::string Lobby_lifestone_magicstone::MergeRule(const std::string& stoneWord) {
    return Filled(json::strUI(text::mergeRule), {{"{name}", stoneWord},
                                                 {"{count_before}", Highlighted(merge_source_count)},
                                                 {"{count_after}", tool::Set_yellow("1")}}) +
           " " + json::strUI(text::elementsMustMatch);
}

void Lobby_lifestone_magicstone::Press_mergeAll() {
    const std::string question =
        MergeRule(json::strUI(text::magicStone)) + "\n" + json::strUI(text::shallWeGoOn);
    Dialog_notice::Ask(
        json::strUI(text::notice), question, [] { Process_mergeAll().Detach(); }, "submit_mergeAll",
        json::strUI(text::mergeAllMaterials));
}

engine::Task<> Lobby_lifestone_magicstone::Process_mergeAll() {
    const OneAtATime run{isMerging};
    if (!run) co_return;
    const ItemMerge::Sets sets = stonesToMerge();
    if (sets.empty()) {
        Toast::Show(Filled(json::strUI(text::stonesMustBeAlike),
                           {{"{count}", tool::StrN(merge_source_count)},
                            {"{grade}", tool::GetGradeName(highestMergedGrade)}}),
                    "negative");
        co_return;
    }
    co_await stoneMerge.Run(sets);
    SetUI();
}

}  // namespace orvanthal
