#include "player/persistence/userData_transfer.h"

#include <signal.h>
#include <sys/resource.h>

#include <algorithm>

#include "platform/device/Network.h"
#include "platform/documents/DocumentServer.h"
#include "platform/hosted/ServiceLine.h"
#include "player/PlayerTest.h"
#include "player/persistence/SaveBatch.h"
#include "player/persistence/prefs.h"
#include "player/persistence/userData_dataConverter.h"

namespace orvanthal {
namespace {

using Transfer = userData_transfer;

// Every file ends after a few bytes, as on a device without room.
class FullDevice {
public:
    FullDevice() {
        signal(SIGXFSZ, SIG_IGN);
        Limit(100);
    }
    ~FullDevice() { MakeRoom(); }
    void MakeRoom() const { Limit(RLIM_INFINITY); }

private:
    static void Limit(rlim_t bytes) {
        const rlimit limit{bytes, RLIM_INFINITY};
        setrlimit(RLIMIT_FSIZE, &limit);
    }
};

class SavingTest : public PlayerTest {
protected:
    static bool HasFile(const char* key) { return std::filesystem::exists(Transfer::GetPath_saveFile(key)); }

    // Only the key's file can't be written.
    static void TakeRoomOf(const char* key) {
        std::filesystem::create_directories(Transfer::GetPath_saveFile_temp(key));
    }
    static void MakeRoomFor(const char* key) {
        std::filesystem::remove(Transfer::GetPath_saveFile_temp(key));
    }

    // A stat as a blob has it; -1 when it has none.
    static int InBlob(const std::string& blob, const std::string& stat) {
        const engine::OrderedMap<int> kept = userData::data_player_stats;
        userData::data_player_stats.Clear();
        userData_dataConverter::Set_loadData("process", userData_dataConverter::Decompress(blob));
        const int value = userData::IsKey(stat) ? userData::GetValue(stat) : -1;
        userData::data_player_stats = kept;
        return value;
    }

    static int InFile(const std::string& stat) { return InBlob(Transfer::LoadLocal("process").blob, stat); }

