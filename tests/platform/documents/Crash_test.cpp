#include <gtest/gtest.h>
#include <signal.h>
#include <sys/wait.h>
#include <unistd.h>

#include <fstream>

#include "RunTask.h"
#include "TemporaryFolder.h"
#include "platform/auth/Auth.h"
#include "platform/documents/Documents.h"
#include "platform/documents/EmbeddedDocuments.h"
#include "platform/files/Files.h"
#include "platform/hosted/Hosted.h"

using namespace engine;

namespace {

void useFolder(const TemporaryFolder& folder) { Files::SetDataFolder(folder.path / "data"); }

Task<int64_t> readBoth(bool& areEqual) {
    const std::string uid = Auth::CurrentUser()->uid;
    const Document wallet = co_await Documents::Get(Path("resource", uid));
    const Document save = co_await Documents::Get(Path("gamedata", uid));
    const Value* gems = wallet.fields.Find("count");
    const Value* level = save.fields.Find("count");
    areEqual = gems && level ? *gems == *level : gems == level;
    co_return gems ? *gems->As<int64_t>() : 0;
}

// A game that writes two documents at once, again and again, and tells after each confirmed write.
Task<> playUntilKilled(int tell) {
    co_await Auth::Begin();
    if (!Auth::CurrentUser()) co_await Auth::SignInAnonymously();
    const std::string uid = Auth::CurrentUser()->uid;
    const std::string save(20000, 's');
    bool areEqual = false;
    int64_t count = co_await readBoth(areEqual);
    while (areEqual) {
        ++count;
        const Documents::Body body = [&](DocumentTransaction& transaction) -> Task<> {
            transaction.Merge({"resource", uid}, {{"count", count}});
            transaction.Merge({"gamedata", uid}, {{"save", save}, {"count", count}});
            co_return;
        };
        co_await Documents::Transact(body);
        if (::write(tell, &count, sizeof count) != sizeof count) break;
    }
}

// Starts such a game, kills it after some writes and returns the last one that it took for confirmed.
int64_t playAndKill(const TemporaryFolder& folder, int writes) {
    int line[2];
    EXPECT_EQ(::pipe(line), 0);
    const pid_t game = ::fork();
    if (game == 0) {
        ::close(line[0]);
        useFolder(folder);
        RunTask([&] { return playUntilKilled(line[1]); });
        ::_exit(1);
    }
    ::close(line[1]);
    int64_t confirmed = 0;
    for (int64_t count; ::read(line[0], &count, sizeof count) == sizeof count; confirmed = count) {
        if (--writes == 0) ::kill(game, SIGKILL);
    }
    ::close(line[0]);
    int status = 0;
    ::waitpid(game, &status, 0);
    EXPECT_TRUE(WIFSIGNALED(status)) << "the game found half a transaction";
    return confirmed;
}

}  // namespace

TEST(CrashTest, AKilledGameLosesNoConfirmedWriteAndLeavesNoHalfOne) {
    const TemporaryFolder folder;
    int64_t confirmed = 0;
    for (const int writes : {1, 7, 20, 33}) {
        const int64_t now = playAndKill(folder, writes);
        EXPECT_GE(now, confirmed + writes);
        confirmed = now;
    }
    useFolder(folder);
    const auto steps = [&]() -> Task<> {
        co_await Auth::Begin();
        bool areEqual = false;
        EXPECT_GE(co_await readBoth(areEqual), confirmed);
        EXPECT_TRUE(areEqual);
    };
    RunTask(steps);
}

TEST(CrashTest, AWrongFileIsSetAsideAndTheServiceBeginsAnew) {
    const TemporaryFolder folder;
    useFolder(folder);
    const auto file = Files::DataFolder() / "hosted" / "documents.db";
    Files::Write(file, "these are holiday pictures, not a database");
    const auto steps = []() -> Task<> {
        EXPECT_TRUE((co_await Documents::Get(Path("config", "live"))).exists);
    };
    RunTask(steps);
    EXPECT_EQ(Files::Read(file.string() + ".damaged1"), "these are holiday pictures, not a database");
}

TEST(CrashTest, ADamagedFileGetsItsDocumentsBackFromTheCopy) {
    const TemporaryFolder folder;
    const DocumentCaller studio{"", true};
    const DocumentPath wallet{"resource", "me"};
    const DocumentPath mail{"post", "me"};
    const Fields fields{{"GE", 5}, {"list", Value::List{1.5, "two"}}, {"time", Timestamp{7, 8}}};
    {
        EmbeddedDocuments documents(folder.path);
        documents.Commit(studio, {}, {{DocumentWrite::Kind::Set, wallet, {{"old", 1}}}}, {});
        documents.Commit(studio, {}, {{DocumentWrite::Kind::Set, mail, fields}}, {});
        documents.KeepCopy();
        documents.Commit(studio, {}, {{DocumentWrite::Kind::Set, wallet, fields}}, {});
        documents.Commit(studio, {}, {{DocumentWrite::Kind::Delete, mail, {}}}, {});
        documents.KeepCopy();
    }
    std::filesystem::resize_file(folder.path / "documents.db", 5000);
    EmbeddedDocuments documents(folder.path);
    EXPECT_EQ(documents.Get(studio, wallet).document.fields, fields);
    EXPECT_FALSE(documents.Get(studio, mail).document.exists);
}

// The game may be started twice on one data folder.
TEST(CrashTest, TwoGamesOnOneWalletLoseNoUpdate) {
    const TemporaryFolder folder;
    EmbeddedDocuments first(folder.path);
    EmbeddedDocuments second(folder.path);
    const DocumentCaller player{"me", false};
    const DocumentPath wallet{"resource", "me"};
    const DocumentWrite write{DocumentWrite::Kind::Set, wallet, {{"GE", 1}}};
    const std::vector<DocumentVersion> reads{{wallet, first.Get(player, wallet).version}};
    EXPECT_TRUE(second.Commit(player, reads, {write}, {}));
    EXPECT_FALSE(first.Commit(player, reads, {write}, {}));
}

TEST(CrashTest, SeedsReplaceADocumentOnlyWhenTheirFileChanges) {
    const TemporaryFolder folder;
    std::filesystem::copy(Hosted::Folder() / "server", folder.path / "server",
                          std::filesystem::copy_options::recursive);
    Hosted::SetFolder(folder.path);
    const DocumentCaller studio{"", true};
    const DocumentPath live{"config", "live"};
    const auto afterStart = [&] { return EmbeddedDocuments(folder.path).Get(studio, live).document.fields; };
    EmbeddedDocuments(folder.path)
        .Commit(studio, {}, {{DocumentWrite::Kind::Merge, live, {{"IS_BREAKTIME", true}}}}, {});
    EXPECT_EQ(afterStart().At("IS_BREAKTIME"), Value(true));
    Files::Write(folder.path / "server/seeds/config/live.json", R"({"IS_BREAKTIME": false})");
    EXPECT_EQ(afterStart().At("IS_BREAKTIME"), Value(false));
}
