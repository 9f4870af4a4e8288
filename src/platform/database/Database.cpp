#include "platform/database/Database.h"

#include <sqlite3.h>

#include <fstream>
#include <utility>

#include "platform/base/Log.h"
#include "platform/files/Files.h"

namespace engine {
namespace {

constexpr int64_t fileMark = 0x4f525641;  // "ORVA", in the header of each of our files

// Tells by the header, for SQLite may write into a file that it has only been asked to open.
bool isForeign(const std::filesystem::path& file) {
    if (!std::filesystem::exists(file)) return false;
    if (!std::filesystem::is_regular_file(file)) return true;
    std::ifstream in(file, std::ios::binary);
    std::string header(72, '\0');
    in.read(header.data(), std::ssize(header));
    if (in.gcount() == 0) return false;  // never written to; or not readable, which SQLite will report
    return !header.starts_with("SQLite format 3") || !header.ends_with("ORVA");
}

}  // namespace

Database::Database(const std::filesystem::path& file, std::string_view tables) : file(file), tables(tables) {
    std::filesystem::create_directories(file.parent_path());
    if (isForeign(file)) SetAside();
    try {
        Open();
    } catch (const DatabaseError& error) {
        if (!error.isDamaged) throw;
        SetAside();
        Open();
    }
}

Database::~Database() { Close(); }

void Database::Open() try {
    Check(sqlite3_open_v2(file.c_str(), &handle,
                          SQLITE_OPEN_READWRITE | SQLITE_OPEN_CREATE | SQLITE_OPEN_NOMUTEX, nullptr));
    sqlite3_busy_timeout(handle, 5000);
    if (Statement check(*this, "PRAGMA quick_check(1)"); !check.Next() || check.Text(0) != "ok") {
        throw DatabaseError(file.string() + " is damaged", true);
    }
    // Before there is a journal, so that the mark stands in the file itself.
    if (std::filesystem::is_empty(file)) Run("PRAGMA application_id=" + std::to_string(fileMark));
    Run("PRAGMA journal_mode=WAL");
    Run("PRAGMA synchronous=NORMAL");
    Check(sqlite3_exec(handle, tables.c_str(), nullptr, nullptr, nullptr));
} catch (...) {
    // The file stays as it was found.
    if (handle) sqlite3_db_config(handle, SQLITE_DBCONFIG_NO_CKPT_ON_CLOSE, 1, nullptr);
    Close();
    throw;
}

void Database::SetAside() const {
    const std::string place = Files::SetAside(file);
    // Its journal may hold the latest changes, and must never get into the new file.
    for (const char* journal : {"-wal", "-journal"}) {
        const std::string name = file.string() + journal;
        if (std::filesystem::exists(name)) std::filesystem::rename(name, place + journal);
    }
    Files::Delete(file.string() + "-shm");
}

// SQLite would go on writing into the deleted file, and everything would be lost at the end.
void Database::MakeAgainIfGone() {
    int isGone = 0;
    sqlite3_file_control(handle, "main", SQLITE_FCNTL_HAS_MOVED, &isGone);
    if (!isGone) return;
    Log::Warning(file.string() + " is gone: it is made again");
    std::filesystem::create_directories(file.parent_path());
    const std::filesystem::path copy = file.string() + ".new";
    Files::Delete(copy);
    Statement(*this, "VACUUM INTO ?").Bind(copy.string()).Run();
    for (const char* journal : {"-wal", "-shm"}) Files::Delete(file.string() + journal);
    std::filesystem::rename(copy, file);
    Database made(file, tables);
    // Or the end of the old one would delete the journal that has its name now.
    sqlite3_db_config(handle, SQLITE_DBCONFIG_NO_CKPT_ON_CLOSE, 1, nullptr);
    std::swap(handle, made.handle);
    std::swap(idle, made.idle);
}

void Database::Close() {
    for (const auto& [text, statement] : idle) sqlite3_finalize(statement);
    idle.clear();
    sqlite3_close(handle);
    handle = nullptr;
}

int Database::Changes() const { return sqlite3_changes(handle); }

void Database::TakeBack() noexcept {
    // SQLite may have ended the transaction by itself (full disk): then there is nothing to take back.
    if (!sqlite3_get_autocommit(handle)) sqlite3_exec(handle, "ROLLBACK", nullptr, nullptr, nullptr);
}

void Database::Check(int result) const {
    if (result == SQLITE_OK || result == SQLITE_DONE || result == SQLITE_ROW) return;
    const int kind = result & 0xff;
    throw DatabaseError(file.string() + ": " + (handle ? sqlite3_errmsg(handle) : sqlite3_errstr(result)),
                        kind == SQLITE_NOTADB || kind == SQLITE_CORRUPT);
}

sqlite3_stmt* Database::Prepare(std::string_view text) const {
    sqlite3_stmt* statement = nullptr;
    Check(sqlite3_prepare_v2(handle, text.data(), static_cast<int>(text.size()), &statement, nullptr));
    return statement;
}

sqlite3_stmt*& Database::Idle(std::string_view text) {
    const auto known = idle.find(text);
    return known != idle.end() ? known->second : idle[std::string(text)];
}

Database::Statement::Statement(Database& database, std::string_view text)
    : database(database), idle(database.Idle(text)) {
    statement = idle ? std::exchange(idle, nullptr) : database.Prepare(text);
}

Database::Statement::~Statement() {
    sqlite3_reset(statement);
    sqlite3_clear_bindings(statement);
    // The same text may be in use twice; one of them is enough to keep.
    sqlite3_finalize(std::exchange(idle, statement));
}

Database::Statement& Database::Statement::Bind(std::string_view text) {
    database.Check(
        sqlite3_bind_text64(statement, ++bound, text.data(), text.size(), SQLITE_TRANSIENT, SQLITE_UTF8));
    return *this;
}

Database::Statement& Database::Statement::BindInPlace(std::string_view text) {
    database.Check(
        sqlite3_bind_text64(statement, ++bound, text.data(), text.size(), SQLITE_STATIC, SQLITE_UTF8));
    return *this;
}

Database::Statement& Database::Statement::Bind(int64_t number) {
    database.Check(sqlite3_bind_int64(statement, ++bound, number));
    return *this;
}

Database::Statement& Database::Statement::Bind(double number) {
    database.Check(sqlite3_bind_double(statement, ++bound, number));
    return *this;
}

bool Database::Statement::Next() {
    const int result = sqlite3_step(statement);
    database.Check(result);
    return result == SQLITE_ROW;
}

void Database::Statement::Run() {
    while (Next()) {
    }
}

std::string_view Database::Statement::Text(int column) const {
    const auto* text = reinterpret_cast<const char*>(sqlite3_column_text(statement, column));
    return text ? std::string_view(text, static_cast<size_t>(sqlite3_column_bytes(statement, column))) : "";
}

int64_t Database::Statement::Whole(int column) const { return sqlite3_column_int64(statement, column); }

double Database::Statement::Number(int column) const { return sqlite3_column_double(statement, column); }

}  // namespace engine
