#include "player/persistence/userData_io_firebase.h"

#include "app/tool/compressor.h"
#include "backend/documents/firebase_store_gameData.h"
#include "platform/auth/IdentityProviders.h"
#include "platform/device/Network.h"
#include "platform/documents/DocumentServer.h"
#include "platform/hosted/ServiceLine.h"
#include "platform/preferences/Preferences.h"
#include "platform/tasks/WorkQueue.h"
#include "player/PlayerTest.h"
#include "player/persistence/SaveFiles.h"
#include "player/persistence/UniqueIds.h"
#include "player/persistence/userData_dataConverter.h"

namespace orvanthal {
namespace {

using Transfer = userData_transfer;

class LoadingTest : public PlayerTest {
protected:
    static void ForgetStore() {
        userData::data_player_stats.Clear();
        userData::data_myItems.Clear();
        userData::data_decks.Clear();
        UniqueIds::usingIds_item.clear();
        states::isPlay = false;
        states::Set_gameDataStatus(GameDataStatus::NotLoaded);
        states::openedWindows.Clear();
    }

    static void Upload() {
        const auto upload = []() -> engine::Task<> {
            co_await userData::Upload_process_force();
            co_await userData::Upload_items_force();
        };
        Finish(upload);
    }

    static void Damage(const std::filesystem::path& file) {
        ASSERT_TRUE(std::filesystem::exists(file));
        std::filesystem::resize_file(file, std::filesystem::file_size(file) / 2);
    }

