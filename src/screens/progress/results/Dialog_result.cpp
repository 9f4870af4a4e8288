#include "progress/results/Dialog_result.h"

#include <algorithm>

#include "account/prompts/review.h"
#include "app/config/config_price.h"
#include "app/sound/Sound.h"
#include "app/tool/Filled.h"
#include "app/tool/tool.h"
#include "app/tool/v.h"
#include "data/battle/json_enemy.h"
#include "data/items/json_resource.h"
#include "data/json.h"
#include "dialogs/info/Dialog_infoMap.h"
#include "lobby/Lobby.h"
#include "lobby/Lobby_account.h"
#include "lobby/lifestone/Lobby_lifestone_magicstone.h"
#include "lobby/map/Lobby_map.h"
#include "lobby/map/Lobby_map_special.h"
#include "platform/base/Errors.h"
#include "platform/tasks/Waits.h"
#include "platform/time/Clock.h"
#include "player/clock/TimeManager_stamp.h"
#include "player/store/userData.h"
#include "player/wallet/Resource.h"
#include "progress/quests/Quest.h"
#include "progress/rank/Rank.h"
#include "progress/rewards/Rewards.h"
#include "progress/rewards/Rewards_battle.h"
#include "progress/tutorial/Tutorial.h"
#include "shop/adverts/ads.h"
#include "shop/offers/Dialog_conditionShop.h"

