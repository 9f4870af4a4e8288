/*
 * Stands between the game and the stored resources: it translates resource keys to codes, calls
 * firebase_store_resource and keeps Resource::cache_resource in step with the answers. Single
 * amounts are read from the cache first, while changes go to the server and reach the cache only
 * after it has answered. Each amount accepted that way is also compared with a threshold, and the
 * first one above it sets a flag and sends a report in the background.
 */
#include "backend/firebase_store.h"

#include "app/config_system.h"
#include "app/tool.h"
#include "backend/ServerResult_handler.h"
#include "data/json_config.h"
#include "platform/auth/Auth.h"
#include "platform/base/Errors.h"
#include "platform/base/Log.h"
#include "platform/documents/Documents.h"
#include "player/store/userData.h"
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

// The cache and the server calls use this code, while thresholds and reports use the plain key, so
// the two must not be mixed up.
std::string codeOf(const std::string& resource_key) {
    return tool::RemoveSpace(Resource_code::Get_code(resource_key));
}

// The server knows the new amount: so does the cache.
void remember(const std::string& resource_key, const firebase_store::Amount& amount) {
    // After a failed call the cache keeps its old amount, and nothing is checked.
    if (ServerResult_handler::IsFailOrError(amount.result)) return;
    Resource::cache_resource.Set(codeOf(resource_key), amount.value);
    firebase_store::Check_abnormal(resource_key, amount.value);
}

}  // namespace

engine::Task<firebase_store::Loaded> firebase_store::LoadResourceAll() {
    const auto answer = co_await firebase_store_resource::LoadAll();
    // Replaces the cache whole, so a code that the answer lacks is gone from it afterwards. These
    // amounts don't pass through remember and so aren't compared with the thresholds.
    Resource::cache_resource = answer.amounts;
    co_return Loaded{answer.result, Resource::is_cache()};
}

engine::Task<firebase_store::Amount> firebase_store::GetResource(std::string resource_key) {
    const std::string code = codeOf(resource_key);
    // A hit costs no call to the server, and the amount is not checked again.
    if (const int* known = Resource::cache_resource.Find(code))
        co_return Amount{ServerResult::Success, *known};
    const Amount amount = co_await firebase_store_resource::Load(code);
    remember(resource_key, amount);
    co_return amount;
}

engine::Task<firebase_store::Amount> firebase_store::IncreaseResource(std::string resource_key, int amount) {
    const Amount changed = co_await firebase_store_resource::Increase(codeOf(resource_key), amount);
    remember(resource_key, changed);
    co_return changed;
}

engine::Task<firebase_store::Amount> firebase_store::DecreaseResource(std::string resource_key, int amount) {
    const Amount changed = co_await firebase_store_resource::Decrease(codeOf(resource_key), amount);
    remember(resource_key, changed);
    co_return changed;
}

engine::Task<ServerResult> firebase_store::PutAll(Amounts values) {
    Amounts byCode;
    for (const auto& [key, amount] : values) byCode.Set(codeOf(key), amount);
    const ServerResult result = co_await firebase_store_resource::SetAll(byCode);
    // One result holds for the whole batch: either all the amounts go into the cache or none does.
    for (const auto& [key, amount] : values) remember(key, {result, amount});
    co_return result;
}

void firebase_store::Check_abnormal(const std::string& resource_key, int value) {
    const std::string* name = thresholds.Find(resource_key);
    // While the flag is set nothing more is checked, so a run of high amounts doesn't send a run
    // of reports. Resources outside thresholds are not watched.
    if (firebase_store_resource::is_abnormal || !name) return;
    // Without a threshold nothing is abnormal: a gap in a table must not cost anybody a payment.
    if (!json_config::data.Contains("abnormal_" + *name)) return;
    // The threshold itself is still allowed: with a threshold of 1000, an amount of 1000 passes
    // and 1001 is reported.
    if (value <= json_config::Get_abnormalAmount(*name)) return;
    // Set before the report starts, because the report runs detached and another amount may arrive
    // before it ends.
    firebase_store_resource::is_abnormal = true;
    Report_abnormal(resource_key, value).Detach();
}

// Takes the key by value: the task is detached and may outlive the string that the caller's
// reference points to.
engine::Task<ServerResult> firebase_store::Report_abnormal(std::string key, int value) {
    const auto& user = engine::Auth::CurrentUser();
    if (!user) co_return ServerResult_handler::Handle(ServerResult::Fail);
    const auto path = engine::Path(config_system::isLive() ? "abnormal" : "abnormal_test", user->uid);
    const engine::Documents::Body body = [&](engine::DocumentTransaction& transaction) -> engine::Task<> {
        const engine::Document report = co_await transaction.Get(path);
        // The first report of a player stays. Later ones write nothing and aren't counted.
        if (report.exists) co_return;
        userData::Set_count_call_firestore(userData::count_call_firestore() + 1);
        // The time comes from the server, so a wrong clock on the device doesn't matter.
        const engine::Fields fields{{key, value}, {"last_updated", engine::Value::ServerTime{}}};
        transaction.Set(path, fields);
    };
    try {
        co_await engine::Documents::Transact(body);
    } catch (...) {
        engine::Log::Error("report of an amount: " + engine::Errors::Text(std::current_exception()));
        co_return ServerResult_handler::Handle(ServerResult::Error);
    }
    co_return ServerResult::Success;
}

}  // namespace orvanthal