    static int OnServer(const std::string& stat) {
        int value = -1;
        const auto read = [&]() -> engine::Task<> {
            const auto path = engine::Path("gamedata_test", engine::Auth::CurrentUser()->uid);
            const engine::Document document = co_await engine::DocumentServer::Read(path);
            const engine::Value* blob = document.fields.Find("process");
            if (blob) value = InBlob(*blob->As<std::string>(), stat);
        };
        Finish(read);
        return value;
    }
};

}  // namespace

TEST_F(SavingTest, WritesAtOnceAndUploadsLater) {
    Play();
    userData::SetValue("exp", 7);
    EXPECT_TRUE(HasFile("process"));
    Seconds(15);
    userData::SetValue("exp", 8);  // the delay begins again
    Seconds(15);
    EXPECT_TRUE(HasFile("process"));
    EXPECT_EQ(OnServer("exp"), -1);
    Seconds(12);
    EXPECT_FALSE(HasFile("process"));
    EXPECT_EQ(OnServer("exp"), 8);
    EXPECT_TRUE(Transfer::que.empty());
}

TEST_F(SavingTest, CountsOftenChangedStatsWithTheNextSave) {
    Play();
    userData::Set_count_battle(1);
    states::isIngamePlay = true;
    userData::IncreaseState_seasonPassDailyMission(3);
    EXPECT_FALSE(HasFile("process"));
    userData::Set_count_review(1);
    EXPECT_TRUE(HasFile("process"));
}

TEST_F(SavingTest, KeepsWhatChangesDuringAnUpload) {
    Play();
    userData::SetValue("exp", 7);
    engine::Network::SetDelay(2);
    const auto upload = userData::Upload_process_force();
    Seconds(1);
    userData::SetValue("exp", 8);
    Seconds(4);
    EXPECT_TRUE(upload.IsDone());
    EXPECT_EQ(OnServer("exp"), 7);
    EXPECT_TRUE(HasFile("process"));
    EXPECT_NE(std::find(Transfer::que.begin(), Transfer::que.end(), "process"), Transfer::que.end());
    Seconds(30);
    EXPECT_EQ(OnServer("exp"), 8);
    EXPECT_FALSE(HasFile("process"));
}

// A reward is uploaded, and its "claimed" mark is saved within the same second.
TEST_F(SavingTest, TimesASaveAfterTheUploadOfTheSameSecond) {
    Play();
    const auto upload = [] { return userData::Upload_process_force(); };
    Finish(upload);
    userData::SetValue("claimed", 1);
    const auto local = Transfer::LoadLocal("process");
    const auto again = [&]() -> engine::Task<> { co_await userData::Load_gameDataAll(); };
    Finish(again);  // what the next start does
    EXPECT_EQ(userData::GetValue("claimed"), 1) << local.time;
}

TEST_F(SavingTest, SavesNothingBeforeItWasLoaded) {
    userData::SetValue("exp", 1);
    userData::Save_items();
    EXPECT_FALSE(HasFile("process"));
    EXPECT_FALSE(HasFile("items"));
}

TEST_F(SavingTest, WritesABatchOnce) {
    Play();
    const int before = userData::count_log();
    {
        SaveBatch batch;
        for (int i = 0; i < 50; ++i) userData::SetValue("stat" + std::to_string(i), i);
        EXPECT_FALSE(HasFile("process"));
    }
    EXPECT_TRUE(HasFile("process"));
    EXPECT_EQ(userData::count_log(), before + 1);  // one line of the history for one file
}

TEST_F(SavingTest, TellsOnceThatTheDeviceIsFullAndGoesOn) {
    Play();
    userData::SetValue("exp", 7);
    const FullDevice full;
    userData::SetValue("exp", 8);
    EXPECT_TRUE(states::openedWindows.Contains("dialog_system"));
    EXPECT_FALSE(
        std::filesystem::exists(Transfer::GetPath_saveFile_temp("process")));  // leaves the last room
    states::openedWindows.Clear();
    Seconds(5);
    EXPECT_FALSE(states::openedWindows.Contains("dialog_system"));
    EXPECT_EQ(InFile("exp"), 7);
    full.MakeRoom();
    Seconds(1.5f);
    EXPECT_EQ(InFile("exp"), 8);
    EXPECT_FALSE(Transfer::isLocalSavingQueue);
}

TEST_F(SavingTest, TellsOnceWhenOnlyOneFileFindsNoRoom) {
    Play();
    TakeRoomOf("items");
    userData::Save_items();
    states::openedWindows.Clear();
    for (int exp = 1; exp < 5; ++exp) {
        userData::SetValue("exp", exp);
        Seconds(2);
        EXPECT_FALSE(states::openedWindows.Contains("dialog_system"));
    }
}

// A trade that the device has no room for puts its items back at once, and the game may end right after.
TEST_F(SavingTest, GivesTheServerNothingThatIsTakenBackInTheSameMoment) {
    Play();
    Transfer::que.clear();  // what waits first is sent first
    TakeRoomOf("process");
    userData::SetValue("exp", 8);
    userData::data_player_stats.Set("exp", 7);
    Seconds(0.5f);
    EXPECT_EQ(OnServer("exp"), 7);
}

TEST_F(SavingTest, WaitsForRoomWhenTheServerFailsToo) {
    Play();
    userData::SetValue("exp", 7);
    TakeRoomOf("process");
    engine::ServiceLine::FailNext("documents", 1000);
    userData::SetValue("exp", 8);
    Seconds(30);
    MakeRoomFor("process");
    Seconds(1.5f);
    EXPECT_EQ(InFile("exp"), 8);
}

// The file's time may be ahead of the clock. What the server got later must still win over it.
TEST_F(SavingTest, LetsNoOldFileUndoAnUpload) {
    Play();
    states::isPlay = false;  // the clock stands still
    const auto upload = [] { return Transfer::Upload_firebase_currentData("process"); };
    Finish(upload);
    userData::SetValue("exp", 7);
    const auto oldFile = engine::Files::Read(Transfer::GetPath_saveFile("process"));
    userData::data_player_stats.Set("exp", 8);
    Finish(upload);
    engine::Files::Write(Transfer::GetPath_saveFile("process"), *oldFile);  // killed before it was deleted
    Play();
    EXPECT_EQ(userData::GetValue("exp"), 8);
}

TEST_F(SavingTest, KeepsTheFileOfAForcedUploadUntilThatOneArrives) {
    Play();
    engine::Network::SetDelay(2);
    const auto first = userData::Upload_process_force();
    Seconds(1);
    userData::data_player_stats.Set("exp", 8);  // in place, as a reward does
    const auto second = userData::Upload_process_force();
    while (!first.IsDone()) Frames(1);
    ASSERT_FALSE(second.IsDone());
    EXPECT_EQ(InFile("exp"), 8);
    while (!second.IsDone()) Frames(1);
}

TEST_F(SavingTest, WritesFilesInABattleAndUploadsAfterIt) {
    Play();
    states::isIngamePlay = true;
    userData::data_player_stats.Set("exp", 8);
    Finish(userData::Upload_process_force);
    EXPECT_EQ(InFile("exp"), 8);
    Seconds(30);
    EXPECT_EQ(OnServer("exp"), -1);
    states::isIngamePlay = false;
    Finish(Transfer::Uploads);
    EXPECT_EQ(OnServer("exp"), 8);
}

TEST_F(SavingTest, NeverUploadsIntoAnotherAccount) {
    Play();
    userData::SetValue("exp", 7);
    engine::Auth::SignOut();
    Finish(engine::Auth::SignInAnonymously);
    Seconds(30);
    EXPECT_EQ(OnServer("exp"), -1);
}

TEST_F(SavingTest, KeepsEveryEighthSaveOfEachTenMinutesInTheHistory) {
    Play();
    for (int i = 0; i < 40; ++i) userData::SetValue("exp", i);
    ASSERT_EQ(userData::logs.At("process").size(), 1u);
    EXPECT_EQ(userData::count_log(), 8);
    const auto history = userData::logs;
    while (!prefs::Is("data_log")) Frames(1);
    userData::logs.Clear();
    Finish(userData::Load_system);
    EXPECT_EQ(userData::logs, history);
}

TEST_F(SavingTest, EndsWhenTheServerRefuses) {
    Play();
    const FullDevice full;
    userData::SetValue("exp", 7);
    Transfer::BlockSaveAndUploadByServerResult();
    Seconds(3);
    EXPECT_FALSE(Transfer::isLocalSavingQueue);  // no endless tries
    EXPECT_TRUE(Transfer::isSaved());
}

TEST_F(SavingTest, UploadsAgainAfterAnError) {
    Play();
    userData::SetValue("exp", 7);
    const auto clock = std::exchange(states::time, {});  // the blob can't get its time
    Transfer::Uploads().Detach();
    Seconds(6);
    states::time = clock;
    EXPECT_FALSE(Transfer::isUploading);
    Seconds(20);
    EXPECT_EQ(OnServer("exp"), 7);
}

TEST_F(SavingTest, LosesNothingWhenAnAccountLinkFails) {
    Play();
    userData::SetValue("exp", 7);
    Transfer::BeginAccountLink();
    EXPECT_TRUE(HasFile("process"));  // the game may be killed while the player signs in
    userData::SetValue("exp", 8);
    Transfer::EndAccountLink();
    EXPECT_TRUE(HasFile("process"));
    Seconds(30);
    EXPECT_EQ(OnServer("exp"), 8);
}

}  // namespace orvanthal
