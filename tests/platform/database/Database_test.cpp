#include "platform/database/Database.h"

#include <gtest/gtest.h>
#include <sqlite3.h>

#include "TemporaryFolder.h"
#include "platform/files/Files.h"

using namespace engine;

namespace {

constexpr std::string_view tables = "CREATE TABLE IF NOT EXISTS notes (text TEXT)";

std::string readNote(Database& database) {
    Database::Statement query(database, "SELECT text FROM notes");
    return std::string(query.Next() ? query.Text(0) : "");
}

// A database that is in use elsewhere: its last change still stands in its journal.
void writeForeign(const std::filesystem::path& file) {
    const std::filesystem::path original = file.string() + ".original";
    sqlite3* database = nullptr;
    sqlite3_open(original.c_str(), &database);
    const char* text =
        "PRAGMA journal_mode=WAL; CREATE TABLE notes (text TEXT); INSERT INTO notes VALUES ('theirs')";
    ASSERT_EQ(sqlite3_exec(database, text, nullptr, nullptr, nullptr), SQLITE_OK);
    std::filesystem::copy_file(original, file);
    std::filesystem::copy_file(original.string() + "-wal", file.string() + "-wal");
    sqlite3_close(database);
}

}  // namespace

TEST(Database, AnotherProgramsFileIsSetAsideWhole) {
    const TemporaryFolder folder;
    const auto file = folder.path / "notes.db";
    writeForeign(file);
    Database database(file, tables);
    EXPECT_EQ(readNote(database), "");

    sqlite3* aside = nullptr;
    sqlite3_open((file.string() + ".damaged1").c_str(), &aside);
    int notes = 0;
    const auto count = [](void* sum, int, char**, char**) { return ++*static_cast<int*>(sum), 0; };
    EXPECT_EQ(sqlite3_exec(aside, "SELECT * FROM notes", count, &notes, nullptr), SQLITE_OK);
    EXPECT_EQ(notes, 1);
    sqlite3_close(aside);
}

TEST(Database, ATornFileIsSetAsideAndOwnFilesStay) {
    const TemporaryFolder folder;
    const auto file = folder.path / "notes.db";
    {
        Database(file, tables).Run("INSERT INTO notes VALUES ('ours')");
    }
    {
        Database again(file, tables);
        EXPECT_EQ(readNote(again), "ours");
    }
    std::filesystem::resize_file(file, 5000);
    Database database(file, tables);
    EXPECT_EQ(readNote(database), "");
    EXPECT_TRUE(std::filesystem::exists(file.string() + ".damaged1"));
}

TEST(Database, AWrongFileStaysAsItWasAlsoBesideOurJournal) {
    for (const std::string& content : {std::string("x"), std::string(20000, 'x')}) {
        const TemporaryFolder folder;
        const auto file = folder.path / "notes.db";
        Database killed(folder.path / "killed.db", tables);
        killed.Run("INSERT INTO notes VALUES ('ours')");
        std::filesystem::copy_file(folder.path / "killed.db-wal", file.string() + "-wal");
        Files::Write(file, content);
        Database database(file, tables);
        EXPECT_EQ(readNote(database), "");
        EXPECT_TRUE(Files::Read(file.string() + ".damaged1") == content) << content.size();
    }
}

TEST(Database, AFolderInItsPlaceIsSetAside) {
    const TemporaryFolder folder;
    Files::Write(folder.path / "notes.db/picture", "kept");
    const Database database(folder.path / "notes.db", tables);
    EXPECT_EQ(Files::Read(folder.path / "notes.db.damaged1/picture"), "kept");
}
