#include "platform/documents/FirestoreRequests.h"

#include <limits>
#include <map>

#include "platform/documents/FirestoreNames.h"
#include "platform/documents/FirestoreValues.h"
#include "platform/json/Json.h"

namespace engine {
namespace {

using Kind = DocumentWrite::Kind;
using Test = DocumentQuery::Test;

constexpr int64_t nanosecondsPerSecond = 1'000'000'000;

// What must hold for a document that was read.
Json unchangedSince(int64_t version) {
    if (version == 0) return {{"exists", false}};
    const Timestamp time{version / nanosecondsPerSecond,
                         static_cast<int32_t>(version % nanosecondsPerSecond)};
    return {{"updateTime", FirestoreValues::ToText(time)}};
}

Json filter(const DocumentQuery& query, const char* test, const Value& value) {
    const Json field{{"fieldPath", FirestoreNames::Field(query.field)}};
    return {{"fieldFilter", {{"field", field}, {"op", test}, {"value", FirestoreValues::ToJson(value)}}}};
}

Json condition(const DocumentQuery& query) {
    if (query.test == Test::Equal) return filter(query, "EQUAL", query.value);
    if (query.test == Test::Greater) return filter(query, "GREATER_THAN", query.value);
    if (query.test == Test::AtLeast) return filter(query, "GREATER_THAN_OR_EQUAL", query.value);
    // Any number and any text, but no field of another kind.
    const Json anyNumber = filter(query, "GREATER_THAN_OR_EQUAL", std::numeric_limits<double>::lowest());
    const Json anyText = filter(query, "GREATER_THAN_OR_EQUAL", "");
    return {{"compositeFilter", {{"op", "OR"}, {"filters", Json::array({anyNumber, anyText})}}}};
}

Json selected(const DocumentQuery& query) {
    const Json collection{{"collectionId", FirestoreNames::Joined({query.collection.back()})}};
    return {{"from", Json::array({collection})}, {"where", condition(query)}};
}

}  // namespace

std::string FirestoreRequests::Name(const DocumentPath& path) const {
    return root + "/" + FirestoreNames::Joined(path);
}

int64_t FirestoreRequests::VersionOf(const Json& document) {
    const Timestamp time = FirestoreValues::ToTime(document.at("updateTime"));
    return time.seconds * nanosecondsPerSecond + time.nanoseconds;
}

Json FirestoreRequests::Read(const DocumentPath& path, const FieldNames& fields) const {
    Json question{{"documents", Json::array({Name(path)})}};
    for (const std::string& name : fields) {
        question["mask"]["fieldPaths"].push_back(FirestoreNames::Field(name));
    }
    return question;
}

Json FirestoreRequests::Question(const DocumentQuery& query) const {
    Json question = selected(query);
    if (query.test != Test::Equal) {
        const Json field{{"fieldPath", FirestoreNames::Field(query.field)}};
        const Json order{{"field", field}, {"direction", query.isDescending ? "DESCENDING" : "ASCENDING"}};
        question["orderBy"] = Json::array({order});
    }
    if (query.limit > 0) question["limit"] = query.limit;
    return {{"structuredQuery", std::move(question)}};
}

Json FirestoreRequests::Count(const DocumentQuery& query) const {
    const Json count{{"alias", "count"}, {"count", Json::object()}};
    return {{"structuredAggregationQuery",
             {{"structuredQuery", selected(query)}, {"aggregations", Json::array({count})}}}};
}

Json FirestoreRequests::Write(const DocumentWrite& write) const {
    if (write.kind == Kind::Delete) return {{"delete", Name(write.path)}};
    Json named = Json::array(), times = Json::array(), fields = Json::object();
    for (const auto& [name, value] : write.fields) {
        const std::string field = FirestoreNames::Field(name);
        if (value.As<Value::ServerTime>()) {
            times.push_back({{"fieldPath", field}, {"setToServerValue", "REQUEST_TIME"}});
            continue;
        }
        named.push_back(field);  // one that is named and has no value is taken away
        if (!value.As<Value::Deleted>()) fields[name] = FirestoreValues::ToJson(value);
    }
    Json json{{"update", {{"name", Name(write.path)}, {"fields", std::move(fields)}}},
              {"updateTransforms", std::move(times)}};
    if (write.kind != Kind::Set) json["updateMask"] = {{"fieldPaths", std::move(named)}};
    if (write.kind == Kind::Update) json["currentDocument"] = {{"exists", true}};
    return json;
}

Json FirestoreRequests::Commit(const std::vector<DocumentVersion>& reads,
                               const std::vector<DocumentWrite>& writes) const {
    std::map<DocumentPath, int64_t> unchecked;
    for (const DocumentVersion& read : reads) unchecked.emplace(read.path, read.version);
    Json all = Json::array();
    for (const DocumentWrite& write : writes) {
        all.push_back(Write(write));
        // The first write to a document checks it; the others find it changed by the first.
        const auto read = unchecked.find(write.path);
        if (read == unchecked.end()) continue;
        if (write.kind == Kind::Update && read->second == 0) {
            throw DocumentError(DocumentError::Reason::Missing, "there is no document to update");
        }
        all.back()["currentDocument"] = unchangedSince(read->second);
        unchecked.erase(read);
    }
    for (const auto& [path, version] : unchecked) {
        all.push_back({{"verify", Name(path)}, {"currentDocument", unchangedSince(version)}});
    }
    return {{"writes", std::move(all)}};
}

}  // namespace engine
