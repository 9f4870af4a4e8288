#include "player/wallet/Resource.h"

#include <optional>

#include "app/config/config_limit.h"
#include "app/config/config_reward.h"
#include "app/state/states.h"
#include "app/tool/tool.h"
#include "app/tool/v.h"
#include "app/windows/BusyOverlay.h"
#include "app/windows/Toast.h"
#include "backend/ServerResult_handler.h"
#include "backend/documents/firebase_store.h"
#include "backend/documents/walletSum.h"
#include "backend/telemetry/anal.h"
#include "backend/telemetry/nimbo_service.h"
#include "data/json.h"
#include "platform/auth/Auth.h"
#include "platform/scene/Node.h"
#include "platform/ui/Text.h"
#include "player/clock/TimeManager_stamp.h"
#include "player/persistence/userData_transfer.h"
#include "player/store/Record.h"
#include "player/wallet/Resource_code.h"
#include "player/wallet/Turns.h"

namespace orvanthal {
namespace {

using Resource_log_record = Record;

// Changes write what they have read before: two at once would undo each other.
Turns turns;

// The amount; nothing when it can't be read. To count on with 0 would cost the player everything.
engine::Task<std::optional<int>> read(std::string key) {
    const auto amount = co_await firebase_store::GetResource(key);
    if (ServerResult_handler::IsFailOrError(amount.result)) co_return std::nullopt;
    co_return amount.value;
}

bool isSavingBlocked() { return userData_transfer::isBlockedByServerResult; }

// Death stones come back from the first spending on: their time begins now, or a killed game would get them
// at once.
void beginRefill(const std::string& key, int before) {
    if (key == "stone_death" && before >= config_limit::stone_death_max)
        TimeManager_stamp::Check(Resource::stoneStamp, 0);
}

Resource_log_record changeOf(const char* type, const std::string& key, int delta, int before, int after,
                             const std::string& source) {
    Record record;
    record.Set("type", type);
    record.Set("value", key);
    record.Set("delta", tool::StrN(delta));
    record.Set("before", tool::StrN(before));
    record.Set("after", tool::StrN(after));
    record.Set("source", source);
    return record;
}

Resource_log_record gainOf(const std::string& key, int value, int before, const std::string& source,
                           int player_level) {
    Record record = changeOf("source", key, value, before, walletSum(before, value), source);
    record.Set("player_level", player_level < 0 ? "" : tool::StrN(player_level));
    return record;
}

engine::Task<bool> increase(std::string key, int value, std::string source, int player_level) {
    const BusyOverlay overlay;
    const auto before = co_await read(key);
    if (!before) co_return false;
    const auto changed = co_await firebase_store::IncreaseResource(key, value);
    if (ServerResult_handler::IsFailOrError(changed.result)) co_return false;
    co_await Resource::SetUI(key);
    states::Raise_OnChangedResource();
    nimbo_service::Track({gainOf(key, value, *before, source, player_level)});
    co_return true;
}

// Tells the analysts, too.
void note(const std::vector<Record>& records) {
    nimbo_service::Track(records);
    for (const Record& record : records) {
        anal::Track_resource(record.Text("type"), record.Text("value"), record.Int("delta"),
                             record.Text("source"));
    }
}

// Whether a change of several amounts was made. It wasn't when another device has spent what was to be paid.
engine::Task<bool> endChange(ServerResult result, std::vector<Record> records) {
    if (ServerResult_handler::IsFailOrError(result)) co_return false;
    const bool isMade = result == ServerResult::Success;
    if (isMade && !records.empty()) note(records);
    const bool isOutOfDate = result == ServerResult::SkipSending;
    // In a battle nobody has asked for it.
    if (isOutOfDate && !states::isIngamePlay) Toast::Show(json::strUI(text::tryAgainLater), "negative");
    co_await Resource::SetUI_all();
    states::Raise_OnChangedResource();
    co_return isMade;
}

}  // namespace

engine::Task<int> Resource::getValue(std::string key) { return GetValue_server(std::move(key)); }

engine::Task<int> Resource::GetValue_server(std::string key) {
    const auto amount = co_await firebase_store::GetResource(key);
    co_return amount.value;
}

engine::Task<bool> Resource::IsEnough(std::string key, int amount) {
    co_return co_await getValue(key) >= amount;
}

// ---- Changes

engine::Task<bool> Resource::Increase(std::string key, int value, std::string source, int player_level) {
    const auto turn = co_await turns.TakeSeen();
    co_return co_await increase(key, value, source, player_level);
}

engine::Task<bool> Resource::Decrease(std::string key, int value, std::string source) {
    const auto turn = co_await turns.TakeSeen();
    const BusyOverlay overlay;
    const auto before = co_await read(key);
    if (!before || isSavingBlocked()) co_return false;
    beginRefill(key, *before);
    const auto changed = co_await firebase_store::DecreaseResource(key, value);
    if (ServerResult_handler::IsFailOrError(changed.result)) co_return false;
    co_await SetUI(key);
    states::Raise_OnChangedResource();
    note({changeOf("sink", key, value, *before, walletSum(*before, -int64_t{value}), source)});
    co_return true;
}

engine::Task<bool> Resource::IncreaseAll(Amounts amounts, std::string source, Payment payment) {
    if (amounts.empty() && payment.isNothing()) co_return true;
    const auto turn = co_await turns.TakeSeen();
    const BusyOverlay overlay;
    for (const auto& [key, price] : payment.prices) {
        const auto before = co_await read(key);
        if (!before || *before < price || isSavingBlocked()) co_return false;
        beginRefill(key, *before);
    }
    std::vector<Record> records;
    const std::string& paidFor = payment.source.empty() ? source : payment.source;
    // Another device may have changed the wallet since it was read here.
    const firebase_store::Step change = [&](const firebase_store::AmountOf& now) -> std::optional<Amounts> {
        Amounts result;
        records.clear();
        for (const auto& [key, price] : payment.prices) {
            const int before = now(key);
            if (before < price) return std::nullopt;
            const int after = result.Set(key, before - price);
            records.push_back(changeOf("sink", key, price, before, after, paidFor));
        }
        for (const auto& [key, amount] : amounts) {
            const int* left = result.Find(key);
            const int before = left ? *left : now(key);
            const int after = result.Set(key, walletSum(before, amount));
            records.push_back(changeOf("source", key, amount, before, after, source));
        }
        return result;
    };
    const ServerResult result = co_await firebase_store::ChangeAll(change, payment.receipt, payment.order);
    co_return co_await endChange(result, records);
}

engine::Task<bool> Resource::GiveOnce(std::string key, int value, std::string source, int player_level,
                                      std::string receipt) {
    const auto turn = co_await turns.Take();
    std::vector<Record> records;
    const firebase_store::Step change = [&](const firebase_store::AmountOf& now) {
        const int before = now(key);
        records = {gainOf(key, value, before, source, player_level)};
        Amounts result;
        result.Set(key, walletSum(before, value));
        return std::optional(result);
    };
    const ServerResult result = co_await firebase_store::ChangeAll(change, receipt);
    const bool isMade = co_await endChange(result, records);
    co_return isMade || result == ServerResult::AlreadyExists;
}

engine::Task<bool> Resource::DecreaseAll(std::vector<std::string> keys, std::string source) {
    const auto turn = co_await turns.TakeSeen();
    const BusyOverlay overlay;
    if (isSavingBlocked()) co_return false;
    std::vector<Record> records;
    const firebase_store::Step change = [&](const firebase_store::AmountOf& now) {
        Amounts result;
        records.clear();
        for (const std::string& key : keys) {
            records.push_back(changeOf("sink", key, now(key), now(key), 0, source));
            result.Set(key, 0);
        }
        return std::optional(result);
    };
    const ServerResult result = co_await firebase_store::ChangeAll(change);
    co_return co_await endChange(result, records);
}

// ---- The server's side, plainly

engine::Task<> Resource::Increase_server(std::string key, int amount) {
    co_await firebase_store::IncreaseResource(key, amount);
}
engine::Task<> Resource::Decrease_server(std::string key, int amount) {
    co_await firebase_store::DecreaseResource(key, amount);
}
engine::Task<> Resource::PutAll_server(Amounts amounts) { co_await firebase_store::PutAll(amounts); }
engine::Task<> Resource::GetAll_fromServer() { co_await firebase_store::LoadResourceAll(); }

engine::Task<> Resource::GetAllCS_fromServer() {
    const auto turn = co_await turns.Take();
    const auto gifts = co_await firebase_store_resource::LoadAll_cs();
    for (const auto& [key, amount] : gifts.amounts) {
        tool::tshow("CS : " + key + " : " + tool::StrN(amount));
        if (amount == 0) continue;
        cache_resource.Erase(Resource_code::Get_code(key));  // is read anew
        const auto after = co_await read(key);
        if (!after) continue;
        const int before = *after - amount;
        if (amount > 0) nimbo_service::Track({gainOf(key, amount, before, "CS", -1)});
        if (amount < 0) note({changeOf("sink", key, -amount, before, *after, "CS")});
        co_await SetUI(key);
    }
}

// ---- Refills

engine::Task<bool> Resource::Charge_full() {
    const auto turn = co_await turns.Take();
    const auto package = co_await read("package_2");
    // A failed first start leaves no wallet yet, and another device that plays leaves nobody signed in.
    if (!package || isSavingBlocked() || !engine::Auth::CurrentUser()) co_return false;
    const Amounts targets{{"sweep", config_reward::Get_dailySweepCount(*package > 0)},
                          {"stone_death", config_limit::stone_death_max},
                          {"CHARGELEFT_DSTONE_DAILY_GEM", config_limit::CHARGELEFT_DSTONE_DAILY_GEM_MAX},
                          {"CHARGELEFT_DSTONE_DAILY_AD", config_limit::CHARGELEFT_DSTONE_DAILY_AD_MAX},
                          {"CHARGELEFT_SWEEP_DAILY_AD", config_limit::CHARGELEFT_SWEEP_DAILY_AD_MAX},
                          {"CHARGELEFT_SWEEP_DAILY_GEM", config_limit::CHARGELEFT_SWEEP_DAILY_GEM_MAX}};
    bool isFull = true;
    for (const auto& [key, target] : targets) {
        const auto current = co_await read(key);
        if (!current) co_return false;
        if (*current < target) isFull = false;
    }
    if (isFull) co_return true;
    const firebase_store::Step refill = [&targets](const firebase_store::AmountOf& now) {
        Amounts refilled;
        for (const auto& [key, target] : targets) {
            if (now(key) < target) refilled.Set(key, target);
        }
        return std::optional(refilled);
    };
    const ServerResult result = co_await firebase_store::ChangeAll(refill);
    const std::vector<Record> unnoted;
    co_return co_await endChange(result, unnoted);
}

// ---- Counters

engine::Task<> Resource::SetUI(std::string key) {
    if (key != "gem" && key != "diamond") co_return;
    const int amount = co_await getValue(key);
    v::trUI().Get<engine::Text>("window/hud/resource/layout/" + key + "/t").SetText(tool::StrN(amount));
}

engine::Task<> Resource::SetUI_all() {
    co_await SetUI("gem");
    co_await SetUI("diamond");
}

}  // namespace orvanthal
