/*
 * Takes a list of reward records through one fixed chain: drop what is flawed, merge the amounts,
 * write the wallet, put the items into the save, log them, upload, then queue them for the dialog.
 * Get and GetPurchased only pack their arguments for Give, which runs the whole chain, while
 * GetQuietly stops after the save. The wallet write is the step that may be refused, so nothing in
 * the save changes before it has succeeded. Records are judged by flawOf and isGiven, which the
 * code-to-reward functions at the end share with Unlock. What has been given but not shown waits
 * in que_forUI.
 */
#include "progress/rewards/Rewards.h"

#include <algorithm>

#include "app/config/configs.h"
#include "app/state/Title.h"
#include "app/state/states.h"
#include "app/tool/tool.h"
#include "app/windows/BusyOverlay.h"
#include "app/windows/Toast.h"
#include "backend/documents/walletSum.h"
#include "backend/firebase.h"
#include "backend/telemetry/nimbo_service.h"
#include "data/items/json_resource.h"
#include "data/json.h"
#include "items/generators/Rewards_generator.h"
#include "lobby/Lobby.h"
#include "platform/base/Log.h"
#include "platform/tasks/Waits.h"
#include "player/persistence/SaveBatch.h"
#include "player/persistence/userData_transfer.h"
#include "player/store/userData.h"
#include "player/wallet/Resource.h"
#include "player/wallet/Resource_code.h"
#include "progress/results/Dialog_result.h"
#include "shop/store/iap.h"

