#include "platform/documents/EmbeddedDocuments.h"

#include <charconv>
#include <sstream>

#include "platform/files/Files.h"
#include "platform/json/Json.h"

namespace engine {
namespace {

std::string readServerFile(const std::filesystem::path& file) {
    const auto text = Files::Read(file);
    if (!text) throw std::runtime_error("the document service lacks its file " + file.string());
    return *text;
}

std::vector<std::string> splitPath(const std::string& text) {
    std::vector<std::string> steps;
    std::istringstream in(text);
    for (std::string step; std::getline(in, step, '/');) steps.push_back(step);
    return steps;
}

bool isWatched(const std::vector<std::string>& pattern, const DocumentPath& path) {
    if (pattern.size() != path.size()) return false;
    for (size_t i = 0; i < path.size(); ++i) {
        if (pattern[i] != "*" && pattern[i] != path[i]) return false;
    }
    return true;
}

// "{1}" is the name at step 1 of the written path; anything else stands for itself.
std::string fillStep(const std::string& step, const DocumentPath& written) {
    size_t index = 0;
    const bool isPlace =
        step.size() > 2 && step.front() == '{' && step.back() == '}' &&
        std::from_chars(step.data() + 1, step.data() + step.size() - 1, index).ec == std::errc();
    return isPlace ? written.at(index) : step;
}

Value seedValue(const Json& json) {
    if (json.is_boolean()) return json.get<bool>();
    if (json.is_number_integer()) return json.get<int64_t>();
    if (json.is_number()) return json.get<double>();
    if (json.is_string()) return json.get<std::string>();
    if (json.is_array()) {
        Value::List list;
        for (const Json& item : json) list.push_back(seedValue(item));
        return list;
    }
    return {};
}

[[noreturn]] void refuse(const DocumentPath& path) {
    throw DocumentError(DocumentError::Reason::Refused, "no right to use \"" + path.front() + "\"");
}

// The rule for a question is that of any document of the collection.
DocumentPath anyOf(DocumentPath collection) {
    collection.emplace_back("*");
    return collection;
}

}  // namespace

EmbeddedDocuments::EmbeddedDocuments(const std::filesystem::path& data, const std::filesystem::path& server)
    : store(data / "documents.db"),
      rules(std::make_unique<DocumentRules>(readServerFile(server / "rules.json"))) {
    ReadDuties(server / "duties.json");
    PlantSeeds(server / "seeds");
}

void EmbeddedDocuments::ReadDuties(const std::filesystem::path& file) {
    const Json duties = Json::parse(readServerFile(file));
    for (const Json& entry : duties.at("topLists")) {
        topLists.push_back({splitPath(entry.at("when")), splitPath(entry.at("into")), entry.at("orderBy"),
                            entry.at("list"), entry.at("time"), entry.at("copy"), entry.at("length")});
    }
}

// Seeds are what the studio publishes. A document changes with its file, and only then: what was changed by
// hand since (maintenance switched on) stays.
void EmbeddedDocuments::PlantSeeds(const std::filesystem::path& folder) {
    if (!std::filesystem::is_directory(folder)) return;
    for (const auto& entry : std::filesystem::recursive_directory_iterator(folder)) {
        if (entry.path().extension() != ".json") continue;
        const std::string text = readServerFile(entry.path());
        const std::string name = entry.path().stem().string();
        const std::string collection = entry.path().parent_path().filename().string();
        const DocumentPath mark{"seeds", collection + "/" + name};
        const Document planted = store.Read(mark);
        const Value* plantedText = planted.fields.Find("text");
        if (plantedText && *plantedText == Value(text)) continue;
        Fields fields;
        const Json seed = Json::parse(text);
        for (const auto& [field, value] : seed.items()) fields.Set(field, seedValue(value));
        store.Transaction([&] {
            store.Apply({DocumentWrite::Kind::Set, {collection, name}, fields}, {});
            store.Apply({DocumentWrite::Kind::Set, mark, {{"text", text}}}, {});
        });
    }
}

bool EmbeddedDocuments::IsAdmin(const DocumentCaller& caller) {
    return !caller.uid.empty() && store.Read({"admins", caller.uid}).exists;
}

void EmbeddedDocuments::CheckRead(const DocumentCaller& caller, const DocumentPath& path) {
    if (!rules->MayRead(caller, path) && !IsAdmin(caller)) refuse(path);
}

EmbeddedDocuments::Versioned EmbeddedDocuments::Get(const DocumentCaller& caller, const DocumentPath& path) {
    CheckRead(caller, path);
    return {store.Read(path), store.Version(path)};
}

std::vector<Document> EmbeddedDocuments::Find(const DocumentCaller& caller, const DocumentQuery& query) {
    CheckRead(caller, anyOf(query.collection));
    return store.Find(query);
}

int EmbeddedDocuments::Count(const DocumentCaller& caller, const DocumentQuery& query) {
    CheckRead(caller, anyOf(query.collection));
    return store.Count(query);
}

bool EmbeddedDocuments::Commit(const DocumentCaller& caller, const std::vector<Read>& reads,
                               const std::vector<DocumentWrite>& writes, Timestamp now,
                               std::vector<DocumentPath>& changed) {
    for (const DocumentWrite& write : writes) {
        if (!rules->MayWrite(caller, write.path) && !IsAdmin(caller)) refuse(write.path);
    }
    bool isCurrent = true;
    store.Transaction([&] {
        for (const Read& read : reads) {
            if (store.Version(read.path) != read.version) isCurrent = false;
        }
        if (!isCurrent) return;
        for (const DocumentWrite& write : writes) {
            store.Apply(write, now);
            changed.push_back(write.path);
            RebuildTopLists(write.path, now, changed);
        }
    });
    return isCurrent;
}

void EmbeddedDocuments::RebuildTopLists(const DocumentPath& written, Timestamp now,
                                        std::vector<DocumentPath>& changed) {
    for (const TopList& list : topLists) {
        if (isWatched(list.watched, written)) Rebuild(list, written, now, changed);
    }
}

void EmbeddedDocuments::Rebuild(const TopList& list, const DocumentPath& written, Timestamp now,
                                std::vector<DocumentPath>& changed) {
    DocumentQuery best;
    best.collection = {written.begin(), written.end() - 1};
    best.field = list.orderField;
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
    DocumentPath target;
    for (const std::string& step : list.target) target.push_back(fillStep(step, written));
    store.Apply({DocumentWrite::Kind::Set, target, {{list.timeField, now}, {list.listField, entries}}}, now);
    changed.push_back(target);
}

}  // namespace engine
