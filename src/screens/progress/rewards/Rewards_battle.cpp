/*
 * Turns the kind of map and the seconds of a battle into reward records. Two tables list the boxes
 * for each map type, one for a first clear and one for the advert afterwards, and withBoxes makes
 * a record from each entry. The counts shown to the player are read from the same tables, so they
 * follow any change to them.
 */
#include "progress/rewards/Rewards_battle.h"

#include <algorithm>

#include "data/battle/Stage.h"
#include "items/generators/Rewards_generator.h"
#include "platform/base/OrderedMap.h"
#include "player/store/userData.h"

namespace orvanthal {
namespace {

// Kinds of boxes, by map type.
using BoxesByMap = engine::OrderedMap<std::vector<std::string_view>>;

// A kind named twice gives two boxes. The first kind in each row is the one that Get_prizeCount
// counts, so the order matters and no row may be empty.
const BoxesByMap clearBoxes{
    {"tiny", {"clear_tiny", "magicscroll"}},
    {"boss", {"clear_boss", "clear_tiny", "element", "powder"}},
    {"infinite", {"clear_infinite", "element"}},
    {"challenge_tower", {"unit", "unit", "clear_tiny", "element"}},
    {"challenge_part", {"part", "part", "clear_tiny", "element", "magicscroll"}},
    {"challenge_magicstone", {"magicstone", "magicstone", "clear_tiny", "magicscroll", "element"}},
    {"challenge_artifact", {"artifact", "clear_tiny", "element"}},
};

const BoxesByMap advertBoxes{
    {"tiny", {"clear_tiny"}},
    {"boss", {"clear_boss"}},
    {"infinite", {"clear_tiny"}},
    {"challenge_tower", {"unit", "unit"}},
    {"challenge_part", {"part", "part"}},
    {"challenge_magicstone", {"magicstone", "magicstone"}},
    {"challenge_artifact", {"artifact"}},
};

// A map type without a row gets its rewards back unchanged, with no boxes added.
Reward_records withBoxes(Reward_records rewards, const BoxesByMap& boxes, std::string_view stage_type) {
    if (const auto* kinds = boxes.Find(stage_type)) {
        for (const std::string_view kind : *kinds) rewards.push_back(Rewards_generator::GetReward_box(kind));
    }
    return rewards;
}

Reward_record oldStone() { return Rewards_generator::GetReward_magicstone(-1, -1, "old"); }

}  // namespace

Reward_records Rewards_battle::Get_stageClear(std::string_view stage_type) {
    return withBoxes({oldStone()}, clearBoxes, stage_type);
}

Reward_records Rewards_battle::Get_stageClear_again(int record_new) {
    return {Rewards_generator::Get_powder(record_new, ""), oldStone()};
}

Reward_records Rewards_battle::Get_stageFail(int record_new) {
    return {Rewards_generator::Get_powder(record_new, "")};
}

// Counts how often the row's first kind occurs: 2 for "challenge_part", 1 for
// "challenge_artifact", 0 for an unlisted type.
int Rewards_battle::Get_prizeCount(std::string_view stage_type) {
    const auto* kinds = clearBoxes.Find(stage_type);
    return kinds ? static_cast<int>(std::ranges::count(*kinds, kinds->front())) : 0;
}

int Rewards_battle::Get_endlessGoal() {
    // The next multiple of endlessStep strictly above the best run: 299 gives 300, 300 gives 600,
    // 650 gives 900. A negative record counts as 0, so the first goal is 300.
    return (std::max(userData::Get_record("infinite"), 0) / endlessStep + 1) * endlessStep;
}

Reward_records Rewards_battle::Get_moreBoxes(std::string_view stage_type) {
    return withBoxes({}, advertBoxes, stage_type);
}

int Rewards_battle::Get_moreBoxesCount(std::string_view stage_type) {
    const auto* kinds = advertBoxes.Find(stage_type);
    return kinds ? static_cast<int>(kinds->size()) : 0;
}

Reward_records Rewards_battle::Get_sweep(std::string_view stage_type) {
    // A numbered map pays the full first-clear list, stone included. Others pay one box, whose
    // kind is the type behind "clear_".
    if (Stage::isNumbered(stage_type)) return Get_stageClear(stage_type);
    return {Rewards_generator::GetReward_box("clear_" + std::string(stage_type))};
}

}  // namespace orvanthal
