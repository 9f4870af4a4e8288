/*
 * Writes one document for each purchase attempt, under an id made from the purchase time and the
 * start of the signed-in user's id. Set builds that id with idOf, adds the same time as readable
 * text and sends everything in a single call, without reading first. An exception from the writing
 * is logged and becomes Fail, so the caller has only the result to check.
 */
#include "backend/documents/firebase_store_log_purchase.h"

#include <cstdio>

#include "app/tool/tool.h"
#include "backend/documents/CloudCall.h"
#include "backend/firebase.h"
#include "platform/documents/Documents.h"

namespace orvanthal {
namespace {

// 20250102030405 as 20250102_030405 and as 2025-01-02 03:04:05.000.
std::string idOf(DateTime time) {
    // Needs at least eight characters, the date, because substr throws when it starts past the
    // end.
    const std::string digits = tool::DateTimeToStr(time);
    return digits.substr(0, 8) + "_" + digits.substr(8);
}

std::string readable(DateTime time) {
    const std::string d = tool::DateTimeToStr(time);
    // The text d ends at the seconds, so the milliseconds come from the time itself. Rounding down
    // keeps the remainder between 0 and 999 ms, even before 1970: 42.7 ms past the second gives
    // ".042".
    const auto sinceSecond = time - std::chrono::floor<std::chrono::seconds>(time);
    char milliseconds[8];
    std::snprintf(
        milliseconds, sizeof milliseconds, ".%03d",
        static_cast<int>(std::chrono::duration_cast<std::chrono::milliseconds>(sinceSecond).count()));
    return d.substr(0, 4) + "-" + d.substr(4, 2) + "-" + d.substr(6, 2) + " " + d.substr(8, 2) + ":" +
           d.substr(10, 2) + ":" + d.substr(12, 2) + milliseconds;
}

}  // namespace

std::string firebase_store_log_purchase::collection_name() { return CloudCall::Collection("log_purchase"); }

engine::Task<ServerResult> firebase_store_log_purchase::Set(Purchase purchase) {
    tool::tshow(purchase.productId + " " + purchase.result + " " +
                tool::DateTimeToStr(purchase.purchaseTime));
    if (!firebase::isSigned()) co_return ServerResult::Fail;
    CloudCall::Count();
    // With the uid "abcdefgh" this gives 20250102_030405_abcde. Writing the same purchase again
    // reaches the same document instead of adding another.
    const std::string id = idOf(purchase.purchaseTime) + "_" + firebase::uid().substr(0, 5);
    // The field "uid" is the one the caller passed, while the id uses the signed-in user.
    // "purchaseTimeLocal" is the caller's time as text, "createdAt" the server's.
    const engine::Fields fields{{"productId", purchase.productId},
                                {"price", purchase.price},
                                {"country", purchase.country},
                                {"result", purchase.result},
                                {"failureReason", purchase.failureReason},
                                {"uid", purchase.uid},
                                {"orderId", purchase.orderId},
                                {"currencyCode", purchase.currencyCode},
                                {"platform", purchase.platform},
                                {"purchaseTimeLocal", readable(purchase.purchaseTime)},
                                {"createdAt", engine::Value::ServerTime()}};
    try {
        co_await engine::Documents::Set(engine::Path(collection_name(), id), fields);
    } catch (...) {
        CloudCall::LogFailure("트랜잭션 중 오류 발생 (Set): ");
        co_return ServerResult::Fail;
    }
    co_return ServerResult::Success;
}

}  // namespace orvanthal
