// What the document service adds to SQLite's own work, and what it costs the frame. Runs on the build's disk:
// in memory alone the way to the service's thread and back would be all that is measured.

#include <sched.h>
#include <sqlite3.h>

#include <cstdio>
#include <filesystem>
#include <map>
#include <thread>

#include "bench/Measure.h"
#include "platform/auth/Auth.h"
#include "platform/documents/DocumentServer.h"
#include "platform/documents/Documents.h"
#include "platform/files/Files.h"
#include "platform/tasks/MainThread.h"

using namespace bench;
using namespace engine;

namespace {

constexpr int rounds = 400;
constexpr int walletFields = 62;  // as many as the game has resources
std::string save(200'000, 's');

// Every save differs from the one before, as in the game: SQLite leaves out what stays the same.
void changeSave() {
    static uint32_t state = 1;
    for (char& letter : save) {
        state = state * 1664525 + 1013904223;
        letter = static_cast<char>('A' + (state >> 24) % 57);
    }
}

// A game keeps the processor awake. On an idle machine the cores sleep so deeply that waking the service's
// thread would take longer than its work: these threads give way to any other, but let no core sleep.
class AwakeCores {
public:
    AwakeCores() {
        for (unsigned i = 0; i < std::thread::hardware_concurrency(); ++i) threads.emplace_back(Idle);
    }

private:
    static void Idle(const std::stop_token& end) {
        const sched_param priority{};
        if (sched_setscheduler(0, SCHED_IDLE, &priority) != 0) return;
        while (!end.stop_requested()) {
        }
    }
    std::vector<std::jthread> threads;
};

// The service's statements without a service around them, on the documents of another player in its own file.
class BareDatabase {
public:
    explicit BareDatabase(const std::filesystem::path& file) {
        sqlite3_open(file.c_str(), &database);
        Run("PRAGMA synchronous=FULL");
    }
    ~BareDatabase() {
        for (const auto& [text, statement] : prepared) sqlite3_finalize(statement);
        sqlite3_close(database);
    }

    // Reads a document and changes one of its fields.
    void Transact(const std::string& collection, const std::string& field, const std::string& value) {
        const std::string key = "[\"" + collection + "\"]";
        const std::string path = "[\"" + collection + "\",\"bare\"]";
        const char* findVersion = "SELECT number FROM versions WHERE path = ?";
        const char* findId = "SELECT id FROM documents WHERE collection = ? AND name = 'bare'";
        Run(findVersion, {path});
        Run("SELECT name, kind, value FROM fields WHERE document = ? ORDER BY position",
            {Run(findId, {key})});
        Run("BEGIN IMMEDIATE");
        Run(findVersion, {path});
        const std::string id = Run(findId, {key});
        Run("INSERT INTO versions VALUES (?, 1) ON CONFLICT DO UPDATE SET number = number + 1", {path});
        Run("UPDATE fields SET value = ? WHERE document = ? AND name = ?", {value, id, field});
        if (sqlite3_changes(database) != 1) throw std::runtime_error("the bare statements changed nothing");
        Run("COMMIT");
    }

private:
    // Reads all rows, and gives the last value.
    std::string Run(const char* text, std::initializer_list<std::string_view> values = {}) {
        sqlite3_stmt*& statement = prepared[text];
        if (!statement) sqlite3_prepare_v2(database, text, -1, &statement, nullptr);
        int place = 0;
        for (const std::string_view value : values) {
            sqlite3_bind_text(statement, ++place, value.data(), static_cast<int>(value.size()),
                              SQLITE_STATIC);
        }
        std::string last;
        int result;
        while ((result = sqlite3_step(statement)) == SQLITE_ROW) {
            for (int column = 0; column < sqlite3_column_count(statement); ++column) {
                const auto* value = reinterpret_cast<const char*>(sqlite3_column_text(statement, column));
                last.assign(value, static_cast<size_t>(sqlite3_column_bytes(statement, column)));
            }
        }
        if (result != SQLITE_DONE) throw std::runtime_error(sqlite3_errmsg(database));
        sqlite3_reset(statement);
        return last;
    }

    sqlite3* database = nullptr;
    std::map<const char*, sqlite3_stmt*> prepared;
};

// Takes the answers as they come, without the rest of a frame.
void finish(Task<> task) {
    while (!task.IsDone()) {
        MainThread::WaitForPost(1);
        MainThread::RunPosted();
    }
    task.await_resume();
}

// As the game changes its wallet and uploads a save: it looks at the document first.
template <class Content>
Task<> transact(std::string collection, std::string field, const Content& value) {
    const DocumentPath path = Path(collection, Auth::CurrentUser()->uid);
    const Documents::Body body = [&](DocumentTransaction& transaction) -> Task<> {
        co_await transaction.Get(path);
        Fields fields;
        fields.Set(field, value);
        transaction.Update(path, std::move(fields));
    };
    co_await Documents::Transact(body);
}

Task<> saveGame() { return transact("gamedata", "items", save); }

Task<> prepare() {
    const AuthUser user = co_await Auth::SignInAnonymously();
    Fields wallet;
    for (int i = 0; i < walletFields; ++i) wallet.Set("R" + std::to_string(i), i);
    for (const std::string& name : Path(user.uid, "bare")) {
        const DocumentWrite resources{DocumentWrite::Kind::Set, {"resource", name}, wallet};
        const DocumentWrite saves{DocumentWrite::Kind::Set, {"gamedata", name}, {{"items", save}}};
        co_await DocumentServer::Write(resources);
        co_await DocumentServer::Write(saves);
    }
}

// Both sides take turns, so that a busy disk slows them alike.
template <class Service, class Bare>
double ratio(Service service, Bare bare) {
    std::vector<double> ours;
    std::vector<double> theirs;
    for (int round = 0; round < rounds; ++round) {
        changeSave();
        ours.push_back(timeOf([&] { service(round); }));
        theirs.push_back(timeOf([&] { bare(round); }));
    }
    return median(ours) / median(theirs);
}

// All that the main thread does for a save, as a share of a frame at 60 a second.
double frameShare() {
    std::vector<double> times;
    for (int round = 0; round < rounds; ++round) {
        changeSave();
        times.push_back(workOf([] { finish(saveGame()); }));
    }
    return median(times) * 60;
}

}  // namespace

int main() {
    const auto folder = std::filesystem::current_path() / "documents_bench_data";
    std::filesystem::remove_all(folder);
    Files::SetDataFolder(folder);
    finish(prepare());
    {
        const AwakeCores awake;
        BareDatabase bare(folder / "hosted/documents.db");
        std::printf("wallet_change/sqlite %.2f 1.5\n",
                    ratio([](int gems) { finish(transact("resource", "R7", gems)); },
                          [&](int gems) { bare.Transact("resource", "R7", std::to_string(gems)); }));
        std::printf(
            "save_200kB/sqlite %.2f 1.5\n",
            ratio([](int) { finish(saveGame()); }, [&](int) { bare.Transact("gamedata", "items", save); }));
    }
    std::printf("save_200kB_on_main_thread/frame %.3f 0.05\n", frameShare());
    std::filesystem::remove_all(folder);
}