namespace orvanthal {
namespace {

struct ItemKind {
    const char* letter;   // in the event log
    const char* unlocks;  // the screen of the lobby that the first one opens
};
// A type without a row here is refused by flawOf, which is why the later calls of itemKinds.At can
// count on finding one. Units and lifetowers share the letter T, so the letter alone doesn't tell
// them apart. A null in the second place means that the first item of that type opens no screen.
const engine::OrderedMap<ItemKind> itemKinds{{"unit", {"T", "unlock_deck"}},
                                             {"lifetower", {"T", nullptr}},
                                             {"artifact", {"A", nullptr}},
                                             {"part", {"P", "unlock_deck"}},
                                             {"magicstone", {"M", "unlock_lifestone"}}};

// Ids from 999 on stand for things that are no amounts: whoever sells them hands them over.
bool isOnlyAName(const Reward_record& reward) {
    return IsResourceReward(reward) && reward.Int("item_id") > 998;
}

// A dismantled item may bring no stones of one kind. In the dialog that would pass for one stone.
bool isNone(const Reward_record& reward) { return IsResourceReward(reward) && reward.Int("amount") == 0; }

// For two resources the wallet uses another name than the resource table; the others keep their
// key. The id must be in the table, so flawOf looks it up there before it asks for the key.
std::string walletKey(const Reward_record& reward) {
    const std::string& key = json_resource::key(reward.Int("item_id"));
    return key == "season_pass_1" ? "SEASONPASS_1" : key == "starter_pack" ? "STARTERPACK" : key;
}

// Why a record can't be given; empty when it can.
std::string flawOf(const Reward_record& reward) {
    if (isOnlyAName(reward)) return "";
    // A missing id or amount is read as -1 and so counts as a flaw, while an amount of 0 passes
    // here and is left to isNone.
    if (IsResourceReward(reward)) {
        const bool isKnown = json_resource::data.Contains(reward.Int("item_id", -1)) &&
                             !Resource_code::Get_code(walletKey(reward)).empty();
        if (!isKnown) return "REWARD RESOURCE NOT FOUND : " + reward.Text("item_id");
        return reward.Int("amount", -1) < 0 ? "REWARD WITHOUT AMOUNT : " + reward.Text("item_id") : "";
    }
    const std::string type = reward.Text("item_type");
    if (!itemKinds.Contains(type)) return "REWARD TYPE NOT FOUND : " + type;
    // An item needs its id, its unique id and its grade to be stored and logged. Only a lifetower
    // may come without a grade, and logRecordOf stops before the grade for the same reason.
    const Record& item = reward.Nested("stats");
    const bool isWhole =
        item.Has("id") && item.Has("unique_id") && (item.Has("grade_id") || type == "lifetower");
    return isWhole ? "" : "REWARD WITHOUT ITEM : " + type;
}

// Returns true for a flawed record, so that erase_if can use it directly: each bad record is
// logged once and leaves the list in the same pass.
bool logIfFlawed(const Reward_record& reward) {
    const std::string flaw = flawOf(reward);
    if (!flaw.empty()) engine::Log::Error("ERROR : " + flaw);
    return !flaw.empty();
}

// Keyed by the wallet's name, so two records of one resource end in one entry. A record with
// amount 0 would still create an entry and make the map look filled; Give removes such records
// first.
Resource::Amounts amountsIn(const Reward_records& rewards) {
    Resource::Amounts amounts;
    for (const Reward_record& reward : rewards) {
        if (!IsResourceReward(reward)) continue;
        int& sum = amounts[walletKey(reward)];
        sum = walletSum(sum, reward.Int("amount"));
    }
    return amounts;
}

// Stricter than flawOf: a name without an amount and an amount of 0 are no flaws, but they give
// the player nothing either.
bool isGiven(const Reward_record& reward) {
    return flawOf(reward).empty() && !isOnlyAName(reward) && !isNone(reward);
}

// Empty when it gives nothing.
Reward_records rewardsOf(const std::string& code) {
    Reward_records rewards;
    try {
        rewards = Rewards_generator::Make_rewards({code});
    } catch (const std::exception&) {  // there is no such resource
    }
    // One unusable record spoils the whole code. An empty list passes the test and is returned as
    // it is, so a code that threw and a code that made nothing look the same to the caller.
    const bool isWhole = std::ranges::all_of(rewards, isGiven);
    return isWhole ? rewards : Reward_records();
}

// Whether it was locked until now.
bool unlock(const char* flag) {
    // The flag is written once; later calls return false, which spares Unlock from redrawing the
    // menu for each further item.
    if (!flag || userData::GetValue(flag) > 0) return false;
    userData::SetValue(flag, 1);
    return true;
}

// Resources are skipped because the wallet already holds them. An item is stored under its type
// and unique id, and marked as new under the same pair.
void keep(const Reward_record& reward) {
    if (IsResourceReward(reward)) return;
    const std::string type = reward.Text("item_type");
    const Record& item = reward.Nested("stats");
    userData::Add_myItem(type, item.Int("unique_id"), item);
    userData::Add_isNew(type, item.Int("unique_id"));
}

// The wallet has its share by now, so the rest is saved even if another call has failed meanwhile.
void keepAndSave(const Reward_records& rewards, const std::function<void()>& onGiven) {
    // Lives until the end of the function, so it spans the items, the unlocked screens, whatever
    // onGiven changes and both save calls. onGiven must run before the saves, or its notes would
    // miss them.
    const SaveBatch batch;
    for (const Reward_record& reward : rewards) keep(reward);
    Rewards::Unlock(rewards);
    if (onGiven) onGiven();
    // The items are saved only if the list holds at least one; a list of mere resources, or an
    // empty one, leaves that save alone.
    if (!std::ranges::all_of(rewards, IsResourceReward)) userData_transfer::SaveAfterRefusal("items");
    userData_transfer::SaveAfterRefusal("process");
}

// `origin` has what the caller knows of all items of the grant.
Reward_log_record logRecordOf(const Reward_record& reward, const Record& origin) {
    const std::string type = reward.Text("item_type");
    const Record& item = reward.Nested("stats");
    Reward_log_record log;
    log.Set("type", "source");
    // The letter and the item's id form one value: a part with id 12 is logged as "P12".
    log.Set("value", itemKinds.At(type).letter + item.Text("id"));
    log.Set("delta", "1");
    log.Set("source", origin.Text("source"));
    if (type == "lifetower") return log;
    log.Set("RAR", item.Text("grade_id"));
    // These two lists come only from the record itself. The texts in the loop below fall back to
    // the origin's when the record has none, and are left out when both are empty.
    for (const char* key : {"FMT", "FPT"}) {
        if (reward.Has(key)) log.Set(key, reward.List(key));
    }
    for (const char* key : {"FAT", "FTM", "FRA", "action"}) {
        const std::string value = reward.Text(key, origin.Text(key));
        if (!value.empty()) log.Set(key, value);
    }
    return log;
}

void logItems(const Reward_records& rewards, const Record& origin) {
    std::vector<Reward_log_record> logs;
    for (const Reward_record& reward : rewards) {
        if (!IsResourceReward(reward)) logs.push_back(logRecordOf(reward, origin));
    }
    if (!logs.empty()) nimbo_service::Track(logs);
}

// The screen stays busy until the dialog is there, so that no second flow begins behind this one.
engine::Task<> finishGrant() {
    // Held across both waits and released when the coroutine ends, whichever way it does.
    const BusyOverlay overlay;
    co_await iap::Check_purchase_permanentItems();
    co_await Rewards::UploadForce_gameData();
}

// What the last run owed comes while the title still shows: its player gets to see it in the lobby.
engine::Task<> showInLobby(std::string source) {
    // The wait may last many frames, and another player may have signed in by then. The dialog
    // opens only if the account is still the one that got the rewards. The source is taken by
    // value because the detached coroutine outlives its caller.
    const std::string player = firebase::uid();
    while (Title::isShow()) co_await engine::NextFrame();
    if (firebase::uid() == player) Rewards::Show(source);
}

}  // namespace

PerPlayer<std::deque<Reward_record>> Rewards::que_forUI;

engine::Task<bool> Rewards::Get(Reward_records _receivedRewards, std::string source,
                                std::string from_tower_code, std::string from_artifact_code,
                                std::string from_grade_id, std::string action) {
    Record origin;
    origin.Set("source", source);
    origin.Set("FTM", from_tower_code);
    origin.Set("FAT", from_artifact_code);
    origin.Set("FRA", from_grade_id);
    origin.Set("action", action);
    return Give(std::move(_receivedRewards), origin, {}, {});
}

engine::Task<bool> Rewards::GetPurchased(Reward_records rewards, std::string source, Payment payment,
                                         std::function<void()> onGiven) {
    Record origin;
    origin.Set("source", source);
    return Give(std::move(rewards), origin, std::move(payment), std::move(onGiven));
}

// True means that the wallet and the save have taken the grant; false means that neither was
// changed here. A list that holds only names without amounts still succeeds: with no payment the
// wallet step is skipped, but onGiven runs and is saved.
engine::Task<bool> Rewards::Give(Reward_records received, Record origin, Payment payment,
                                 std::function<void()> onGiven) {
    const std::string source = origin.Text("source");
    // After a refusal by the server nothing is saved: neither an item, nor that a reward was taken.
    if (received.empty() || userData_transfer::isBlockedByServerResult) co_return false;
    // Flawed records are dropped one by one and the rest is still given. Only when none is left
    // does the player see the message.
    std::erase_if(received, logIfFlawed);
    if (received.empty()) {
        Toast::Show(json::strUI(text::tryAgainLater), "negative");
        co_return false;
    }
    // Merging comes first; then names and zero sums go, so that neither reaches the wallet, the
    // save or the dialog.
    Reward_records rewards = Trim_rewards(received);
    std::erase_if(rewards, isOnlyAName);
    std::erase_if(rewards, isNone);

    // The one step that can be refused comes first.
    if (const Resource::Amounts amounts = amountsIn(rewards); !amounts.empty() || !payment.isNothing()) {
        // On a refusal the function ends before the save is touched. After a success there is no
        // co_await until keepAndSave is through, so the goods follow the payment without a pause.
        const bool isWritten = co_await Resource::IncreaseAll(amounts, source, payment);
        if (!isWritten) co_return false;
    }
    keepAndSave(rewards, onGiven);
    logItems(rewards, origin);

    co_await finishGrant();
    // Appended, not replaced: an earlier grant may still wait for its dialog, and both are then
    // shown together.
    que_forUI.insert(que_forUI.end(), rewards.begin(), rewards.end());
    // Rewards of a battle wait until the result dialog lets them through; others need only the
    // title to be gone.
    if (source == "battle_result") {
        Dialog_result::OpenWhenSeen([] { showInLobby("battle_result").Detach(); }).Detach();
    } else {
        showInLobby(source).Detach();
    }
    states::Raise_OnChangedResource();
    co_return true;
}

// Neither checks nor merges the records, so the list has to come ready. It logs no items, uploads
// nothing and shows no message; the caller learns of a refusal only from the result.
engine::Task<bool> Rewards::GetQuietly(Reward_records rewards, std::string source, Payment payment,
                                       std::function<void()> onGiven) {
    if (userData_transfer::isBlockedByServerResult) co_return false;
    const bool isWritten = co_await Resource::IncreaseAll(amountsIn(rewards), source, payment);
    if (isWritten) keepAndSave(rewards, onGiven);
    co_return isWritten;
}

void Rewards::Unlock(const Reward_records& rewards) {
    for (const Reward_record& reward : rewards) {
        // Needed because GetQuietly passes its list unfiltered: a record that gives nothing must
        // not open a screen, and itemKinds.At below needs a known type.
        if (!isGiven(reward)) continue;
        if (!IsResourceReward(reward)) {
            if (unlock(itemKinds.At(reward.Text("item_type")).unlocks)) Lobby::SetUI_menuBtns();
        } else if (walletKey(reward).find("box") != std::string::npos) {
            unlock("unlock_inventory");
        }
    }
}

// Items keep their order and their fields. Resources are built anew from id and sum, so any other
// field of theirs is lost. Amounts 5 and 7 of one id become a single record with walletSum of the
// two.
Reward_records Rewards::Trim_rewards(const Reward_records& rewards) {
    Reward_records trimmed;
    engine::IdMap<int> sums;
    for (const Reward_record& reward : rewards) {
        if (IsResourceReward(reward)) {
            int& sum = sums[reward.Int("item_id")];
            sum = walletSum(sum, reward.Int("amount"));
        } else {
            trimmed.push_back(reward);
        }
    }
    for (const auto& [id, amount] : sums) trimmed.push_back(ResourceReward(id, amount));
    return trimmed;
}

// The uploads run one after the other, "process" before "items".
engine::Task<> Rewards::UploadForce_gameData() {
    if (configs::IsNotAllowUpload_gameData()) co_return;
    co_await userData::Upload_process_force();
    co_await userData::Upload_items_force();
}

Reward_records Rewards::Make_rewards(const std::vector<std::string>& codes) {
    return Rewards_generator::Make_rewards(codes);
}

// Stops at the first code that gives nothing and discards what the earlier codes made. An empty
// list of codes gives an empty result without a log entry.
Reward_records Rewards::Make_allOrNothing(const std::vector<std::string>& codes) {
    Reward_records all;
    for (const std::string& code : codes) {
        const Reward_records rewards = rewardsOf(code);
        if (rewards.empty()) {
            engine::Log::Error("the reward code \"" + code + "\" gives nothing");
            return {};
        }
        all.insert(all.end(), rewards.begin(), rewards.end());
    }
    return all;
}

}  // namespace orvanthal
