#include "platform/documents/FirestoreClient.h"

#include <algorithm>

#include "platform/codec/UrlText.h"
#include "platform/device/Network.h"
#include "platform/documents/DocumentStore.h"
#include "platform/documents/FirestoreNames.h"
#include "platform/documents/FirestoreValues.h"
#include "platform/hosted/Patience.h"
#include "platform/http/Http.h"
#include "platform/json/Json.h"
#include "platform/tasks/Waits.h"

namespace engine {
namespace {

using Reason = DocumentError::Reason;

struct Reply {
    Json body;
    std::string trouble;     // the service's word for it, such as "ABORTED"; empty when all went well
    std::string text;        // what it says about it
    bool isInDoubt = false;  // an earlier try may have done its work although no good answer came
};

// What happens when a request arrives twice.
enum class Twice {
    Nothing,    // it only asks
    IsRefused,  // it changes what it has read
    IsHarmful   // it might undo what was written in between
};

constexpr const char* noAnswer = "NO_ANSWER";
constexpr const char* noLine = "NO_LINE";  // the request never left
constexpr const char* noCaller = "UNAUTHENTICATED";

std::string rootOf(const std::string& project) {
    return "projects/" + project + "/databases/(default)/documents";
}

bool isOneOf(const std::string& trouble, std::initializer_list<std::string_view> words) {
    return std::ranges::find(words, trouble) != words.end();
}

// Whether the request may have been carried out all the same.
bool isUncertain(const std::string& trouble) {
    return isOneOf(trouble, {noAnswer, "UNAVAILABLE", "INTERNAL", "DEADLINE_EXCEEDED", "UNKNOWN"});
}

// Whether to send the same request again in a moment.
bool isWorthATry(const std::string& trouble, Twice twice) {
    if (isUncertain(trouble)) return twice != Twice::IsHarmful;
    return isOneOf(trouble, {noLine, "ABORTED", "RESOURCE_EXHAUSTED"});
}

// What stands in the "error" of an answer. Some methods answer with a list, and an error may end it although
// all began well.
Json errorIn(const Json& body) {
    const Json& answer = body.is_array() && !body.empty() ? body.back() : body;
    return answer.is_object() ? answer.value("error", Json::object()) : Json::object();
}

// Whether this can have come from the service, and not from a network that wants its guests to log in: each
// question has a list for an answer, and each write a result.
bool isWhole(const Json& body, size_t writes) {
    if (writes == 0) return body.is_array() && !body.empty();
    const auto results = body.find("writeResults");
    return results != body.end() && results->size() == writes;
}

Reply toReply(const HttpResponse& response, size_t writes) {
    Reply reply;
    reply.body = Json::parse(response.body, nullptr, false);
    const Json error = errorIn(reply.body);
    if (response.IsSuccess() && error.empty() && isWhole(reply.body, writes)) return reply;
    const bool isAnswered = response.outcome == HttpResponse::Outcome::HttpError;
    reply.trouble = error.value("status", isAnswered ? "UNKNOWN" : response.isSent ? noAnswer : noLine);
    reply.text = error.value("message", response.IsSuccess() ? "no document service" : response.error);
    return reply;
}

HttpRequest begin(const std::string& address, const DocumentCaller& caller, const std::string& body,
                  Twice twice) {
    Http::Headers headers{{"Content-Type", "application/json"}};
    if (!caller.idToken.empty()) headers["Authorization"] = "Bearer " + caller.idToken;
    return twice == Twice::Nothing ? Http::Ask(address, body, headers) : Http::Post(address, body, headers);
}

// Has the player's token replaced, which may have ended early. False when that makes no difference.
Task<bool> renewToken(DocumentCaller& caller) {
    if (caller.idToken.empty()) co_return false;
    DocumentCaller player = co_await DocumentCaller::Player(caller.idToken);
    const bool isOther = player.uid == caller.uid && player.idToken != caller.idToken;
    if (isOther) caller = std::move(player);
    co_return isOther;
}

// Sends a request, and again when that may help and does no harm.
Task<Reply> send(std::string address, DocumentCaller caller, Json request, Twice twice) {
    if (Network::IsCut()) throw DocumentError(Reason::Offline, "no connection");
    const size_t writes = request.contains("writes") ? request["writes"].size() : 0;
    const std::string body = request.dump(-1, ' ', false, Json::error_handler_t::replace);
    bool isInDoubt = false, isTokenChecked = false;
    for (Patience patience;;) {
        const HttpResponse response = co_await begin(address, caller, body, twice);
        Reply reply = toReply(response, writes);
        reply.isInDoubt = isInDoubt;
        if (reply.trouble == noCaller && !std::exchange(isTokenChecked, true)) {
            const bool isNew = co_await renewToken(caller);
            if (isNew) continue;
        }
        if (!isWorthATry(reply.trouble, twice) || patience.HasEnded()) co_return reply;
        isInDoubt = isInDoubt || isUncertain(reply.trouble);
        co_await WaitRealSeconds(1);
    }
}

// A refusal says what to mend, in case that the project is to blame.
DocumentError errorOf(const Reply& reply) {
    if (isOneOf(reply.trouble, {noLine, noAnswer})) return {Reason::Offline, "no answer: " + reply.text};
    if (reply.trouble == "NOT_FOUND") {
        return {Reason::Refused, "create the Firebase project's document database: " + reply.text};
    }
    if (reply.trouble == noCaller)
        return {Reason::Refused, "the player's session counts no longer: " + reply.text};
    if (reply.text.find("on resource project") != std::string::npos) {
        return {Reason::Refused, "firebase_project in settings.json must be the project's ID: " + reply.text};
    }
    if (reply.trouble == "PERMISSION_DENIED") {
        return {Reason::Refused, "the documents' access rules (firestore.rules) refuse it: " + reply.text};
    }
    return {Reason::Failed, reply.text};
}

bool changesWhatItRead(const std::vector<DocumentVersion>& reads, const std::vector<DocumentWrite>& writes) {
    return std::ranges::any_of(writes, [&](const DocumentWrite& write) {
        return std::ranges::find(reads, write.path, &DocumentVersion::path) != reads.end();
    });
}

// The address of a method that looks into one collection.
std::string methodOf(const DocumentPath& collection, const char* method) {
    DocumentPath document = collection;
    document.emplace_back("*");
    DocumentStore::CheckPath(document);
    std::string place;
    for (size_t i = 0; i + 1 < collection.size(); ++i) {
        place += "/" + UrlText::Escaped(FirestoreNames::Joined({collection[i]}));
    }
    return place + method;
}

}  // namespace

FirestoreClient::FirestoreClient(const std::string& address, const std::string& project)
    : address(address + "/v1/" + rootOf(project)), requests(rootOf(project)) {}

// The answer to a question, which may be asked as often as one likes.
Task<Json> FirestoreClient::Ask(const DocumentCaller& caller, std::string method, Json question) const {
    Reply reply = co_await send(address + method, caller, std::move(question), Twice::Nothing);
    if (!reply.trouble.empty()) throw errorOf(reply);
    co_return std::move(reply.body);
}

Task<VersionedDocument> FirestoreClient::Get(DocumentCaller caller, DocumentPath path, FieldNames fields) {
    DocumentStore::CheckPath(path);
    const Json answer = co_await Ask(caller, ":batchGet", requests.Read(path, fields));
    VersionedDocument found;
    found.document.path = std::move(path);
    const Json& entry = answer.at(0);
    if (entry.contains("missing")) co_return found;
    const Json& document = entry.at("found");
    found.document.exists = true;
    found.document.fields = FirestoreValues::ToFields(document.value("fields", Json::object()));
    found.version = FirestoreRequests::VersionOf(document);
    co_return found;
}

Task<std::vector<Document>> FirestoreClient::Find(DocumentCaller caller, DocumentQuery query) {
    const Json answer =
        co_await Ask(caller, methodOf(query.collection, ":runQuery"), requests.Question(query));
    std::vector<Document> found;
    for (const Json& entry : answer) {
        const auto json = entry.find("document");
        if (json == entry.end()) continue;  // tells only when the service looked
        const std::string name = json->at("name");
        Document document{query.collection, true,
                          FirestoreValues::ToFields(json->value("fields", Json::object()))};
        document.path.push_back(FirestoreNames::NameOf(name.substr(name.rfind('/') + 1)));
        found.push_back(std::move(document));
    }
    co_return found;
}

Task<int> FirestoreClient::Count(DocumentCaller caller, DocumentQuery query) {
    const Json answer =
        co_await Ask(caller, methodOf(query.collection, ":runAggregationQuery"), requests.Count(query));
    const Json& count = answer.at(0).at("result").at("aggregateFields").at("count");
    const Value number = FirestoreValues::ToValue(count);
    if (!number.As<int64_t>()) throw DocumentError(Reason::Failed, "a count without a number");
    co_return static_cast<int>(*number.As<int64_t>());
}

Task<DocumentService::Changed> FirestoreClient::Commit(DocumentCaller caller,
                                                       std::vector<DocumentVersion> reads,
                                                       std::vector<DocumentWrite> writes) {
    if (writes.empty() && reads.size() < 2)
        co_return Changed{std::in_place};  // one document agrees with itself
    for (const DocumentWrite& write : writes) DocumentStore::CheckPath(write.path);
    const Twice twice = changesWhatItRead(reads, writes) ? Twice::IsRefused : Twice::IsHarmful;
    const Reply reply = co_await send(address + ":commit", caller, requests.Commit(reads, writes), twice);
    // Listeners look by themselves.
    if (reply.trouble.empty()) co_return Changed{std::in_place};
    const bool isOvertaken = isOneOf(reply.trouble, {"ABORTED", "ALREADY_EXISTS"}) ||
                             (reply.trouble == "FAILED_PRECONDITION" && !reads.empty());
    // Was it an earlier try of this very change that was faster? Then the change must not be made again.
    const bool isInDoubt = reply.isInDoubt && (isOvertaken || reply.trouble == noLine);
    if (isUncertain(reply.trouble) || isInDoubt) {
        throw DocumentError(Reason::Failed, "the answer was lost: " + reply.text);
    }
    if (isOvertaken) co_return Changed{};
    if (reply.trouble == "NOT_FOUND") throw DocumentError(Reason::Missing, reply.text);
    throw errorOf(reply);
}

}  // namespace engine
