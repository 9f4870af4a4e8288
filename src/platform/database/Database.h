#pragma once

#include <cstdint>
#include <filesystem>
#include <map>
#include <memory>
#include <stdexcept>
#include <string>
#include <string_view>

struct sqlite3;
struct sqlite3_stmt;

namespace engine {

// A database that refused: the file is no database, the disk is full, a statement is wrong.
struct DatabaseError : std::runtime_error {
    DatabaseError(const std::string& text, bool isDamaged) : std::runtime_error(text), isDamaged(isDamaged) {}
    bool isDamaged;  // the file itself can't be used
};

// A small file database (SQLite), kept so that a process killed at any moment loses no finished write and
// leaves no half one. A file that somebody deletes meanwhile is made again, with all that it held, before the
// next transaction. Use one object from one thread at a time.
class Database {
public:
    // Opens or makes the file and checks that it can be read. A damaged one, or one of another program, is
    // set aside and reported, and a new one takes its place.
    explicit Database(const std::filesystem::path& file, std::string_view tables);
    ~Database();
    Database(const Database&) = delete;

    // A statement with its values. Names and values from outside are always bound, never part of the text.
    class Statement {
    public:
        Statement(Database& database, std::string_view text);
        ~Statement();
        Statement(const Statement&) = delete;

        Statement& Bind(std::string_view text);
        // Without a copy: the text has to stay as it is until the statement has run.
        Statement& BindInPlace(std::string_view text);
        Statement& Bind(int64_t number);
        Statement& Bind(double number);

        bool Next();                              // false after the last row
        void Run();                               // for statements without rows
        std::string_view Text(int column) const;  // only until the next row
        int64_t Whole(int column) const;
        double Number(int column) const;

    private:
        Database& database;
        sqlite3_stmt*& idle;  // where it waits for the next use
        sqlite3_stmt* statement;
        int bound = 0;
    };

    int Changes() const;  // rows that the last statement changed

    void Run(std::string_view text) { Statement(*this, text).Run(); }

    // Everything in one transaction; an exception on the way takes it all back.
    template <class Step>
    void Transaction(Step step) {
        Enclose("BEGIN IMMEDIATE", step);
    }
    // For steps that only read: all see the same moment, whatever other processes write meanwhile.
    template <class Step>
    void Snapshot(Step step) {
        Enclose("BEGIN", step);
    }

private:
    void Open();
    void Close();
    void MakeAgainIfGone();
    void SetAside() const;
    template <class Step>
    void Enclose(std::string_view begin, Step& step) {
        MakeAgainIfGone();
        Run(begin);
        try {
            step();
            Run("COMMIT");
        } catch (...) {
            TakeBack();
            throw;
        }
    }
    void TakeBack() noexcept;
    void Check(int result) const;
    sqlite3_stmt* Prepare(std::string_view text) const;
    sqlite3_stmt*& Idle(std::string_view text);

    std::filesystem::path file;
    std::string tables;
    sqlite3* handle = nullptr;
    // By their text, prepared before and ready for the next use; without one while it is in use.
    std::map<std::string, sqlite3_stmt*, std::less<>> idle;
};

}  // namespace engine
