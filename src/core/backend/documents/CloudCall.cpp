#include "backend/documents/CloudCall.h"

#include "app/config/config_system.h"
#include "platform/auth/Auth.h"
#include "platform/base/Errors.h"
#include "platform/base/Log.h"
#include "platform/tasks/Waits.h"
#include "player/store/userData.h"

namespace orvanthal {

std::string CloudCall::Collection(const std::string& liveName) {
    return Collection(liveName, config_system::isLive() ? "live" : "test");
}

std::string CloudCall::Collection(const std::string& liveName, std::string_view serverType) {
    return serverType == "test" ? liveName + "_test" : liveName;
}

std::optional<engine::DocumentPath> CloudCall::Begin(const std::string& collection) {
    const auto& user = engine::Auth::CurrentUser();
    if (!user) return {};
    Count();
    return engine::Path(collection, user->uid);
}

void CloudCall::Count() { userData::Set_count_call_firestore(userData::count_call_firestore() + 1); }

engine::Task<bool> CloudCall::Insist(const Step& step) {
    bool isDone = co_await step();
    for (int left = 2; !isDone && left > 0; --left) {
        co_await engine::WaitRealSeconds(1);
        isDone = co_await step();
    }
    co_return isDone;
}

engine::Task<bool> CloudCall::Insist(std::string failure, Call call) {
    const Step step = [&]() -> engine::Task<bool> {
        try {
            co_await call();
            co_return true;
        } catch (...) {
            LogFailure(failure);
            co_return false;
        }
    };
    co_return co_await Insist(step);
}

std::string CloudCall::Text(const engine::Value& value) {
    if (const auto* text = value.As<std::string>()) return *text;
    if (const auto* whole = value.As<int64_t>()) return std::to_string(*whole);
    if (const auto* fraction = value.As<double>()) return std::to_string(*fraction);
    if (const auto* flag = value.As<bool>()) return *flag ? "true" : "false";
    return "";
}

std::string CloudCall::LogFailure(std::string_view words) {
    std::string reason = engine::Errors::Text(std::current_exception());
    engine::Log::Error("||||||||||||||||||" + std::string(words) + reason);
    return reason;
}

}  // namespace orvanthal
