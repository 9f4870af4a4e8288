#include "platform/functions/CloudFunctions.h"

#include "platform/auth/AccountServer.h"
#include "platform/documents/DocumentServer.h"
#include "platform/hosted/ServiceLine.h"
#include "platform/json/Json.h"

namespace engine {
namespace {

HttpResponse answer(int status, std::string body) {
    HttpResponse response;
    response.SetStatus(status);
    response.body = std::move(body);
    return response;
}

// The signed-in user that the request's token belongs to; empty when it has no valid one.
std::string callerOf(const Http::Headers& headers) {
    constexpr std::string_view start = "Bearer ";
    const auto found = headers.find("Authorization");
    if (found == headers.end() || !found->second.starts_with(start)) return "";
    return AccountServer::UidOf(found->second.substr(start.size()));
}

// {"uid"} → {"creationTime", "lastSignInTime"} of the account: one's own, or any for an admin.
Task<HttpResponse> getUserJoinDate(std::string caller, std::string body) {
    const Json request = Json::parse(body, nullptr, false);
    if (!request.is_object() || !request.contains("uid") || !request["uid"].is_string() ||
        request["uid"] == "") {
        co_return answer(400, R"({"error":"the body must be {\"uid\": text}"})");
    }
    const std::string uid = request["uid"];
    if (uid != caller) {
        const bool isAdmin = co_await DocumentServer::IsAdmin(caller);
        if (!isAdmin) co_return answer(403, R"({"error":"for admins only"})");
    }
    const auto dates = co_await AccountServer::DatesOf(uid);
    if (!dates) co_return answer(404, R"({"error":"no such account"})");
    const Json result{{"creationTime", dates->created}, {"lastSignInTime", dates->signedIn}};
    co_return answer(200, result.dump());
}

}  // namespace

Task<HttpResponse> CloudFunctions::Post(std::string name, std::string body, Http::Headers headers) {
    const auto line = co_await ServiceLine::Reach("functions");
    if (line == ServiceLine::Result::Offline) {
        HttpResponse response;
        response.error = "no connection";
        co_return response;
    }
    if (line == ServiceLine::Result::Failed) co_return answer(500, "");
    const std::string caller = callerOf(headers);
    if (caller.empty()) co_return answer(401, R"({"error":"sign in first"})");
    if (name != "getUserJoinDateHttp") co_return answer(404, "");
    try {
        co_return co_await getUserJoinDate(caller, body);
    } catch (const std::exception& error) {
        co_return answer(500, Json{{"error", error.what()}}.dump());
    }
}

}  // namespace engine
