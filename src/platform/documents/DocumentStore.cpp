#include "platform/documents/DocumentStore.h"

#include <algorithm>
#include <cmath>

#include "platform/json/Json.h"

namespace engine {
namespace {

// "fields" has row ids because saves are large: SQLite would load whole rows just to compare their keys. Each
// write is on the disk when it is confirmed: wallets outlive an empty battery.
constexpr std::string_view tables = R"(
PRAGMA synchronous=FULL;
CREATE TABLE IF NOT EXISTS documents (
    id INTEGER PRIMARY KEY, collection TEXT NOT NULL, name TEXT NOT NULL, UNIQUE (collection, name));
CREATE TABLE IF NOT EXISTS fields (
    document INTEGER NOT NULL, name TEXT NOT NULL, position INTEGER NOT NULL, kind TEXT NOT NULL, value,
    UNIQUE (document, name));
CREATE TABLE IF NOT EXISTS versions (path TEXT PRIMARY KEY, number INTEGER NOT NULL) WITHOUT ROWID;
)";

[[noreturn]] void fail(const char* reason) { throw DocumentError(DocumentError::Reason::Failed, reason); }

// Neither SQLite nor JSON would give the others back.
double checked(double number) {
    if (!std::isfinite(number)) fail("a document holds finite numbers only");
    return number;
}

// Lists and maps are kept as one text, with marks for the kinds that JSON lacks.
Json toJson(const Value& value) {
    if (const auto* flag = value.As<bool>()) return *flag;
    if (const auto* whole = value.As<int64_t>()) return *whole;
    if (const auto* number = value.As<double>()) return {{"$number", checked(*number)}};
    if (const auto* text = value.As<std::string>()) return *text;
    if (const auto* time = value.As<Timestamp>()) return {{"$time", {time->seconds, time->nanoseconds}}};
    if (const auto* list = value.As<Value::List>()) {
        Json json = Json::array();
        for (const Value& item : *list) json.push_back(toJson(item));
        return json;
    }
    if (const auto* map = value.As<Value::Map>()) {
        Json inner = Json::object();
        for (const auto& [name, item] : *map) inner[name] = toJson(item);
        return {{"$map", std::move(inner)}};
    }
    if (value.As<Value::Null>()) return nullptr;
    fail("only a whole field can be deleted or take the server's time");
}

Value fromJson(const Json& json) {
    if (json.is_boolean()) return json.get<bool>();
    if (json.is_number()) return json.get<int64_t>();
    if (json.is_string()) return json.get<std::string>();
    if (json.is_array()) {
        Value::List list;
        for (const Json& item : json) list.push_back(fromJson(item));
        return list;
    }
    if (!json.is_object()) return {};
    if (const auto number = json.find("$number"); number != json.end()) return number->get<double>();
    if (const auto time = json.find("$time"); time != json.end()) return Timestamp{time->at(0), time->at(1)};
    Value::Map map;
    for (const auto& [name, item] : json.at("$map").items()) map.Set(name, fromJson(item));
    return map;
}

// The first steps of a path as one text that no other path can share, whatever letters its names hold.
std::string pathKey(const DocumentPath& path, size_t length) {
    const auto isPlain = [](char letter) { return letter >= ' ' && letter != '"' && letter != '\\'; };
    std::string key = "[";
    for (size_t i = 0; i < length; ++i) {
        if (i > 0) key += ',';
        key += std::ranges::all_of(path[i], isPlain) ? '"' + path[i] + '"' : Json(path[i]).dump();
    }
    return key + ']';
}

void bindValue(Database::Statement& statement, const Value& value) {
    if (const auto* text = value.As<std::string>()) {
        statement.Bind(*text);
    } else if (const auto* number = value.As<double>()) {
        statement.Bind(*number);
    } else if (const auto* whole = value.As<int64_t>()) {
        statement.Bind(*whole);
    } else {
        fail("only texts and numbers can be asked for");
    }
}

const char* comparison(DocumentQuery::Test test) {
    switch (test) {
        case DocumentQuery::Test::Any:
            return "";
        case DocumentQuery::Test::Equal:
            return " AND f.value = ?";
        case DocumentQuery::Test::Greater:
            return " AND f.value > ?";
        case DocumentQuery::Test::AtLeast:
            return " AND f.value >= ?";
    }
    return "";
}

// The documents that a question asks for; those without the field don't count.
std::string selection(const DocumentQuery& query) {
    std::string text =
        " FROM fields f JOIN documents d ON d.id = f.document"
        " WHERE f.name = ? AND d.collection = ? AND f.kind <> 'json'";
    text += comparison(query.test);
    // Numbers and texts are never compared with each other.
    if (query.test != DocumentQuery::Test::Any) {
        text += query.value.As<std::string>() ? " AND typeof(f.value) = 'text'"
                                              : " AND typeof(f.value) <> 'text'";
    }
    return text;
}

void bindSelection(Database::Statement& statement, const DocumentQuery& query) {
    statement.Bind(query.field).Bind(pathKey(query.collection, query.collection.size()));
    if (query.test != DocumentQuery::Test::Any) bindValue(statement, query.value);
}

}  // namespace

DocumentStore::DocumentStore(const std::filesystem::path& file) : database(file, tables) {}

void DocumentStore::CheckPath(const DocumentPath& path) {
    if (path.size() % 2 != 0 || path.empty()) fail("a document's path has an even number of steps");
    if (std::ranges::find(path, "") != path.end()) fail("a document's path has no empty steps");
}

int64_t DocumentStore::Id(const DocumentPath& path) {
    CheckPath(path);
    Database::Statement query(database, "SELECT id FROM documents WHERE collection = ? AND name = ?");
    query.Bind(pathKey(path, path.size() - 1)).Bind(path.back());
    return query.Next() ? query.Whole(0) : 0;
}

