// What the document service adds to SQLite's own work, and what it costs the frame. Runs on the build's disk:
// in memory alone the way to the service's thread and back would be all that is measured.

#include <sqlite3.h>

#include <algorithm>
#include <chrono>
#include <cstdio>
#include <filesystem>

#include "platform/auth/Auth.h"
#include "platform/documents/Documents.h"
#include "platform/files/Files.h"
#include "platform/hosted/Hosted.h"
#include "platform/loop/Loop.h"

using namespace engine;

namespace {

constexpr int rounds = 400;
std::string save(200'000, 's');

// Every save differs from the one before, as in the game: SQLite leaves out what stays the same.
const std::string& nextSave() {
    static uint32_t state = 1;
    for (char& letter : save) {
        state = state * 1664525 + 1013904223;
        letter = static_cast<char>('A' + (state >> 24) % 57);
    }
    return save;
}

using Time = std::chrono::steady_clock;
double since(Time::time_point start) { return std::chrono::duration<double>(Time::now() - start).count(); }

// The same questions without a service around them, in a table of their own. It stands in the service's file,
// so that the disk treats both alike.
class BareDatabase {
public:
    explicit BareDatabase(const std::filesystem::path& file) {
        sqlite3_open(file.c_str(), &database);
        Run("PRAGMA synchronous=FULL");
        Run("CREATE TABLE bare (document INTEGER, name TEXT, value, PRIMARY KEY (document, name)) WITHOUT "
            "ROWID");
        Run("INSERT INTO bare VALUES (1, 'GM', 0), (1, 'save', '')");
        sqlite3_prepare_v2(database, "SELECT value FROM bare WHERE document = ? AND name = ?", -1, &read,
                           nullptr);
        sqlite3_prepare_v2(database, "UPDATE bare SET value = ? WHERE document = ? AND name = ?", -1, &write,
                           nullptr);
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
    Fields fields;
    fields.Set("save", save);
    co_await Documents::Update(Path("gamedata", Auth::CurrentUser()->uid), std::move(fields));
}

Task<> prepare() {
    const Fields wallet{{"GM", 0}, {"DM", 0}, {"SD", 100}};
    const Fields data{{"save", ""}};
    co_await Auth::SignInAnonymously();
    co_await Documents::Set(Path("resource", Auth::CurrentUser()->uid), wallet);
    co_await Documents::Set(Path("gamedata", Auth::CurrentUser()->uid), data);
}

// What it takes when nothing else gets in the way: a busy machine makes most rounds wait.
double undisturbed(const std::vector<double>& times) { return *std::min_element(times.begin(), times.end()); }

// Both sides take turns, so that a busy disk slows them alike.
template <class Service, class Bare>
double ratio(Service service, Bare bare) {
    std::vector<double> ours;
    std::vector<double> theirs;
    for (int i = 0; i < rounds; ++i) {
        nextSave();
        auto start = Time::now();
        service();
        ours.push_back(since(start));
        start = Time::now();
        bare();
        theirs.push_back(since(start));
    }
    return undisturbed(ours) / undisturbed(theirs);
}

// How long the frame in which a save begins is kept by it, as a share of a frame at 60 a second.
double frameShare() {
    std::vector<double> times;
    for (int i = 0; i < rounds; ++i) {
        const auto start = Time::now();
        const Task<> saving = saveGame();
        times.push_back(since(start));
        finish(saving);
    }
    return undisturbed(times) * 60;
}

}  // namespace

int main() {
    const auto folder = std::filesystem::current_path() / "documents_bench_data";
    std::filesystem::remove_all(folder);
    Files::SetDataFolder(folder);
    finish(prepare());
    {
        BareDatabase bare(folder / "hosted/documents.db");
        std::printf("wallet_change/sqlite %.2f 1.5\n",
                    ratio([] { finish(changeWallet()); }, [&] { bare.ChangeWallet(); }));
        std::printf("save_200kB/sqlite %.2f 1.5\n", ratio([] { finish(saveGame()); }, [&] { bare.Save(); }));
    }
    std::printf("save_200kB_on_main_thread/frame %.3f 0.05\n", frameShare());
    std::filesystem::remove_all(folder);
}
