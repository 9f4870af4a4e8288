#include "platform/documents/EmbeddedDocuments.h"

#include <algorithm>
#include <limits>

#include "platform/base/Log.h"
#include "platform/hosted/Hosted.h"
#include "platform/json/Json.h"

namespace engine {
namespace {

using Kind = DocumentWrite::Kind;

Value seedValue(const Json& json);

Fields seedFields(const Json& json) {
    Fields fields;
    for (const auto& [name, item] : json.items()) fields.Set(name, seedValue(item));
    return fields;
}

Value seedValue(const Json& json) {
    if (json.is_boolean()) return json.get<bool>();
    if (json.is_number_integer()) return json.get<int64_t>();
    if (json.is_number()) return json.get<double>();
    if (json.is_string()) return json.get<std::string>();
    if (json.is_object()) return seedFields(json);
    if (!json.is_array()) return {};
    Value::List list;
    for (const Json& item : json) list.push_back(seedValue(item));
    return list;
}

Fields only(const FieldNames& names, const Fields& all) {
    Fields some;
    for (const std::string& name : names) {
        if (const Value* value = all.Find(name)) some.Set(name, *value);
    }
    return some;
}

// The rule for a question is that of any document of the collection.
DocumentPath anyOf(DocumentPath collection) {
    collection.emplace_back("*");
    return collection;
}

bool onlyTrims(const DocumentWrite& write) {
    const auto isDeleted = [](const auto& field) { return field.second == Value(Value::Deleted()); };
    return write.kind == Kind::Update && std::ranges::all_of(write.fields, isDeleted);
}

}  // namespace

EmbeddedDocuments::EmbeddedDocuments(const std::filesystem::path& data)
    : store(data / "documents.db"),
      copy(data / "documents_copy.db"),
      rules(Hosted::ServerFile("rules.json")) {
    if (store.TakeNewer(copy) > 0) Log::Warning("lost documents came back from their copy");
    ReadDuties();
    PlantSeeds();
}

void EmbeddedDocuments::ReadDuties() {
    const Json duties = Hosted::ServerFile("duties.json");
    for (const Json& entry : duties.at("topLists")) {
        topLists.push_back({PathPattern(entry.at("when")), PathPattern(entry.at("into")), entry.at("orderBy"),
                            entry.at("list"), entry.at("time"), entry.at("copy"), entry.at("length")});
    }
}

// Seeds are what the studio publishes. A document changes with its file, and only then: what was changed by
// hand since (maintenance switched on) stays.
void EmbeddedDocuments::PlantSeeds() {
    const std::filesystem::path folder = Hosted::Folder() / "server" / "seeds";
    if (!std::filesystem::is_directory(folder)) return;
    for (const auto& entry : std::filesystem::recursive_directory_iterator(folder)) {
        if (entry.path().extension() != ".json") continue;
        const std::filesystem::path collection = entry.path().parent_path().filename();
        const std::string name = entry.path().stem();
        const Json seed = Hosted::ServerFile("seeds" / collection / entry.path().filename());
        const DocumentPath markPath{"seeds", collection / name};
        const Fields mark{{"text", seed.dump()}};
        if (store.Read(markPath).fields == mark) continue;
        store.Transaction([&] {
            store.Apply({Kind::Set, {collection, name}, seedFields(seed)}, {});
            store.Apply({Kind::Set, markPath, mark}, {});
        });
    }
}

bool EmbeddedDocuments::IsAdmin(const std::string& uid) { return !uid.empty() && store.Has({"admins", uid}); }

void EmbeddedDocuments::Check(const DocumentCaller& caller, Right right, const DocumentPath& path,
                              const Fields& written, const DocumentRules::Stored& stored) {
    DocumentStore::CheckPath(path);
    if (caller.isStudio || rules.Allow(caller.uid, right, path, written, stored) || IsAdmin(caller.uid))
        return;
    throw DocumentError(DocumentError::Reason::Refused, "no right to do that in \"" + path.front() + "\"");
}

void EmbeddedDocuments::CheckWrite(const DocumentCaller& caller, const DocumentWrite& write) {
    if (onlyTrims(write) && rules.Allow(caller.uid, Right::Trim, write.path)) return;
    if (write.kind == Kind::Delete) return Check(caller, Right::Delete, write.path);
    const bool isNew = write.kind != Kind::Update && !store.Has(write.path);
    const auto stored = [&] { return write.kind == Kind::Set ? Fields() : store.Read(write.path).fields; };
    Check(caller, isNew ? Right::Create : Right::Change, write.path, write.fields, stored);
}

VersionedDocument EmbeddedDocuments::Get(const DocumentCaller& caller, const DocumentPath& path,
                                         const FieldNames& fields) {
    Check(caller, Right::Read, path);
    VersionedDocument found;
    store.Snapshot([&] { found = {store.Read(path), store.Version(path)}; });
    if (!fields.empty()) found.document.fields = only(fields, found.document.fields);
    return found;
}

std::vector<Document> EmbeddedDocuments::Find(const DocumentCaller& caller, const DocumentQuery& query) {
    Check(caller, Right::Find, anyOf(query.collection));
    return store.Find(query);
}

int EmbeddedDocuments::Count(const DocumentCaller& caller, const DocumentQuery& query) {
    Check(caller, Right::Count, anyOf(query.collection));
    return store.Count(query);
}

DocumentService::Changed EmbeddedDocuments::Commit(const DocumentCaller& caller,
                                                   const std::vector<DocumentVersion>& reads,
                                                   const std::vector<DocumentWrite>& writes, Timestamp now) {
    DocumentService::Changed changed;
    store.Transaction([&] {
        for (const DocumentVersion& read : reads) {
            if (store.Version(read.path) != read.version) return;
        }
        changed.emplace();
        for (const DocumentWrite& write : writes) {
            CheckWrite(caller, write);
            store.Apply(write, now);
            changed->push_back(write.path);
            for (const TopList& list : topLists) {
                if (list.watched.Matches(write.path)) changed->push_back(Rebuild(list, write.path, now));
            }
        }
    });
    return changed;
}

DocumentPath EmbeddedDocuments::Rebuild(const TopList& list, const DocumentPath& written, Timestamp now) {
    DocumentQuery best;
    best.collection = {written.begin(), written.end() - 1};
    best.field = list.orderField;
    // Players write the scores. Asking for numbers keeps a text, which would sort above them all, off the
    // list.
    best.test = DocumentQuery::Test::AtLeast;
    best.value = std::numeric_limits<int64_t>::min();
    best.isDescending = true;
    best.limit = list.length;
    Value::List entries;
    for (const Document& document : store.Find(best)) {
        Value::Map entry;
        for (const std::string& field : list.copiedFields) {
            if (const Value* value = document.fields.Find(field)) entry.Set(field, *value);
        }
        entries.push_back(std::move(entry));
    }
    const DocumentPath target = list.target.FilledFrom(written);
    store.Apply({Kind::Set, target, {{list.timeField, now}, {list.listField, entries}}}, now);
    return target;
}

}  // namespace engine
