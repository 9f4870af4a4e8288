#include "backend/documents/firebase_store_coupon.h"

#include <cctype>

#include "backend/documents/CloudCall.h"
#include "data/reading/pieces.h"

namespace orvanthal {

engine::Task<firebase_store_coupon::Answer> firebase_store_coupon::Get(std::string code) {
    for (char& letter : code) letter = static_cast<char>(std::toupper(static_cast<unsigned char>(letter)));
    const engine::DocumentPath path = engine::Path(CloudCall::Collection("coupon"), code);
    CloudCall::Count();
    Answer answer;
    answer.receipt = "coupon_" + code;
    try {
        const engine::Document coupon = co_await engine::Documents::Get(path);
        const engine::Value* rewards = coupon.fields.Find("rewards");
        if (rewards) answer.rewardCodes = pieces(CloudCall::Text(*rewards), ',');
        answer.result = coupon.exists ? ServerResult::Success : ServerResult::NoData;
    } catch (...) {
        CloudCall::LogFailure("the coupon can't be read: ");
    }
    co_return answer;
}

}  // namespace orvanthal
