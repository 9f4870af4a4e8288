#include "backend/documents/firebase_store.h"

#include "app/tool/tool.h"
#include "backend/ServerResult_handler.h"
#include "backend/documents/CloudCall.h"
#include "data/battle/json_config.h"
#include "platform/auth/Auth.h"
#include "platform/base/Log.h"
#include "platform/device/Device.h"
#include "platform/documents/Documents.h"
#include "player/wallet/Resource.h"
#include "player/wallet/Resource_code.h"

namespace orvanthal {
namespace {

// Resources that are watched, and the names of their thresholds in the configuration table.
const engine::OrderedMap<std::string> thresholds{{"diamond", "dia"},
                                                 {"gem", "gem"},
                                                 {"stone_energy", "energy_stone"},
                                                 {"stone_unique", "grade_stone"},
                                                 {"stone_spirit", "upgrade_stone"}};

std::string codeOf(const std::string& resource_key) {
    return tool::RemoveSpace(Resource_code::Get_code(resource_key));
}

std::string fieldOf(const std::string& receipt) { return "receipt_" + receipt; }

// A misspelt key must not open a nameless field in the wallet, which all such keys would share.
bool isKnown(const std::string& resource_key) {
    if (!codeOf(resource_key).empty()) return true;
    engine::Log::Error("the wallet has no resource \"" + resource_key + "\"");
    return false;
}

// Nothing when one of them has no code.
std::optional<firebase_store::Amounts> toCodes(const firebase_store::Amounts& values) {
    firebase_store::Amounts byCode;
    for (const auto& [key, amount] : values) {
        if (!isKnown(key)) return std::nullopt;
        byCode.Set(codeOf(key), amount);
    }
    return byCode;
}

// Keeps the cache in step with the server.
void remember(const std::string& resource_key, const firebase_store::Amount& amount) {
    if (ServerResult_handler::IsFailOrError(amount.result)) return;
    Resource::cache_resource.Set(codeOf(resource_key), amount.value);
    firebase_store::Check_abnormal(resource_key, amount.value);
}

}  // namespace

engine::Task<ServerResult> firebase_store::Get_configsAll(std::string type) {
    co_return ServerResult_handler::Handle(co_await firebase_store_config::Get_configsAll(std::move(type)));
}

// A failed look ends no run: the next one comes in a few minutes.
engine::Task<firebase_store_config::Flag> firebase_store::Get_config(std::string type, std::string key) {
    return firebase_store_config::Get_config(std::move(type), std::move(key));
}

engine::Task<firebase_store::Loaded> firebase_store::LoadResourceAll() {
    const auto answer = co_await firebase_store_resource::LoadAll();
    Resource::cache_resource = answer.amounts;
    co_return Loaded{answer.result, Resource::is_cache()};
}

engine::Task<firebase_store::Amount> firebase_store::GetResource(std::string resource_key) {
    if (!isKnown(resource_key)) co_return Amount{ServerResult::Fail, 0};
    const std::string code = codeOf(resource_key);
    if (const int* known = Resource::cache_resource.Find(code))
        co_return Amount{ServerResult::Success, *known};
    const Amount amount = co_await firebase_store_resource::Load(code);
    remember(resource_key, amount);
    co_return amount;
}

engine::Task<firebase_store::Amount> firebase_store::IncreaseResource(std::string resource_key, int amount) {
    if (!isKnown(resource_key)) co_return Amount{ServerResult::Fail, 0};
    const Amount changed = co_await firebase_store_resource::Increase(codeOf(resource_key), amount);
    remember(resource_key, changed);
    co_return changed;
}

engine::Task<firebase_store::Amount> firebase_store::DecreaseResource(std::string resource_key, int amount) {
    if (!isKnown(resource_key)) co_return Amount{ServerResult::Fail, 0};
    const Amount changed = co_await firebase_store_resource::Decrease(codeOf(resource_key), amount);
    remember(resource_key, changed);
    co_return changed;
}

engine::Task<ServerResult> firebase_store::PutAll(Amounts values) {
    const std::optional<Amounts> byCode = toCodes(values);
    if (!byCode) co_return ServerResult::Fail;
    const ServerResult result = co_await firebase_store_resource::SetAll(*byCode);
    // Only now: what the server didn't take, the player doesn't own.
    for (const auto& [key, amount] : values) remember(key, {result, amount});
    co_return result;
}

engine::Task<ServerResult> firebase_store::ChangeAll(Step step, std::string receipt, int order) {
    Amounts changed;
    bool isKnownPurchase = false;
    const firebase_store_resource::Step change = [&](const Amounts& now) -> std::optional<Amounts> {
        const auto valueOf = [&now](const std::string& code) {
            const int* amount = now.Find(code);
            return amount ? *amount : 0;
        };
        changed.Clear();
        // An answer that was lost: the write has been made.
        if (order != 0 && valueOf(OrderKey()) == order) return Amounts{};
        isKnownPurchase = !receipt.empty() && now.Contains(fieldOf(receipt));
        if (isKnownPurchase) return std::nullopt;
        const auto amounts = step([&](const std::string& key) { return valueOf(codeOf(key)); });
        std::optional<Amounts> byCode = amounts ? toCodes(*amounts) : std::nullopt;
        if (!byCode) return std::nullopt;
        changed = *amounts;
        if (!receipt.empty()) byCode->Set(fieldOf(receipt), 1);
        if (order != 0) byCode->Set(OrderKey(), order);
        return byCode;
    };
    const auto answer = co_await firebase_store_resource::Change(change);
    if (ServerResult_handler::IsFailOrError(answer.result)) co_return answer.result;
    Resource::cache_resource = answer.amounts;
    for (const auto& [key, amount] : changed) Check_abnormal(key, amount);
    co_return isKnownPurchase ? ServerResult::AlreadyExists : answer.result;
}

engine::Task<ServerResult> firebase_store::FindReceipt(std::string receipt) {
    const auto wallet = co_await firebase_store_resource::LoadAll();
    if (ServerResult_handler::IsFailOrError(wallet.result)) co_return wallet.result;
    co_return wallet.amounts.Contains(fieldOf(receipt)) ? ServerResult::Success : ServerResult::NoData;
}

bool firebase_store::HasReceipt(const std::string& receipt) {
    return Resource::cache_resource.Contains(fieldOf(receipt));
}

int firebase_store::LastOrder() {
    const int* number = Resource::cache_resource.Find(OrderKey());
    return number ? *number : 0;
}

std::string firebase_store::OrderKey() { return "order_" + engine::Device::UniqueId(); }

void firebase_store::Check_abnormal(const std::string& resource_key, int value) {
    const std::string* name = thresholds.Find(resource_key);
    if (firebase_store_resource::is_abnormal || !name) return;
    // Without a threshold nothing is abnormal: a gap in a table must not cost anybody a payment.
    if (!json_config::data.Contains("abnormal_" + *name)) return;
    if (value <= json_config::Get_abnormalAmount(*name)) return;
    firebase_store_resource::is_abnormal = true;
    Report_abnormal(resource_key, value).Detach();
}

engine::Task<ServerResult> firebase_store::Report_abnormal(std::string key, int value) {
    const auto& user = engine::Auth::CurrentUser();
    if (!user) co_return ServerResult_handler::Handle(ServerResult::Fail);
    const auto path = engine::Path(CloudCall::Collection("abnormal"), user->uid);
    const engine::Documents::Body body = [&](engine::DocumentTransaction& transaction) -> engine::Task<> {
        const engine::Document report = co_await transaction.Get(path);
        if (report.exists) co_return;
        CloudCall::Count();
        const engine::Fields fields{{key, value}, {"last_updated", engine::Value::ServerTime{}}};
        transaction.Set(path, fields);
        tool::tshow("+++ " + tool::Set_yellow("SUCCESS REPORTING ABNORMAL DATA") + " : key=" + key +
                    ", value=" + tool::StrN(value));
    };
    try {
        co_await engine::Documents::Transact(body);
    } catch (...) {
        CloudCall::LogFailure("report of an amount: ");
        co_return ServerResult_handler::Handle(ServerResult::Error);
    }
    co_return ServerResult::Success;
}

}  // namespace orvanthal
