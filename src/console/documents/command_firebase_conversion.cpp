/*
 * Finds players who hold at least a threshold of one resource. A single query gives the wallets,
 * then each owner is looked up in "ban", and the result keeps the order of the query.
 */
#include "console/documents/command_firebase_conversion.h"

#include <algorithm>
#include <limits>
#include <optional>

#include "platform/documents/Documents.h"
#include "player/wallet/Resource_code.h"

namespace orvanthal {
namespace {

// Accepts whole and fractional numbers, and gives nothing for other types. Fractions are cut off,
// 12.9 to 12, and 3000000000 is capped at 2147483647, since it would not fit an int.
std::optional<int> amountOf(const engine::Value& value) {
    const int64_t* whole = value.As<int64_t>();
    const double* fraction = value.As<double>();
    if (!whole && !fraction) return {};
    const double amount = whole ? static_cast<double>(*whole) : *fraction;
    return static_cast<int>(std::min<double>(amount, std::numeric_limits<int>::max()));
}

}  // namespace

engine::Task<engine::OrderedMap<int>> command_firebase_conversion::GetUsersByResourceKey(
    std::string resourceKey, int threshold, int limitCount) {
    engine::OrderedMap<int> amounts;
    const std::string code = Resource_code::Get_code(resourceKey);
    if (code.empty() || limitCount <= 0) co_return amounts;
    const engine::DocumentQuery query{{"resource"}, code, engine::DocumentQuery::Test::AtLeast,
                                      threshold,    true, limitCount};
    const std::vector<engine::Document> wallets = co_await engine::Documents::Find(query);
    for (const engine::Document& wallet : wallets) {
        const std::string& uid = wallet.path.back();
        // One more read per wallet, each awaited in turn: a limit of 50 can mean 51 requests.
        const engine::Document ban = co_await engine::Documents::Get(engine::Path("ban", uid));
        const std::optional<int> amount = amountOf(wallet.fields.At(code));
        if (!ban.exists && amount) amounts.Set(uid, *amount);
    }
    co_return amounts;
}

}  // namespace orvanthal