int64_t DocumentStore::Create(const DocumentPath& path) {
    Database::Statement(database, "INSERT INTO documents (collection, name) VALUES (?, ?)")
        .Bind(pathKey(path, path.size() - 1))
        .Bind(path.back())
        .Run();
    return Id(path);
}

int64_t DocumentStore::Version(const DocumentPath& path) {
    Database::Statement query(database, "SELECT number FROM versions WHERE path = ?");
    query.Bind(pathKey(path, path.size()));
    return query.Next() ? query.Whole(0) : 0;
}

int DocumentStore::TakeNewer(DocumentStore& other) {
    int taken = 0;
    Transaction([&] {
        Database::Statement theirs(other.database, "SELECT path, number FROM versions");
        while (theirs.Next()) {
            const auto path = ReadJson(theirs.Text(0)).get<DocumentPath>();
            const int64_t version = theirs.Whole(1);
            if (Version(path) >= version) continue;
            const Document document = other.Read(path);
            const auto kind = document.exists ? DocumentWrite::Kind::Set : DocumentWrite::Kind::Delete;
            Apply({kind, path, document.fields}, {});
            Database::Statement(database, "UPDATE versions SET number = ? WHERE path = ?")
                .Bind(version)
                .Bind(theirs.Text(0))
                .Run();
            ++taken;
        }
    });
    return taken;
}

Document DocumentStore::Read(const DocumentPath& path) {
    Document document;
    document.path = path;
    const int64_t id = Id(path);
    if (id == 0) return document;
    document.exists = true;
    document.fields = ReadFields(id);
    return document;
}

Fields DocumentStore::ReadFields(int64_t id) {
    Fields fields;
    Database::Statement query(database,
                              "SELECT name, kind, value FROM fields WHERE document = ? ORDER BY position");
    query.Bind(id);
    while (query.Next()) {
        const std::string_view kind = query.Text(1);
        Value value;
        if (kind == "text") value = std::string(query.Text(2));
        if (kind == "whole") value = query.Whole(2);
        if (kind == "number") value = query.Number(2);
        if (kind == "json") value = fromJson(ReadJson(query.Text(2)));
        fields.Set(query.Text(0), std::move(value));
    }
    return fields;
}

void DocumentStore::WriteField(int64_t id, const std::string& name, const Value& value, Timestamp now) {
    if (value.As<Value::Deleted>()) {
        Database::Statement(database, "DELETE FROM fields WHERE document = ? AND name = ?")
            .Bind(id)
            .Bind(name)
            .Run();
        return;
    }
    if (value.As<Value::ServerTime>()) return WriteField(id, name, now, now);
    const auto write = [&](const char* text) {
        Database::Statement statement(database, text);
        if (const auto* words = value.As<std::string>()) {
            statement.Bind("text").BindInPlace(*words);  // saves are large
        } else if (const auto* whole = value.As<int64_t>()) {
            statement.Bind("whole").Bind(*whole);
        } else if (const auto* number = value.As<double>()) {
            statement.Bind("number").Bind(checked(*number));
        } else {
            statement.Bind("json").Bind(toJson(value).dump());
        }
        statement.Bind(id).Bind(name).Run();
    };
    // A field that is there already keeps its position.
    write("UPDATE fields SET kind = ?, value = ? WHERE document = ? AND name = ?");
    if (database.Changes() > 0) return;
    write(
        "INSERT INTO fields (kind, value, document, name, position) VALUES (?1, ?2, ?3, ?4,"
        " (SELECT ifnull(max(position), 0) + 1 FROM fields WHERE document = ?3))");
}

void DocumentStore::Apply(const DocumentWrite& write, Timestamp now) {
    int64_t id = Id(write.path);
    Database::Statement(database,
                        "INSERT INTO versions VALUES (?, 1) ON CONFLICT DO UPDATE SET number = number + 1")
        .Bind(pathKey(write.path, write.path.size()))
        .Run();
    if (id == 0 && write.kind == DocumentWrite::Kind::Update) {
        throw DocumentError(DocumentError::Reason::Missing,
                            "there is no document \"" + write.path.back() + "\"");
    }
    if (write.kind == DocumentWrite::Kind::Set || write.kind == DocumentWrite::Kind::Delete) {
        Database::Statement(database, "DELETE FROM fields WHERE document = ?").Bind(id).Run();
    }
    if (write.kind == DocumentWrite::Kind::Delete) {
        Database::Statement(database, "DELETE FROM documents WHERE id = ?").Bind(id).Run();
        return;
    }
    if (id == 0) id = Create(write.path);
    for (const auto& [name, value] : write.fields) WriteField(id, name, value, now);
}

std::vector<Document> DocumentStore::Find(const DocumentQuery& query) {
    std::string text = "SELECT d.id, d.name" + selection(query) + " ORDER BY f.value";
    if (query.isDescending) text += " DESC";
    text += ", d.id LIMIT ?";  // of equals the oldest document comes first
    Database::Statement statement(database, text);
    bindSelection(statement, query);
    statement.Bind(int64_t{query.limit > 0 ? query.limit : -1});
    std::vector<Document> found;
    while (statement.Next()) {
        Document document;
        document.path = query.collection;
        document.path.emplace_back(statement.Text(1));
        document.exists = true;
        document.fields = ReadFields(statement.Whole(0));
        found.push_back(std::move(document));
    }
    return found;
}

int DocumentStore::Count(const DocumentQuery& query) {
    Database::Statement statement(database, "SELECT count(*)" + selection(query));
    bindSelection(statement, query);
    statement.Next();
    return static_cast<int>(statement.Whole(0));
}

}  // namespace engine