namespace orvanthal {
namespace {

using engine::Task;

constexpr int stagesBeforeReview = 3;
constexpr int lastBeginnerLevelId = 10;
constexpr int secondsThatEarnOnDefeat = 300;
constexpr int pointsForATower = 5;  // a draft and one of most kinds

Claim earned(Reward_records rewards) {
    Claim claim{"battle_result", std::move(rewards)};
    claim.isEarned = true;
    return claim;
}

int experienceOfVictory(int seconds) { return seconds / 60 * 2; }
int experienceOfDefeat(int seconds) { return seconds >= secondsThatEarnOnDefeat ? seconds / 60 : 0; }

void tellQuests(const Stage& stage) {
    if (stage.map == "tiny") Quest::Check_clearTiny(stage.id);
    if (stage.map == "boss") Quest::Check_clearBoss(stage.id);
    if (stage.isChallenge()) Quest::Check_clearChallenge(stage.map);
    Quest::Check_clearStage();
}

// The stage map moves on to the next stage. A challenge rests, and comes back with another stage. And some
// victories open an offer, for the first time or again: it belongs to the claim, and comes when that pays.
void noteVictory(const Stage& stage, bool isFirst) {
    if (isFirst) {
        userData::Set_cleared_stage_id(stage.map, stage.id);
        Lobby_map::Set_selected_stage({stage.map, stage.id + 1});
    } else if (stage.isChallenge()) {
        TimeManager_stamp::Check(stage.map);
        Lobby_map_special::Forget_stage(stage.map);
    }
    Dialog_conditionShop::Start_package("stage_clear", stage.map, stage.id + 1);
}

bool isNewRecord(const Stage& stage, int seconds) {
    return stage.isEndless() && seconds > userData::Get_record(stage.map);
}

void noteRecord(const Stage& stage, int seconds) {
    if (isNewRecord(stage, seconds)) userData::Set_record(stage.map, seconds);
}

void noteDefeat(const Stage& stage, int seconds) {
    Lobby_account::Increase_exp(experienceOfDefeat(seconds));
    noteRecord(stage, seconds);
}

// Hardly anybody outlasts the endless waves. Each new five minutes of the record count as a victory; a few of
// the other runs of a day get a little.
Claim endlessDefeat(const Stage& stage, int seconds) {
    const bool isVictory = seconds > Rewards_battle::Get_endlessGoal();
    if (!isVictory && userData::countInfiniteFailRewardDaily() < 1) return {};
    Claim claim = earned(isVictory ? Rewards_battle::Get_stageClear(stage.map)
                                   : Rewards_battle::Get_stageFail(seconds));
    claim.mark = [=] {
        noteDefeat(stage, seconds);
        // Midnight may have given new ones since.
        if (!isVictory)
            userData::Set_countInfiniteFailRewardDaily(userData::countInfiniteFailRewardDaily() - 1);
        return true;
    };
    return claim;
}

Task<> postScore(std::string map_type, int score) {
    try {
        co_await Rank::Post(map_type, score);
    } catch (...) {
        tool::tshow("Rank error : " + engine::Errors::Text(std::current_exception()));
    }
}

bool ownsAny(std::string_view category) { return !userData::Get_uniqueIdsAll_inInventory(category).empty(); }

bool explainIf(bool isDue, int topic) {
    if (!isDue || Tutorial::IsComplete(topic)) return false;
    Tutorial::Show(topic);
    return true;
}

}  // namespace

Task<> Dialog_result::Show(const Stage& stage, std::string type, int record_sec) {
    rewards.clear();
    Recall(stage.map, std::move(type));
    return result == "clear" ? Set_clear(stage, record_sec) : Set_defeat(stage, record_sec);
}

void Dialog_result::Recall(std::string map_type, std::string type) {
    map = std::move(map_type);
    result = std::move(type);
}

void Dialog_result::Announce(float seconds) {
    hasField = true;
    seenAt = engine::Clock::RealNow() + static_cast<double>(seconds);
    curtain.Open();
}

Task<> Dialog_result::OpenWhenSeen(std::function<void()> open) {
    while (hasField && engine::Clock::RealNow() < seenAt) co_await engine::NextFrame();
    open();
    curtain.Close();
    if (hasField) Sound::PlayBgm("lobby");
}

void Dialog_result::Forget_field() {
    hasField = false;
    curtain.Close();
}

void Dialog_result::Leave() {
    if (hasField) Clear_field();
    Lobby::Show_hud();
    Lobby::Show();
    Lobby_map::Show();
}

Task<> Dialog_result::Set_clear(Stage stage, int record_sec) {
    const bool isFirst = stage.isNumbered() && stage.id > userData::Get_cleared_stage_id(stage.map);
    const bool isRecord = isNewRecord(stage, record_sec);
    Claim claim = earned(stage.isNumbered() && !isFirst ? Rewards_battle::Get_stageClear_again(record_sec)
                                                        : Rewards_battle::Get_stageClear(stage.map));
    claim.mark = [=] {
        tellQuests(stage);
        Lobby_account::Increase_exp(experienceOfVictory(record_sec));
        noteVictory(stage, isFirst);
        noteRecord(stage, record_sec);
        return true;
    };
    const bool isGiven = co_await Set_rewards(claim, stage);
    // The leaderboard hears only of a clear that counts, and nobody waits for it.
    if (isGiven && isFirst) postScore(stage.map, stage.id + 1).Detach();
    if (isGiven && isRecord) postScore(stage.map, record_sec).Detach();
    if (isFirst && stage.map == "tiny" && stage.id + 1 == stagesBeforeReview) review::Show();
}

Task<> Dialog_result::Set_defeat(Stage stage, int record_new) {
    const bool isRecord = isNewRecord(stage, record_new);
    const Claim claim = stage.isEndless() ? endlessDefeat(stage, record_new) : Claim{};
    if (claim.rewards.empty()) {
        noteDefeat(stage, record_new);
        OpenWhenSeen([stage] { SetUI_label_defeat(stage); }).Detach();
    } else {
        const bool isGiven = co_await Set_rewards(claim, stage);
        if (!isGiven) co_return;
    }
    if (isRecord) postScore(stage.map, record_new).Detach();
}

Task<bool> Dialog_result::Set_rewards(Claim claim, Stage stage) {
    rewards = claim.rewards;
    claim.map = stage.map;
    claim.result = result;
    // Only a battle that earns something is paid for, and only now. Should the stones have gone meanwhile, it
    // still pays off.
    const int stones = co_await Resource::getValue("stone_death");
    claim.price = Payment::Price("stone_death", std::min(stones, Lobby_map::price_battle(stage)));
    claim.price.source = "battle";
    const bool isGiven = co_await Claim::Run(claim, isClaiming);
    const bool hasDialog = isGiven && !claim.rewards.empty();  // which leads there when it closes
    if (!hasDialog) OpenWhenSeen(Leave).Detach();
    co_return isGiven;
}

void Dialog_result::Get_boxMore() {
    rewards = Rewards_battle::Get_moreBoxes(map);
    Claim claim = earned(rewards);
    claim.source = "battle_result_more_box";
    claim.mark = [] {
        ads::CountWatched();
        return true;
    };
    Claim::Run(claim).Detach();
}

// ---- The window

void Dialog_result::SetUI_label_defeat(const Stage& stage) {
    if (!window.Open()) return;
    templateItem = window.Get("layout/reward/item");
    templateItem->SetActive(false);
    templateItem->SetParentKeepLocal(v::trUI_new());
    templateItem->Rename("templateItem_result_reward");
    window.Button("layout/btns/btn_close").OnPress(Press_close);
    window.Get("layout/btns/btn_boxAd").SetActive(false);
    window.Label("layout/btns/btn_close/t", text::ok);
    window.Label("layout/t_title", text::defeat);
    window.Text("layout/desc/t").SetText(stage.isNumbered() ? Reason(stage) : json::strUI(text::soClose));
}

std::string Dialog_result::Reason(const Stage& stage) {
    if (intruder_id < 0) return json::strUI(text::soClose);
    // A worm that the player has called is no enemy of the stage.
    const std::vector<int> told = Dialog_infoMap::EnemiesOf(stage);
    const std::string reason =
        std::ranges::count(told, intruder_id) > 0
            ? Filled(json::strUI(text::lifeTowerHasFallen), {{"{name}", json_enemy::name(intruder_id)}})
            : json::strUI(text::soClose);
    return pointsLeft < pointsForATower ? reason : reason + " " + json::strUI(text::hadTowerPointsLeft);
}

void Dialog_result::SetUI_label_clear() { window.Label("layout/desc/t", text::wellFought); }

void Dialog_result::SetUI_rewards() {
    engine::Node& row = window.Get("layout/reward");
    row.DestroyChildren();
    row.SetActive(!rewards.empty());
    for (const Reward_record& reward : rewards) {
        engine::Node& cell = templateItem->CloneInto(row);
        const std::string icon = IsResourceReward(reward)
                                     ? "resource/" + json_resource::key(reward.Int("item_id"))
                                     : reward.Text("item_type") + "/" + reward.Nested("stats").Text("id");
        cell.Get<engine::Image>("icon").SetPicture("new/icon/" + icon);
        cell.Get<engine::Text>("t_amount").SetText(reward.Int("amount") > 1 ? reward.Text("amount") : "");
        cell.SetActive(true);
    }
    SetUI();
}

void Dialog_result::SetUI() {
    window.Label("layout/btns/btn_boxAd/t_amount", text::watchAdvert);
    window.Text("layout/btns/btn_boxAd/t").SetText(Filled(json::strUI(text::moreBoxes), {{"{count}", "1"}}));
}

void Dialog_result::Press_boxAd() { ads::Show_rewarded("clearBox"); }
void Dialog_result::Press_close() { Hide().Detach(); }

Task<> Dialog_result::Hide() {
    if (!window.IsOpen()) co_return;
    window.Close();
    if (templateItem) templateItem->Destroy();
    Leave();
    if (userData::Get_player_levelId() > lastBeginnerLevelId) co_return;
    const bool isExplained = Check_didTutorialMagicstone() || Check_didTutorialPart();
    if (!isExplained && isDefeat()) co_await Check_didTutorialSlotLevelup();
}

// ---- Advice after a defeat

bool Dialog_result::Check_didTutorialMagicstone() {
    return explainIf(ownsAny("magicstone") && userData::getEquippedMagicstoneUniqueIds().empty(),
                     topic::firstStone);
}

bool Dialog_result::Check_didTutorialPart() {
    const auto isEmpty = [](int uniqueId) { return uniqueId < 0; };
    return explainIf(
        ownsAny("part") && std::ranges::all_of(userData::Get_partUniqueIds_currentDeck(), isEmpty),
        topic::unusedParts);
}

Task<bool> Dialog_result::Check_didTutorialSlotLevelup() {
    const auto& attributes = Lobby_lifestone_magicstone::slot_attributeTypes;
    if (Tutorial::IsComplete(topic::slotLevels)) co_return false;
    for (int slot = 0; slot < std::ssize(attributes); ++slot) {
        if (userData::GetLevelId_lifetowerSlot(slot) > 0) co_return false;
    }
    const int scrolls = co_await Resource::getValue("magicscroll");
    if (scrolls < config_price::Get_magicstone_levelup_magicscroll(0)) co_return false;
    for (const std::string_view attribute : attributes) {
        const int elements = co_await Resource::getValue("element_" + std::string(attribute));
        if (explainIf(elements >= config_price::Get_magicstone_levelup_element(0), topic::slotLevels))
            co_return true;
    }
    co_return false;
}

}  // namespace orvanthal
