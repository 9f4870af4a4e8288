/*
 * Builds single rewards, filling in by chance what the caller leaves open. For an item, the id and
 * the grade are settled first, then ItemManager_generator makes the record and ItemReward wraps it
 * whole. Resources need only an id and an amount, which is either the caller's or drawn from a
 * range. GetReward_box hands out a box as a resource too, without drawing its contents. Unknown
 * tower types and ids are logged and still lead to a reward.
 */
#include "items/generators/Rewards_generator.h"

#include <algorithm>

#include "app/tool/tool.h"
#include "data/battle/json_unit.h"
#include "data/items/json_resource.h"
#include "items/generators/ItemManager_generator.h"
#include "items/generators/RandomSystem.h"
#include "platform/base/Log.h"
#include "platform/random/Random.h"

namespace orvanthal {
namespace {

constexpr int gemId = 1;
constexpr int powderBoxId = 30;
constexpr int elementBoxId = 31;
constexpr int gemBoxId = 32;
constexpr int towerBoxId = 35;
constexpr int artifactBoxId = 36;
constexpr int partBoxId = 39;
constexpr int stoneBoxId = 40;
constexpr int specialStoneBoxId = 42;
constexpr int specialPartBoxId = 43;
constexpr int scrollBoxId = 44;
constexpr int magicScrollId = 107;

const engine::OrderedMap<int> elementIds{{"fire", 101}, {"spirit", 102}, {"air", 103},
                                         {"ice", 104},  {"light", 105},  {"nature", 106}};

// The kinds of box rewards, and the boxes among which each of them draws.
struct BoxKind {
    std::vector<std::string_view> names;
    std::vector<int> ids;
};
// GetReward_box takes the first entry that names the type, so a name belongs in one entry only.
// Where an entry has several boxes, one is drawn: clear_boss gives a tower box or an artifact box.
const BoxKind boxKinds[]{
    {{"clear_tiny", "clear_general", "clear_infinite"}, {towerBoxId, partBoxId, stoneBoxId}},
    {{"clear_boss"}, {towerBoxId, artifactBoxId}},
    {{"unit", "box_unit", "clear_challenge_tower"}, {towerBoxId}},
    {{"artifact", "clear_challenge_artifact"}, {artifactBoxId}},
    {{"part", "box_part", "clear_challenge_part"}, {partBoxId}},
    {{"magicstone", "clear_challenge_magicstone"}, {stoneBoxId}},
    {{"magicstone_special", "box_magicstone_special"}, {specialStoneBoxId}},
    {{"part_special"}, {specialPartBoxId}},
    {{"magicscroll"}, {scrollBoxId}},
    {{"element", "box_element"}, {elementBoxId}},
};

// A given grade wins over any draw. The special type adds to the row's name, so box_part becomes
// box_part_special. With a grade type that isn't listed here, a negative grade comes back
// unchanged.
int gradeOrDraw(int grade_id, const std::string& box, std::string_view gradeType) {
    if (grade_id >= 0) return grade_id;
    if (gradeType == "general" || gradeType == "sweep") return RandomSystem::Get_newGradeId(box);
    return gradeType == "special" ? RandomSystem::Get_newGradeId(box + "_special") : grade_id;
}

int oldStoneGrade() {
    if (engine::Random::Share() < 0.01f) return 2;
    return engine::Random::Share() < 0.09f ? 1 : 0;
}

// Whole leaves out its upper end, so the added 1 lets max itself come up: a range of 2 to 4 calls
// Whole(2, 5).
int amountIn(Rewards_generator::Range range) { return engine::Random::Whole(range.min, range.max + 1); }

// A mistake in a table costs the player nothing: the reward is another tower then.
bool isTowerOf(const std::vector<int>& ids, int tower_id, const std::string& mistake, std::string_view type) {
    if (std::find(ids.begin(), ids.end(), tower_id) != ids.end()) return true;
    // A negative id is the usual request for a draw and no mistake, so it isn't logged.
    if (tower_id >= 0) engine::Log::Error(mistake + tool::StrN(tower_id) + " | type : " + std::string(type));
    return false;
}

}  // namespace

Reward_record Rewards_generator::GetReward_tower(int tower_id, int grade_id, std::string_view towerType) {
    if (towerType == "lifetower") {
        if (!isTowerOf(json_unit::ids_lifetower, tower_id, "--- INVALID LIFETOWER REWARD ID : ", towerType)) {
            tower_id = RandomSystem::newItemId_lifetower();
        }
        return ItemReward(ItemManager_generator::get_lifetower_stats(tower_id, grade_id));
    }
    if (towerType != "unit") {
        engine::Log::Error("--- INVALID TOWER REWARD TYPE : " + std::string(towerType) +
                           " | tower id : " + tool::StrN(tower_id));
    }
    if (grade_id < 0) grade_id = RandomSystem::newGradeId_unit();
    if (!isTowerOf(json_unit::ids_unit, tower_id, "--- INVALID UNIT REWARD ID : ", "unit")) {
        tower_id = RandomSystem::newItemId_unit();
    }
    return ItemReward(ItemManager_generator::get_unit_stats(tower_id, grade_id));
}

Reward_record Rewards_generator::GetReward_part(int part_id, int grade_id, std::string_view gradeType) {
    if (part_id < 0) part_id = RandomSystem::newItemId_part();
    const int grade = gradeOrDraw(grade_id, "box_part", gradeType);
    return ItemReward(ItemManager_generator::get_part_stats(part_id, grade));
}

Reward_record Rewards_generator::GetReward_magicstone(int stone_id, int grade_id,
                                                      std::string_view gradeType) {
    if (stone_id < 0) stone_id = RandomSystem::newItemId_magicstone();
    const int grade =
        gradeType == "old" ? oldStoneGrade() : gradeOrDraw(grade_id, "box_magicstone", gradeType);
    return ItemReward(ItemManager_generator::get_magicstone_stats(stone_id, grade));
}

Reward_record Rewards_generator::GetReward_artifact(int artifact_id, int grade_id) {
    if (artifact_id < 0) artifact_id = RandomSystem::newItemId_artifact();
    if (grade_id < 0) grade_id = RandomSystem::newGradeId_artifact();
    return ItemReward(ItemManager_generator::get_artifact_stats(artifact_id, grade_id));
}

Reward_record Rewards_generator::GetReward_element(std::string_view attribute, int amount,
                                                   std::string_view type) {
    const int* named = elementIds.Find(attribute);
    const int id = named ? *named : RandomSystem::newElementId();
    if (type == "general" || type == "large") amount = amountIn(RangeOfElements(type));
    return ResourceReward(id, amount);
}

Reward_record Rewards_generator::GetReward_gem(int amount, std::string_view type) {
    if (amount > 0) return ResourceReward(gemId, amount);
    if (type == "box_gem") return ResourceReward(gemId, amountIn(RangeOfBox(gemBoxId)));
    // The upper end is left out, so a sweep yields 50 to 99 gems and any other type 50 to 199.
    return ResourceReward(gemId, engine::Random::Whole(50, type == "sweep" ? 100 : 200));
}

Reward_record Rewards_generator::Get_magicScroll(std::string_view /*type*/) {
    return ResourceReward(magicScrollId, amountIn(RangeOfBox(json_resource::id("box_magicscroll"))));
}

Reward_record Rewards_generator::Get_powder(int record_sec, std::string_view from) {
    const std::string powder = RandomSystem::Get_powder_general();
    // Only whole minutes count, times 1 or 2: 150 seconds give 2 or 4. Below 60 seconds the
    // product is 0, which the max below lifts to 1.
    const int amount =
        from == "box_powder" ? amountIn(powderInABox) : engine::Random::Whole(1, 3) * (record_sec / 60);
    return Get_resource(powder, std::max(amount, 1));
}

Reward_record Rewards_generator::GetReward_box(std::string_view type) {
    for (const BoxKind& kind : boxKinds) {
        if (std::ranges::count(kind.names, type) > 0)
            return ResourceReward(engine::Random::OneOf(kind.ids), 1);
    }
    // Any type that no kind names ends up with a powder box.
    return ResourceReward(powderBoxId, 1);
}

Rewards_generator::Range Rewards_generator::RangeOfBox(int boxId) {
    return {json_resource::Get_result_amount_min(boxId), json_resource::Get_result_amount_max(boxId)};
}

// The range of an element box stops short of the upper end in its row.
Rewards_generator::Range Rewards_generator::RangeOfElements(std::string_view type) {
    const Range row = RangeOfBox(json_resource::id(type == "large" ? "box_element_large" : "box_element"));
    // A row of 5 to 10 becomes 5 to 9. The max keeps the range valid for a row whose two ends are
    // equal.
    return {row.min, std::max(row.max - 1, row.min)};
}

Reward_record Rewards_generator::Get_resource(std::string_view resource_key, int amount) {
    return ResourceReward(json_resource::id(resource_key), amount);
}

}  // namespace orvanthal
