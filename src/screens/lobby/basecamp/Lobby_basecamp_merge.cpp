#include "app/tool/Filled.h"
#include "app/tool/Highlighted.h"
#include "app/tool/OneAtATime.h"
#include "app/tool/tool.h"
#include "app/windows/Dialog_notice.h"
#include "app/windows/Toast.h"
#include "data/json.h"
#include "items/generators/Rewards_generator.h"
#include "lobby/basecamp/Lobby_basecamp.h"
#include "lobby/items/ItemMerge.h"
#include "player/keys_class.h"
#include "player/store/userData.h"

namespace orvanthal {
namespace {

const ItemMerge partMerge{
    .category = "part",
    .draw = [](int gradeId) { return Rewards_generator::GetReward_part(-1, gradeId, "general"); },
    .source = "part_merge",
    .letter = "P",
    .fromKey = "FPT",
    .intoKey = "TPR"};

const int highestMergedPart = static_cast<int>(keys_class::grades.size()) - 2;  // there is none above the top

// Those that are in no deck, shown by the list or not.
engine::IdMap<userData::Ids> sparePartsByGrade() {
    engine::IdMap<userData::Ids> spare;
    for (const int uniqueId : userData::Get_uniqueIdsAll_inInventory("part")) {
        const int gradeId = userData::Get_gradeId("part", uniqueId);
        if (gradeId > highestMergedPart) continue;
        userData::Ids& group = spare[gradeId];
        if (uniqueId >= 0 && !userData::Is_equipped_part(uniqueId)) group.push_back(uniqueId);
    }
    return spare;
}

}  // namespace

void Lobby_basecamp::Press_mergeAll() {
    const std::string rule =
        Filled(json::strUI(text::mergeRule), {{"{name}", json::strUI(text::part)},
                                              {"{count_before}", Highlighted(fusion_source_count)},
                                              {"{count_after}", tool::Set_yellow("1")}});
    Dialog_notice::Ask(
        json::strUI(text::notice), rule + "\n" + json::strUI(text::shallWeGoOn),
        [] { Process_mergePartAll().Detach(); }, "submit_mergeAll", json::strUI(text::mergeAllMaterials));
}

engine::Task<> Lobby_basecamp::Process_mergePartAll() {
    const OneAtATime run{isMerging};
    if (!run) co_return;
    ItemMerge::Sets sets;
    for (const auto& [gradeId, spare] : sparePartsByGrade()) {
        for (auto first = spare.begin(); spare.end() - first >= fusion_source_count;
             first += fusion_source_count)
            sets.emplace_back(first, first + fusion_source_count);
    }
    if (sets.empty()) {
        Toast::Show(
            Filled(json::strUI(text::partsMustBeAlike), {{"{count}", tool::StrN(fusion_source_count)},
                                                         {"{grade}", tool::GetGradeName(highestMergedPart)}}),
            "negative");
        co_return;
    }
    co_await partMerge.Run(sets);
}

}  // namespace orvanthal
