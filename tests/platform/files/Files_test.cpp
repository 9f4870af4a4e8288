#include "platform/files/Files.h"

#include <gtest/gtest.h>
#include <signal.h>
#include <sys/resource.h>

#include "TemporaryFolder.h"
#include "platform/preferences/Preferences.h"

using namespace engine;

namespace {

// From now on this process can't write more than so many bytes to one file: what a full disk looks like.
void limitFileSize(size_t bytes) {
    signal(SIGXFSZ, SIG_IGN);
    const rlimit limit{bytes, RLIM_INFINITY};
    ASSERT_EQ(setrlimit(RLIMIT_FSIZE, &limit), 0);
}

}  // namespace

TEST(Files, AFullDiskIsAnErrorAndKeepsTheOldFile) {
    const TemporaryFolder folder;
    const auto file = folder.path / "deep" / "save";
    Files::Write(file, "old");
    limitFileSize(1000);
    EXPECT_THROW(Files::Write(file, std::string(5000, 'x')), FileError);
    EXPECT_EQ(Files::Read(file), "old");
    EXPECT_EQ(std::distance(std::filesystem::directory_iterator(file.parent_path()), {}), 1);
}

TEST(Files, AFileThatCantBeReachedIsNotTakenForAbsent) {
    const TemporaryFolder folder;
    std::filesystem::create_symlink("save", folder.path / "save");
    EXPECT_THROW(Files::Read(folder.path / "save"), FileError);
}

TEST(Files, SetAsideKeepsEveryDamagedFile) {
    const TemporaryFolder folder;
    const auto file = folder.path / "save";
    Files::Write(file, "one");
    const auto first = Files::SetAside(file);
    Files::Write(file, "two");
    const auto second = Files::SetAside(file);
    EXPECT_EQ(Files::Read(first), "one");
    EXPECT_EQ(Files::Read(second), "two");
    EXPECT_FALSE(Files::Read(file));
}

TEST(Preferences, OutliveTheProgram) {
    const TemporaryFolder folder;
    Files::SetDataFolder(folder.path);
    Preferences::Set("it's \"odd\"; DROP", "värde|1");
    Preferences::Set("count", 3);
    Preferences::Close();
    EXPECT_EQ(Preferences::GetText("it's \"odd\"; DROP"), "värde|1");
    EXPECT_EQ(Preferences::GetWhole("count"), 3);
    Preferences::Delete("count");
    EXPECT_FALSE(Preferences::Has("count"));
    Preferences::Close();
}

TEST(Preferences, ADamagedStoreIsSetAsideAndTheGameGoesOn) {
    const TemporaryFolder folder;
    Files::SetDataFolder(folder.path);
    Files::Write(folder.path / "preferences.db", std::string(5000, 'x'));
    EXPECT_FALSE(Preferences::Has("count"));
    Preferences::Set("count", 3);
    EXPECT_EQ(Preferences::GetWhole("count"), 3);
    EXPECT_EQ(Files::Read(folder.path / "preferences.db.damaged1"), std::string(5000, 'x'));
    Preferences::Close();
}

TEST(Preferences, WhatAFullDiskRefusesCountsAndIsWrittenOnceThereIsRoom) {
    const TemporaryFolder folder;
    Files::SetDataFolder(folder.path);
    Preferences::Set("count", 3);
    Preferences::Set("old", 1);
    static int refusals = 0;
    Preferences::onRefusal = [](const std::string&) { ++refusals; };
    limitFileSize(100000);
    Preferences::Set("long", std::string(500000, 'x'));
    Preferences::Set("count", 4);
    Preferences::Delete("old");
    EXPECT_EQ(refusals, 3);
    EXPECT_FALSE(Preferences::TrySet("count", "5"));
    EXPECT_FALSE(Preferences::TrySet("note", "never written"));
    EXPECT_FALSE(Preferences::Write());

    limitFileSize(RLIM_INFINITY);
    EXPECT_TRUE(Preferences::Write());
    Preferences::Close();
    EXPECT_EQ(Preferences::GetText("long").size(), 500000);
    EXPECT_EQ(Preferences::GetWhole("count"), 4);
    EXPECT_FALSE(Preferences::Has("old"));
    EXPECT_FALSE(Preferences::Has("note"));
    Preferences::Close();
}

TEST(Files, ADataFolderThatIsDeletedIsMadeAgain) {
    const TemporaryFolder folder;
    Files::SetDataFolder(folder.path / "data");
    ASSERT_TRUE(Files::HoldDataFolder());
    Files::Remember(folder.path / "data/session", "the player");
    Preferences::Set("kept", "before");
    EXPECT_FALSE(Files::MendDataFolder());

    std::filesystem::remove_all(folder.path / "data");
    EXPECT_TRUE(Files::MendDataFolder());
    EXPECT_FALSE(Files::MendDataFolder());
    EXPECT_EQ(Files::Read(folder.path / "data/session"), "the player");
    Preferences::Set("new", "after");
    Preferences::Close();
    EXPECT_EQ(Preferences::GetText("kept"), "before");
    EXPECT_EQ(Preferences::GetText("new"), "after");
    Preferences::Close();
}
