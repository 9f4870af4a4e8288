// What the document service adds to SQLite's own work, and what it costs the frame.

#include <sqlite3.h>

#include <chrono>
#include <cstdio>
#include <cstdlib>
#include <filesystem>

#include "platform/auth/Auth.h"
#include "platform/documents/Documents.h"
#include "platform/files/Files.h"
#include "platform/hosted/Hosted.h"
#include "platform/loop/Loop.h"

using namespace engine;

namespace {

constexpr int rounds = 200;
const std::string save(200'000, 's');

using Time = std::chrono::steady_clock;
double since(Time::time_point start) { return std::chrono::duration<double>(Time::now() - start).count(); }

// The same tables and the same questions, without a service around them.
class BareDatabase {
public:
    explicit BareDatabase(const std::filesystem::path& file) {
        sqlite3_open(file.c_str(), &database);
        Run("PRAGMA journal_mode=WAL");
        Run("PRAGMA synchronous=FULL");
        Run("CREATE TABLE fields (document INTEGER, name TEXT, value, PRIMARY KEY (document, name)) WITHOUT "
            "ROWID");
        Run("INSERT INTO fields VALUES (1, 'GM', 0), (1, 'save', '')");
        sqlite3_prepare_v2(database, "SELECT value FROM fields WHERE document = ? AND name = ?", -1, &read,
                           nullptr);
        sqlite3_prepare_v2(database, "UPDATE fields SET value = ? WHERE document = ? AND name = ?", -1,
                           &write, nullptr);
    }
    ~BareDatabase() {
        sqlite3_finalize(read);
        sqlite3_finalize(write);
        sqlite3_close(database);
    }

    void ChangeWallet() {
        Run("BEGIN IMMEDIATE");
        Bind(read, 1, "GM");
        sqlite3_step(read);
        const int64_t gems = sqlite3_column_int64(read, 0);
        sqlite3_reset(read);
        sqlite3_bind_int64(write, 1, gems + 1);
        Write("GM");
    }
    void Save() {
        Run("BEGIN IMMEDIATE");
        sqlite3_bind_text(write, 1, save.c_str(), static_cast<int>(save.size()), SQLITE_STATIC);
        Write("save");
    }

private:
    static void Bind(sqlite3_stmt* statement, int first, const char* name) {
        sqlite3_bind_int(statement, first, 1);
        sqlite3_bind_text(statement, first + 1, name, -1, SQLITE_STATIC);
    }
    void Write(const char* name) {
        Bind(write, 2, name);
        sqlite3_step(write);
        sqlite3_reset(write);
        Run("COMMIT");
    }
    void Run(const char* text) { sqlite3_exec(database, text, nullptr, nullptr, nullptr); }

    sqlite3* database = nullptr;
    sqlite3_stmt* read = nullptr;
    sqlite3_stmt* write = nullptr;
};

void finish(const Task<>& task) {
    while (!task.IsDone()) Loop::Step(1);
}

Task<> changeWallet() {
    const std::string uid = Auth::CurrentUser()->uid;
    const Documents::Body body = [&](DocumentTransaction& transaction) -> Task<> {
        const Document wallet = co_await transaction.Get(Path("resource", uid));
        transaction.Update({"resource", uid}, {{"GM", *wallet.fields.At("GM").As<int64_t>() + 1}});
    };
    co_await Documents::Transact(body);
}

Task<> saveGame() {
    const Fields fields{{"save", save}};
    co_await Documents::Update(Path("gamedata", Auth::CurrentUser()->uid), fields);
}

Task<> prepare() {
    const Fields wallet{{"GM", 0}, {"DM", 0}, {"SD", 100}};
    const Fields data{{"save", ""}};
    co_await Auth::SignInAnonymously();
    co_await Documents::Set(Path("resource", Auth::CurrentUser()->uid), wallet);
    co_await Documents::Set(Path("gamedata", Auth::CurrentUser()->uid), data);
}

// Both sides take turns, so that a busy disk slows them alike.
template <class Service, class Bare>
double ratio(Service service, Bare bare) {
    double ours = 0;
    double theirs = 0;
    for (int i = 0; i < rounds; ++i) {
        auto start = Time::now();
        service();
        ours += since(start);
        start = Time::now();
        bare();
        theirs += since(start);
    }
    return ours / theirs;
}

// The longest time that beginning a save keeps the frame, as a share of a frame at 60 a second.
double frameShare() {
    double longest = 0;
    for (int i = 0; i < rounds; ++i) {
        const auto start = Time::now();
        const Task<> saving = saveGame();
        longest = std::max(longest, since(start));
        finish(saving);
    }
    return longest * 60;
}

}  // namespace

int main() {
    const auto folder = std::filesystem::temp_directory_path() / ("documents_bench" + std::to_string(rand()));
    std::filesystem::remove_all(folder);
    Files::SetDataFolder(folder);
    finish(prepare());
    {
        BareDatabase bare(folder / "bare.db");
        std::printf("wallet_change/sqlite %.2f 1.5\n",
                    ratio([] { finish(changeWallet()); }, [&] { bare.ChangeWallet(); }));
        std::printf("save_200kB/sqlite %.2f 1.5\n", ratio([] { finish(saveGame()); }, [&] { bare.Save(); }));
    }
    std::printf("save_200kB_on_main_thread/frame %.3f 0.25\n", frameShare());
    std::filesystem::remove_all(folder);
}
