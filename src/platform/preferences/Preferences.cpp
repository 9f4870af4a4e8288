#include "platform/preferences/Preferences.h"

#include <charconv>
#include <memory>

#include "platform/database/Database.h"
#include "platform/files/Files.h"

namespace engine {
namespace {

std::unique_ptr<Database> store;

Database& database() {
    if (!store) {
        store = std::make_unique<Database>(Files::DataFolder() / "preferences.db",
                                           "CREATE TABLE IF NOT EXISTS preferences (name TEXT PRIMARY KEY, "
                                           "value TEXT NOT NULL) WITHOUT ROWID");
    }
    return *store;
}

}  // namespace

bool Preferences::Has(std::string_view name) { return Get(name).has_value(); }

std::optional<std::string> Preferences::Get(std::string_view name) {
    Database::Statement query(database(), "SELECT value FROM preferences WHERE name = ?");
    if (!query.Bind(name).Next()) return {};
    return std::string(query.Text(0));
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
    Database::Statement(database(), "INSERT OR REPLACE INTO preferences VALUES (?, ?)")
        .Bind(name)
        .Bind(text)
        .Run();
}

void Preferences::Set(std::string_view name, int number) { Set(name, std::to_string(number)); }

void Preferences::Delete(std::string_view name) {
    Database::Statement(database(), "DELETE FROM preferences WHERE name = ?").Bind(name).Run();
}

void Preferences::DeleteAll() { database().Run("DELETE FROM preferences"); }

void Preferences::Close() { store.reset(); }

}  // namespace engine