    static bool WasTurnedAway() {
        return states::openedWindows.Contains("dialog_notice") &&
               states::gameDataStatus() == GameDataStatus::NotLoaded;
    }
};

}  // namespace

TEST_F(LoadingTest, GivesANewPlayerTheStarterItems) {
    Play();
    EXPECT_EQ(states::gameDataStatus(), GameDataStatus::Loaded);
    std::vector<int> towers;
    for (const auto& [uniqueId, item] : userData::data_myItems.At("unit")) towers.push_back(item.Int("id"));
    EXPECT_EQ(towers, (std::vector<int>{0, 6, 7, 10, 8}));
    EXPECT_EQ(userData::Get_itemId("lifetower", userData::selected_lifeTowerId()), 100);
    EXPECT_EQ(userData::towerUniqueIds_currentDeck(), (std::vector<int>{0, 1, 2, 3, 4}));
    EXPECT_TRUE(std::filesystem::exists(Transfer::GetPath_saveFile("items")));
}

TEST_F(LoadingTest, TakesTheNewerCopy) {
    Play();
    userData::SetValue("exp", 7);
    Upload();
    userData::SetValue("exp", 8);  // only in the file
    ForgetStore();
    Play();
    EXPECT_EQ(userData::GetValue("exp"), 8);
    EXPECT_FALSE(std::filesystem::exists(Transfer::GetPath_saveFile("process")));

    userData::SetValue("exp", 9);
    const auto fromAnotherDevice = []() -> engine::Task<> {
        userData::data_player_stats.Set("exp", 50);
        const std::string blob = userData_dataConverter::Get_saveData_compressed("process");
        co_await firebase_store_gameData::Set("process", blob,
                                              states::time->getNow() + std::chrono::hours(1));
    };
    Finish(fromAnotherDevice);
    ForgetStore();
    Play();
    EXPECT_EQ(userData::GetValue("exp"), 50);
    userData::SetValue("exp", 51);  // this device's clock is behind: its change must still count
    ForgetStore();
    Play();
    EXPECT_EQ(userData::GetValue("exp"), 51);
}

TEST_F(LoadingTest, SparesTheCloudCopyFromADamagedFile) {
    Play();
    userData::SetValue("exp", 7);
    Upload();
    userData::SetValue("exp", 8);
    Seconds(0.1f);
    Damage(Transfer::GetPath_saveFile("process"));
    ForgetStore();
    engine::Network::SetCut(true);
    Play();
    EXPECT_TRUE(WasTurnedAway());
    engine::Network::SetCut(false);
    Play();
    EXPECT_EQ(userData::GetValue("exp"), 8);  // from the backup

    userData::SetValue("exp", 9);
    Seconds(0.1f);
    Damage(Transfer::GetPath_saveFile("process"));
    Damage(Transfer::GetPath_saveFile_backup("process"));
    ForgetStore();
    Play();
    EXPECT_EQ(userData::GetValue("exp"), 8);  // from the cloud
    EXPECT_EQ(states::gameDataStatus(), GameDataStatus::Loaded);
}

TEST_F(LoadingTest, ReadsAFileWhateverBecameOfIt) {
    Play();
    userData::SetValue("exp", 8);
    const std::string blob = Transfer::LoadLocal("process").blob;
    Transfer::Clear_localDataAll();
    while (engine::WorkQueue::InFlight() > 0) Frames(1);
    const struct {
        std::string content, blob, time;
    } cases[]{{"20260102030405" + blob, blob, "20260102030405"},
              {"some day" + blob, blob, "some day"},  // is offered with the time of the start
              {"20260102030405", "ERROR", ""},
              {"20260102030405|||||", "ERROR", ""},
              {"20260102030405|||||" + compressor::CompressString(R"({"other":"1"})"), "ERROR", ""},
              {"", "ERROR", ""}};
    for (const auto& c : cases) {
        engine::Files::Write(Transfer::GetPath_saveFile("process"), c.content);
        const auto local = Transfer::LoadLocal("process");
        EXPECT_EQ(local.blob, c.blob) << c.content;
        EXPECT_EQ(local.time, c.time) << c.content;
    }
}

TEST_F(LoadingTest, NeverSavesOverACloudCopyThatItCannotRead) {
    Play();
    Upload();
    const std::string damaged = "|||||H4sI";
    const auto damage = [&] {
        return firebase_store_gameData::Set("items", damaged, states::time->getNow() + std::chrono::hours(1));
    };
    Finish(damage);
    ForgetStore();
    Play();
    EXPECT_TRUE(WasTurnedAway());
    userData::SaveAll();
    EXPECT_FALSE(std::filesystem::exists(Transfer::GetPath_saveFile("items")));
}

// The first start after that only begins to send what the server hasn't got.
TEST_F(LoadingTest, KeepsNewerFilesWhenTheNoteOfTheKnownCopiesIsLost) {
    Play();
    userData::SetValue("exp", 7);
    Upload();
    userData::SetValue("exp", 8);  // only in the file
    Seconds(0.1f);
    ASSERT_TRUE(std::filesystem::remove(SaveFiles::Known(Transfer::Owner())));
    ForgetStore();
    engine::ServiceLine::onReach = [](const std::string&) { engine::Network::SetCut(true); };
    Play();
    EXPECT_TRUE(WasTurnedAway());
    EXPECT_TRUE(std::filesystem::exists(SaveFiles::Known(Transfer::Owner())));

    engine::ServiceLine::onReach = {};
    engine::Network::SetCut(false);
    Play();
    EXPECT_EQ(userData::GetValue("exp"), 8);
}

TEST_F(LoadingTest, KeepsItsFilesWhenThePreferencesAreLost) {
    Play();
    engine::Preferences::DeleteAll();
    userData::SetValue("exp", 7);
    EXPECT_TRUE(std::filesystem::exists(Transfer::GetPath_saveFile("items")));
    engine::Preferences::DeleteAll();
    ForgetStore();
    Play();
    EXPECT_EQ(userData::GetValue("exp"), 7);
}

TEST_F(LoadingTest, KeepsTheFilesOfEachPlayerForThatOne) {
    static int changes = 0;
    Transfer::onOtherPlayer = [](const std::string&) { ++changes; };
    const auto signInAs = [](const char* name) {
        engine::Auth::SignOut();
        const engine::IdentityProviders::Account account{"google.com", name, "", ""};
        const engine::AuthCredential proof{"google.com", engine::IdentityProviders::Vouch(account), "", ""};
        Finish([&] { return engine::Auth::SignIn(proof); });
        ForgetStore();
        Play();
    };
    signInAs("ada");
    userData::SetValue("exp", 7);
    userData::logs["process"].emplace_back("a save of Ada's");
    signInAs("bob");
    EXPECT_EQ(userData::GetValue("exp"), 0);
    EXPECT_TRUE(userData::logs.empty());
    EXPECT_EQ(states::gameDataStatus(), GameDataStatus::Loaded);
    userData::SetValue("exp", 5);
    signInAs("ada");
    EXPECT_EQ(userData::GetValue("exp"), 7);
    signInAs("bob");
    EXPECT_EQ(userData::GetValue("exp"), 5);
    EXPECT_EQ(changes, 3);
}

TEST_F(LoadingTest, TakesAMissingHalfAsNew) {
    Play();
    const auto uploadItems = [] { return userData::Upload_items_force(); };
    Finish(uploadItems);
    Transfer::Clear_localDataAll();
    ForgetStore();
    Play();
    EXPECT_EQ(states::gameDataStatus(), GameDataStatus::Loaded);
    EXPECT_EQ(userData::data_myItems.At("unit").size(), 5u);
}

TEST_F(LoadingTest, TurnsAPlayerAwayWithoutLosingAnything) {
    Play();
    userData::SetValue("exp", 7);
    const std::string guest = engine::Auth::CurrentUser()->uid;
    ForgetStore();
    engine::Network::SetCut(true);
    Play();
    EXPECT_TRUE(WasTurnedAway());
    userData::SaveAll();  // the start goes on behind the message
    ASSERT_TRUE(engine::Auth::CurrentUser());

    engine::Network::SetCut(false);
    ForgetStore();
    Play();
    EXPECT_EQ(engine::Auth::CurrentUser()->uid, guest);
    EXPECT_EQ(userData::GetValue("exp"), 7);
}

TEST_F(LoadingTest, GivesNewItemsFreeIdsAfterARestore) {
    Play();
    userData::conditionShopKeys = {"offer"};
    userData::data_collection["unit"].Set(1, 1);
    userData::data_post.resize(3);
    const auto makeOtherAccount = []() -> engine::Task<> {
        const userData::ItemsByCategory mine = userData::data_myItems;
        userData::data_myItems.Clear();
        for (int id = 0; id < 50; ++id) {
            Record part;
            part.Set("id", id);
            userData::data_myItems["part"].Set(id, part);
        }
        const std::string blob = userData_dataConverter::Get_saveData_compressed("items");
        co_await firebase_store_gameData::Set("items", blob, states::time->getNow() + std::chrono::hours(1));
        userData::data_myItems = mine;
        co_await userData::Reload();
    };
    Finish(makeOtherAccount);
    EXPECT_TRUE(userData::conditionShopKeys.empty());
    EXPECT_TRUE(userData::data_collection.empty());
    EXPECT_TRUE(userData::data_post.empty());
    Record reward;
    reward.Set("id", 99);
    const int uniqueId = UniqueIds::newItemId();
    userData::Add_myItem("part", uniqueId, reward);
    EXPECT_EQ(uniqueId, 50);
    EXPECT_EQ(userData::data_myItems.At("part").size(), 51u);
}

}  // namespace orvanthal
