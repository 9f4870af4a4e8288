/*
 * Reads and changes the wallet document, one field for each amount, and moves support grants into
 * it. A call first gets its path from CloudCall::Begin and turns back without one. Changes are
 * written as transaction bodies: LoadAll runs its own directly on engine::Documents, while the
 * others hand theirs to change(), which goes through firebase_store_accountDuplicate. Increase and
 * Decrease share add(), and SetAll is a Change whose step ignores the current amounts. Bodies pass
 * their results out through captured locals, which count only once the transaction has succeeded.
 */
#include "backend/documents/firebase_store_resource.h"

#include <algorithm>
#include <optional>

#include "app/state/states.h"
#include "app/tool/tool.h"
#include "backend/ServerResult_handler.h"
#include "backend/documents/CloudCall.h"
#include "backend/documents/firebase_store_accountDuplicate.h"
#include "backend/documents/walletSum.h"
#include "platform/base/Log.h"
#include "platform/documents/Documents.h"
#include "player/wallet/Resource_code.h"

namespace orvanthal {
namespace {

using engine::Document;
using engine::DocumentPath;
using engine::DocumentTransaction;
using engine::Fields;
using Amounts = firebase_store_resource::Amounts;

// Answers a call that got no path. The result is whatever the handler returns, so callers pass it
// on instead of assuming Fail.
ServerResult refuse() {
    engine::Log::Error("||||||||||||||||||nobody is signed in");
    return ServerResult_handler::Handle(ServerResult::Fail);
}

// For a catch block. A battle goes on without the wallet: only the resets of a new day change it there, and
// they try again by themselves.
ServerResult failed(const std::string& action) {
    CloudCall::LogFailure(action + ": ");
    return states::isIngamePlay ? ServerResult::Error : ServerResult_handler::Handle(ServerResult::Error);
}

// What comes late must not undo what another device has done since.
engine::Task<ServerResult> change(std::string action, engine::Documents::Body body) {
    try {
        // A false answer is no exception: it becomes Fail and goes to the handler even in a
        // battle, while anything thrown goes through failed().
        const bool isOurs = co_await firebase_store_accountDuplicate::Transact(body);
        co_return isOurs ? ServerResult::Success : ServerResult_handler::Handle(ServerResult::Fail);
    } catch (...) {
        co_return failed(action);
    }
}

// One amount as single reads take it: whole numbers only.
int wholeAmount(const Document& document, const std::string& code) {
    // A missing field gives 0 silently. A field of another type, such as the fraction 2.5, gives 0
    // too, but with a warning; allAmounts would make 2 of it.
    const engine::Value* field = document.fields.Find(code);
    const int64_t* amount = field ? field->As<int64_t>() : nullptr;
    if (field && !amount)
        engine::Log::Warning("Not supported type : " + code + " = " + CloudCall::Text(*field));
    return amount ? static_cast<int>(*amount) : 0;
}

Amounts allAmounts(const Document& document) {
    Amounts amounts;
    for (const auto& [name, value] : document.fields) {
        if (const int64_t* whole = value.As<int64_t>()) {
            amounts.Set(name, static_cast<int>(*whole));
        } else if (const double* fraction = value.As<double>()) {
            // Clamped before the cast, because casting a double outside the range of int is
            // undefined. The cast then cuts towards zero: 12.9 becomes 12, and 3000000000.0
            // becomes 2147483647.
            amounts.Set(name, static_cast<int>(std::clamp(*fraction, -2147483648.0, 2147483647.0)));
        } else {
            engine::Log::Warning("무시된 필드: " + name + " = " + CloudCall::Text(value) +
                                 " (지원되지 않는 타입)");
        }
    }
    return amounts;
}

// What support staff left, without names that no resource has: these wait until somebody corrects them.
Amounts giftsOf(const Document& document) {
    Amounts gifts;
    for (const auto& [key, amount] : allAmounts(document)) {
        // The gift keeps its own key here, not the code, since LoadAll_cs needs that key to set
        // the field back to 0.
        if (!Resource_code::Get_code(key).empty()) gifts.Set(key, amount);
    }
    return gifts;
}

Fields toFields(const Amounts& amounts) {
    Fields fields;
    for (const auto& [name, amount] : amounts) fields.Set(name, amount);
    return fields;
}

Amounts startingAmounts() {
    Amounts amounts;
    // Every listed code gets a field, even at 0, so that a later Load finds it instead of
    // answering NoData. The lines below then set their own values.
    for (const std::string& code : Resource_code::Get_valuesAll()) amounts.Set(code, 0);
    amounts.Set("AP", 100);
    amounts.Set("GE", 500);
    amounts.Set("CP", 1);
    amounts.Set("SW", 5);
    amounts.Set("CC", 2);
    amounts.Set("CD", 5);
    amounts.Set("CE", 10);
    return amounts;
}

// Reads, sums and writes one field in a single transaction, so that changes from two devices both
// count: 100 with +30 and +20 ends at 150. A missing field counts as 0.
engine::Task<firebase_store_resource::Amount> add(std::string code, int64_t difference) {
    const auto path = CloudCall::Begin(firebase_store_resource::collection_name());
    if (!path) co_return firebase_store_resource::Amount{refuse(), 0};
    int newValue = 0;
    const engine::Documents::Body body = [&](DocumentTransaction& transaction) -> engine::Task<> {
        const Document wallet = co_await transaction.Get(*path);
        // Worked out from the fresh read each time, never from the last newValue: the body may run
        // again, and the difference would then be added twice.
        newValue = walletSum(wholeAmount(wallet, code), difference);
        const Fields fields{{code, newValue}};
        transaction.Update(*path, fields);
    };
    // The body holds references to path, code and newValue, so it must be awaited here, while this
    // coroutine still keeps them alive.
    const ServerResult result = co_await change("change of an amount", body);
    if (result != ServerResult::Success) co_return firebase_store_resource::Amount{result, 0};
    tool::tshow("+++ " + code + " " + tool::StrN(difference) + " = " + tool::StrN(newValue));
    co_return firebase_store_resource::Amount{result, newValue};
}

}  // namespace

std::string firebase_store_resource::collection_name() { return CloudCall::Collection("resource"); }

// A plain read that changes nothing. NoData stands for a missing document as well as a missing
// field, told apart only in the log, and doesn't go to the handler. A field that isn't a whole
// number is still a Success, with 0.
engine::Task<firebase_store_resource::Amount> firebase_store_resource::Load(std::string code) {
    const auto path = CloudCall::Begin(collection_name());
    if (!path) co_return Amount{refuse(), 0};
    try {
        const Document wallet = co_await engine::Documents::Get(*path);
        if (!wallet.fields.Contains(code)) {
            engine::Log::Warning(wallet.exists ? "No Key : '" + code + "' " : "No document found.");
            co_return Amount{ServerResult::NoData, 0};
        }
        co_return Amount{ServerResult::Success, wholeAmount(wallet, code)};
    } catch (...) {
        co_return Amount{failed("read of an amount"), 0};
    }
}

engine::Task<firebase_store_resource::AmountsAnswer> firebase_store_resource::LoadAll() {
    const auto path = CloudCall::Begin(collection_name());
    if (!path) co_return AmountsAnswer{ServerResult_handler::Handle(ServerResult::Fail), {}};
    AmountsAnswer answer;
    // In a transaction, so that a wallet that another call has just made is never emptied.
    const engine::Documents::Body body = [&](DocumentTransaction& transaction) -> engine::Task<> {
        const Document wallet = co_await transaction.Get(*path);
        answer.amounts = wallet.exists ? allAmounts(wallet) : startingAmounts();
        if (wallet.exists) co_return;
        tool::tshow("Document does not exist. Creating a new one with default values at path: " +
                    path->front() + "/" + path->back());
        // Written from the same amounts that are answered, so a new player's caller needs no
        // second read.
        transaction.Set(*path, toFields(answer.amounts));
    };
    try {
        // Goes straight to Documents, past change(): there is no isOurs to judge, and only an
        // exception counts as a failure.
        co_await engine::Documents::Transact(body);
    } catch (...) {
        co_return AmountsAnswer{failed("read of the wallet"), {}};
    }
    // An existing wallet without a single readable number ends as NoData; a new one has its
    // starting amounts and is a Success.
    answer.result = answer.amounts.empty() ? ServerResult::NoData : ServerResult::Success;
    co_return answer;
}

// Empties the grants and credits the wallet in one transaction. With a grant of 50 and 200 in the
// wallet, the same commit writes 0 to the one and 250 to the other, or neither.
engine::Task<firebase_store_resource::AmountsAnswer> firebase_store_resource::LoadAll_cs() {
    const auto path = CloudCall::Begin("cs_" + collection_name());
    if (!path) co_return AmountsAnswer{ServerResult_handler::Handle(ServerResult::Error), {}};
    // The wallet has the same document name as the grants, in the collection without the prefix.
    const DocumentPath walletPath = engine::Path(collection_name(), path->back());
    AmountsAnswer answer;
    const engine::Documents::Body body = [&](DocumentTransaction& transaction) -> engine::Task<> {
        const Document gifts = co_await transaction.Get(*path);
        if (!gifts.exists) tool::tshow("NO CS RESOURCE");
        answer.amounts = giftsOf(gifts);
        Amounts taken, changed;
        for (const auto& [key, amount] : answer.amounts) {
            // A grant already taken stays behind as 0. It is still in the answer but causes no
            // write, so a document of zeros ends as Success, not NoData.
            if (amount != 0) taken.Set(key, 0);
        }
        if (taken.empty()) co_return;  // as at nearly every start: the wallet isn't asked
        const Document wallet = co_await transaction.Get(walletPath);
        for (const auto& [key, amount] : answer.amounts) {
            // Grants are named by resource key and the wallet by code. giftsOf has dropped the
            // keys without a code, so this one is never empty.
            const std::string code = Resource_code::Get_code(key);
            if (amount != 0) changed.Set(code, walletSum(wholeAmount(wallet, code), amount));
        }
        // Both writes come after both reads, the order that Firestore transactions demand.
        transaction.Update(*path, toFields(taken));
        transaction.Update(walletPath, toFields(changed));
    };
    const ServerResult result = co_await change("read of the support grants", body);
    if (result != ServerResult::Success) co_return AmountsAnswer{result, {}};
    answer.result = answer.amounts.empty() ? ServerResult::NoData : result;
    co_return answer;
}

engine::Task<firebase_store_resource::Amount> firebase_store_resource::Increase(std::string code,
                                                                                int amount) {
    return add(std::move(code), amount);
}

engine::Task<firebase_store_resource::Amount> firebase_store_resource::Decrease(std::string code,
                                                                                int amount) {
    // Widened before the minus: the lowest int, -2147483648, has no positive counterpart in an
    // int, and negating it there would be undefined.
    return add(std::move(code), -int64_t{amount});
}

// Writes the given amounts whatever the wallet holds; fields that aren't named stay as they are.
// An empty map writes nothing and is still a Success.
engine::Task<ServerResult> firebase_store_resource::SetAll(Amounts amounts) {
    const Step set = [&](const Amounts&) { return std::optional(amounts); };
    const AmountsAnswer answer = co_await Change(set);
    co_return answer.result;
}

engine::Task<firebase_store_resource::AmountsAnswer> firebase_store_resource::Change(Step step) {
    const auto path = CloudCall::Begin(collection_name());
    if (!path) co_return AmountsAnswer{refuse(), {}};
    AmountsAnswer answer;
    const engine::Documents::Body body = [&](DocumentTransaction& transaction) -> engine::Task<> {
        const Document wallet = co_await transaction.Get(*path);
        answer.amounts = allAmounts(wallet);
        const std::optional<Amounts> changed = step(answer.amounts);
        // No value and an empty map both end without a write, but only the first is SkipSending.
        answer.result = changed ? ServerResult::Success : ServerResult::SkipSending;
        if (!changed || changed->empty()) co_return;
        // Lays the changes over what was read, so the caller gets the whole wallet: with AP 100
        // and GE 500, a step that gives GE 450 is answered with AP 100 and GE 450, and only GE is
        // written.
        for (const auto& [code, amount] : *changed) answer.amounts.Set(code, amount);
        transaction.Update(*path, toFields(*changed));
    };
    const ServerResult result = co_await change("write of several amounts", body);
    if (result != ServerResult::Success) co_return AmountsAnswer{result, {}};
    // Success from change() only says that the transaction went through; the body's own result is
    // returned, so that SkipSending reaches the caller.
    co_return answer;
}

}  // namespace orvanthal
