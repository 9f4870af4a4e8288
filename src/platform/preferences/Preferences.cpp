#include "platform/preferences/Preferences.h"

#include <charconv>
#include <map>
#include <memory>
#include <set>

#include "platform/base/Log.h"
#include "platform/database/Database.h"
#include "platform/files/Files.h"

namespace engine {
namespace {

// Counts the refusals. The next write takes it along: without anything to write, a full device would seem to
// have room.
constexpr const char* refusals = "refused_writes";

struct Store {
    Store();

    Database database;
    std::map<std::string, std::string, std::less<>> values;
    std::set<std::string, std::less<>> unwritten;  // names; those without a value are to be deleted
};
std::unique_ptr<Store> opened;

Store::Store()
    : database(Files::DataFolder() / "preferences.db",
               "CREATE TABLE IF NOT EXISTS preferences (name TEXT PRIMARY KEY, "
               "value TEXT NOT NULL) WITHOUT ROWID") {
    Database::Statement all(database, "SELECT name, value FROM preferences");
    while (all.Next()) values.emplace(all.Text(0), all.Text(1));
}

Store& store() {
    if (!opened) opened = std::make_unique<Store>();
    return *opened;
}

void put(std::string_view name, std::string_view text) {
    store().values.insert_or_assign(std::string(name), text);
    store().unwritten.emplace(name);
}

void remove(std::string_view name) {
    const auto value = store().values.find(name);
    if (value == store().values.end()) return;
    store().unwritten.emplace(name);
    store().values.erase(value);
}

void writeOne(Database& database, const std::string& name) {
    const auto value = store().values.find(name);
    if (value == store().values.end()) {
        Database::Statement(database, "DELETE FROM preferences WHERE name = ?").Bind(name).Run();
    } else {
        Database::Statement(database, "INSERT OR REPLACE INTO preferences VALUES (?, ?)")
            .Bind(name)
            .Bind(value->second)
            .Run();
    }
}

// Brings all to disk, or nothing of it; gives back why it could not.
std::string write() {
    auto& unwritten = store().unwritten;
    if (unwritten.empty()) return "";
    Database& database = store().database;
    try {
        database.Transaction([&] {
            for (const std::string& name : unwritten) writeOne(database, name);
        });
    } catch (const std::exception& error) {
        put(refusals, std::to_string(Preferences::GetWhole(refusals) + 1));
        return error.what();
    }
    unwritten.clear();
    return "";
}

}  // namespace

bool Preferences::Has(std::string_view name) { return store().values.contains(name); }

std::optional<std::string> Preferences::Get(std::string_view name) {
    const auto value = store().values.find(name);
    return value == store().values.end() ? std::nullopt : std::optional(value->second);
}

std::string Preferences::GetText(std::string_view name, std::string_view otherwise) {
    return Get(name).value_or(std::string(otherwise));
}

int Preferences::GetWhole(std::string_view name, int otherwise) {
    const std::string text = GetText(name);
    int number = otherwise;
    std::from_chars(text.data(), text.data() + text.size(), number);
    return number;
}

void Preferences::Set(std::string_view name, std::string_view text) {
    put(name, text);
    Write();
}

void Preferences::Set(std::string_view name, int number) { Set(name, std::to_string(number)); }

void Preferences::Delete(std::string_view name) {
    remove(name);
    Write();
}

void Preferences::DeleteAll() {
    for (const auto& [name, value] : store().values) store().unwritten.insert(name);
    store().values.clear();
    Write();
}

bool Preferences::TrySet(std::string_view name, std::string_view text) {
    const std::optional<std::string> former = Get(name);
    const bool wasWritten = !store().unwritten.contains(name);
    put(name, text);
    const std::string refusal = write();
    if (refusal.empty()) return true;
    Log::Warning("the preference \"" + std::string(name) + "\" was not written: " + refusal);
    remove(name);
    if (former) put(name, *former);
    if (wasWritten) store().unwritten.erase(std::string(name));
    return false;
}

bool Preferences::Write() {
    const std::string refusal = write();
    if (!refusal.empty()) onRefusal(refusal);
    return refusal.empty();
}

void Preferences::Close() { opened.reset(); }

}  // namespace engine
