/*
 * Draws the contents of the shop's boxes and keeps for each a saved counter that earns an extra
 * item of a known grade. A table gives each shop id what it draws from, its counter and its
 * thresholds. For a purchase Make_rewards reads the counter and NoteBought moves it afterwards;
 * the order matters, since counting first would use the same boxes twice. A watched advert goes
 * through Get_reward_byAd, which does both parts itself.
 */
#include "shop/offers/Lobby_shop_itemBox.h"

#include <functional>
#include <vector>

#include "app/config/config_limit.h"
#include "app/tool/Filled.h"
#include "app/tool/Highlighted.h"
#include "app/tool/OneAtATime.h"
#include "app/tool/tool.h"
#include "data/json.h"
#include "data/reading/pieces.h"
#include "data/shop/json_shop.h"
#include "items/generators/Rewards_generator.h"
#include "platform/base/OrderedMap.h"
#include "player/store/userData.h"
#include "progress/quests/Quest.h"
#include "progress/rewards/Claim.h"
#include "progress/rewards/Rewards.h"
#include "shop/Lobby_shop_item.h"
#include "shop/adverts/ads.h"
#include "shop/offers/ShopOffer.h"

namespace orvanthal {
namespace {

constexpr int towerBoxId = 61;

struct BoxContent {
    TextId name;
    Reward_record (*draw)(int id, int grade, std::string_view type);
    const char* usualType;
    void (*countForQuests)();
    bool countsAdverts;  // a box for an advert brings the sure item nearer
};
constexpr BoxContent ofTowers{text::tower, Rewards_generator::GetReward_tower, "unit",
                              Quest::Check_openbox_unit, true};
constexpr BoxContent ofStones{text::magicStone, Rewards_generator::GetReward_magicstone, "general",
                              Quest::Check_openbox_magicstone, true};
constexpr BoxContent ofParts{text::part, Rewards_generator::GetReward_part, "general",
                             Quest::Check_openbox_part, false};

struct PityStep {
    int threshold;
    int grade;
};
struct Box {
    BoxContent content;
    const char* counter;          // a stat of the player
    std::vector<PityStep> steps;  // they take turns
};
// Only the tower box has several steps: its sure grade goes 3, 4, 5 and then 3 again, each with a
// threshold of its own. pityStepOf gives 0 for the others, so a second step added there would not
// be reached.
const engine::IdMap<Box> boxes{
    {towerBoxId,
     {ofTowers,
      "COUNT_OPENBOX_UNIT",
      {{config_limit::count_pity_box_unit_cycle_0, 3},
       {config_limit::count_pity_box_unit_cycle_1, 4},
       {config_limit::count_pity_box_unit_cycle_2, 5}}}},
    {62, {ofStones, "COUNT_OPENBOX_MAGICSTONE", {{config_limit::count_pity_box_magicstone, 2}}}},
    {64, {ofParts, "COUNT_OPENBOX_PART", {{config_limit::count_pity_box_part, 2}}}},
    {65,
     {ofStones, "COUNT_OPENBOX_MAGICSTONE_SPECIAL", {{config_limit::count_pity_box_magicstone_special, 4}}}},
    {66, {ofParts, "COUNT_OPENBOX_PART_SPECIAL", {{config_limit::count_pity_box_part_special, 4}}}},
};

int pityStepOf(int id) { return id == towerBoxId ? userData::pity_id_openbox_unit() : 0; }

// One item for each code, whatever count it ends in.
Reward_records drawOneBox(const std::vector<std::string>& codes) {
    Reward_records rewards;
    for (const std::string& code : codes) {
        // The first piece picks the pool, the whole code the type: "magicstone_special" draws a
        // stone of type "special", while a stone code with another ending draws "general".
        const std::string kind = pieces(code, '_').front();
        const BoxContent* content = kind == "unit"         ? &ofTowers
                                    : kind == "magicstone" ? &ofStones
                                    : kind == "part"       ? &ofParts
                                                           : nullptr;
        if (content) {
            const bool isSpecial = code == "magicstone_special" || code == "part_special";
            rewards.push_back(content->draw(-1, -1, isSpecial ? "special" : content->usualType));
        } else {
            rewards = Rewards::Make_rewards(kind == "resource" ? std::vector{code} : codes);
        }
    }
    return rewards;
}

}  // namespace

void Lobby_shop_itemBox::SetUI(Lobby_shop_item& cell) {
    const int id = cell.shopId;
    const bool isSpecial = json_shop::raw_rewards(id).at(0).ends_with("_special");
    cell.SetUI_label(json_shop::name(id),
                     Filled(json_shop::desc(id),
                            {{"{name}", json::strUI(boxes.At(id).content.name)},
                             {"{grade}", json::strUI(isSpecial ? text::gradeCommon : text::gradeSupreme)},
                             {"{count}", "1"}}));
    cell.SetUI_pity();
}

Reward_records Lobby_shop_itemBox::Make_rewards(int id, int count) {
    Reward_records rewards = ShopOffer::RewardsOfRow(id, count);
    Add_pityExtra(id, count, rewards);
    return rewards;
}

std::optional<Lobby_shop_itemBox::Pity> Lobby_shop_itemBox::Get_pity(int id) {
    const Box& box = boxes.At(id);
    const int step = pityStepOf(id);
    // The step comes from the save, so its range is checked before it serves as an index. With
    // nothing returned there is no sure item, and Advance just adds to the counter.
    if (step < 0 || step >= std::ssize(box.steps)) return std::nullopt;
    const auto [threshold, grade] = box.steps[static_cast<size_t>(step)];
    return Pity{userData::GetValue(box.counter), threshold, grade};
}

std::string Lobby_shop_itemBox::pityLine(int id, const Pity& pity) {
    return Filled(json::strUI(text::sureInBoxes),
                  {{"{count}", Highlighted(pity.threshold - pity.count)},
                   {"{grade}", tool::Set_yellow(tool::GetGradeName(pity.grade))},
                   {"{name}", json::strUI(boxes.At(id).content.name)},
                   {"{amount}", id == towerBoxId ? Highlighted(1) : "1"}});
}

void Lobby_shop_itemBox::Add_pityExtra(int id, int count, Reward_records& rewards) {
    const auto pity = Get_pity(id);
    // The boxes of this purchase count too: with a threshold of 50 and 48 counted, buying 2 earns
    // the item and buying 1 doesn't.
    if (!pity || pity->count + count < pity->threshold) return;
    const BoxContent& content = boxes.At(id).content;
    // The type is the usual one for boxes 65 and 66 as well; what sets their extra item apart is
    // the grade.
    rewards.push_back(content.draw(-1, pity->grade, content.usualType));
}

void Lobby_shop_itemBox::NoteBought(int id, int count) {
    // The quests are told once per box, the pity once for the whole purchase.
    for (int i = 0; i < count; ++i) boxes.At(id).content.countForQuests();
    Advance(id, count);
}

void Lobby_shop_itemBox::Advance(int id, int count) {
    const Box& box = boxes.At(id);
    // Read before the counter and the step change, so the boxes are measured against the threshold
    // they were opened under.
    const auto pity = Get_pity(id);
    const int counted = userData::GetValue(box.counter) + count;
    const bool isReached = pity && counted >= pity->threshold;
    // With a threshold of 50, 48 counted and 10 more leave 8, which go towards the next item. The
    // threshold is taken off once, to match the single item that Add_pityExtra adds.
    userData::SetValue(box.counter, isReached ? counted - pity->threshold : counted);
    // After the grade 5 item the tower box begins again at grade 3: (2 + 1) % 3 = 0.
    if (isReached && id == towerBoxId)
        userData::Set_pity_id_openbox_unit((pityStepOf(id) + 1) % static_cast<int>(box.steps.size()));
}

engine::Task<> Lobby_shop_itemBox::Get_reward_byAd(int id) {
    const OneAtATime run{isGranting};
    if (!run) co_return;
    const bool isCounted = boxes.At(id).content.countsAdverts;
    Reward_records rewards = drawOneBox(json_shop::raw_rewards(id));
    // The extra item is decided while the counter still stands before this box, and mark then
    // moves it by the same 1. For the part boxes neither happens, as their countsAdverts is false.
    if (isCounted) Add_pityExtra(id, 1, rewards);
    Claim claim{"shop", rewards};
    claim.isEarned = true;
    claim.mark = [id, isCounted] {
        Lobby_shop_item::ResetTimer(id);
        if (isCounted) Advance(id, 1);
        ads::CountWatched();
        return true;
    };
    co_await Claim::Run(claim);
}

}  // namespace orvanthal
