#include <gtest/gtest.h>

#include "TemporaryFolder.h"
#include "app/tool/tool.h"
#include "backend/CloudTest.h"
#include "console/cheat.h"
#include "console/command_copy.h"
#include "console/command_userInfo.h"
#include "console/commands/Command.h"
#include "console/documents/command_dataConverter.h"
#include "console/documents/command_firebase_gameData.h"
#include "platform/device/Device.h"
#include "platform/json/Json.h"
#include "platform/resources/Resources.h"

using namespace orvanthal;

using ConsoleOfAnAdmin = CloudTest;

TEST(Console, ChoosesSavesByAgeOrSaysWhatIsWrongWithTheFile) {
    const TemporaryFolder folder;
    engine::Resources::SetFolder(folder.path);
    std::string error;
    EXPECT_FALSE(command_copy::SetFixDataSource(1, 1, error));
    EXPECT_TRUE(error.starts_with("fix data file not found : "));

    ASSERT_TRUE(
        command_copy::SaveFixDataFile("\xEF\xBB\xBFprocess\r\n20260102000000|||||middle\n\nitems\n"
                                      "20260101000000|||||only\nprocess\n 20260103000000|||||new \n"
                                      "20260101000000|||||old",
                                      error));
    EXPECT_FALSE(command_copy::SaveFixDataFile(" \n ", error));
    EXPECT_EQ(error, "log data is empty.");
    ASSERT_TRUE(command_copy::SetFixDataSource(1, 1, error));

    const std::pair<const char*, const char*> faults[] = {
        {"\n20260101000000|||||a", "invalid fix data file (line 2) : section is missing."},
        {"items\n|||||a", "invalid fix data file (line 2) : separator is missing."},
        {"items\n20261301000000|||||a", "invalid fix data file (line 2) : invalid time."},
        {"process\n20260101000000|||||a", "num_items must be between 1 and 0."}};
    for (const auto& [file, expected] : faults) {
        ASSERT_TRUE(command_copy::SaveFixDataFile(file, error));
        EXPECT_FALSE(command_copy::SetFixDataSource(1, 1, error));
        EXPECT_EQ(error, expected);
    }
    EXPECT_EQ(command_copy::fix_source_process, "|||||new");
    EXPECT_EQ(command_copy::fix_source_items, "|||||only");
}

// What a log that can't be read leaves behind is the one before, of another player.
TEST(Console, PutsSavesBackToTheirOwnPlayerOnly) {
    const TemporaryFolder folder;
    engine::Resources::SetFolder(folder.path);
    const std::string saves = "process\n20260101000000|||||a\nitems\n20260101000000|||||b";
    std::string error;
    for (const auto& [file, isRefused] : {std::pair("player ada\n" + saves, true), std::pair(saves, false)}) {
        ASSERT_TRUE(command_copy::SaveFixDataFile(file, error));
        ASSERT_TRUE(command_copy::SetFixDataSource(1, 1, error)) << error;
        const std::string answer = command_copy::FixData("test", "bob").await_resume();
        EXPECT_EQ(answer.find("nothing was written") != std::string::npos, isRefused) << answer;
    }
}

TEST_F(ConsoleOfAnAdmin, CopiesASaveToThePlayerAndServerThatWereNamed) {
    Write("admins", {{"since", 1}});
    Write(engine::Path("gamedata", "ada"), {{"process", "|||||a"}, {"items", "|||||b"}});
    Ask(command_copy::CopyData("live", "ada", "test", "bob"));
    const engine::Fields copy = Read(engine::Path("gamedata_test", "bob"));
    EXPECT_EQ(copy.At("process"), engine::Value("|||||a"));
    EXPECT_EQ(copy.At("items"), engine::Value("|||||b"));
    EXPECT_TRUE(Read(engine::Path("gamedata", "bob")).empty()) << "that game is played";
}

TEST(Console, OutlivesASaveThatIsMadeToCrashIt) {
    std::string mail;
    for (int level = 0; level < 100'000; ++level) mail += "{\"a\":";
    const engine::Json save{{"post", "[" + mail + "1" + std::string(100'000, '}') + "]"}};
    EXPECT_THROW(command_dataConverter::Set_loadData("process", save.dump()), std::exception);
}

TEST(Console, CutsALongAnswerBetweenTwoLettersAndCopiesItWhole) {
    const std::string fitting(cheat::MAX_UI_TEXT_LENGTH, 'a');
    EXPECT_EQ(cheat::ToDisplayText(fitting), fitting);
    EXPECT_EQ(engine::Device::Clipboard(), "");

    const std::string longer = fitting.substr(1) + "😀";
    EXPECT_EQ(cheat::ToDisplayText(longer),
              fitting.substr(1) + "\n\n... TRUNCATED. FULL TEXT COPIED TO CLIPBOARD.");
    EXPECT_EQ(engine::Device::Clipboard(), longer);
}

TEST(Console, ReadsDatesInAnyZone) {
    const std::pair<const char*, const char*> dates[] = {{"2026-01-06T08:49:37Z", "20260106084937"},
                                                         {"2026-01-06 08:49:37", "20260106084937"},
                                                         {"2026-01-06T08:49:37.250+09:00", "20260105234937"},
                                                         {"Tue, 06 Jan 2026 08:49:37 GMT", "20260106084937"},
                                                         {"2026-02-30T08:49:37Z", ""},
                                                         {"yesterday", ""},
                                                         {"", ""}};
    for (const auto& [written, expected] : dates) {
        const auto date = command_userInfo::Parse_authDateUtc(written);
        EXPECT_EQ(date ? tool::DateTimeToStr(*date) : "", expected) << written;
    }
}

TEST(Console, ReportsStonesAndIsNotMisledByOldNamesOrMarks) {
    using Inspected = command_firebase_gameData;
    Inspected::data_player_stats = {{"LIFE_TOWER_SLOT_LEVEL_3", 2},
                                    {"life_tower_slot_level_1", 4},
                                    {"life_tower_slot_0_1", 9},
                                    {"LIFE_TOWER_SLOT_2_0", -1},
                                    {"level_id", 0}};
    Inspected::data_myItems["magicstone"][9].Set("id", 21);
    Inspected::data_myItems["magicstone"][9].Set("grade_id", -1);
    const std::string stats = command_userInfo::Get_playerStats("<size=900>", "DE");
    for (const std::string& line :
         {"PLAYER LEVEL : " + tool::Set_yellow("1"), "TOWER SLOT 1 : " + tool::Set_yellow("4"),
          "0_1 : " + tool::Set_yellow("21")})
        EXPECT_NE(stats.find(line), std::string::npos) << line;
    for (const char* absent : {"0_3", "2_0", "<size"})
        EXPECT_EQ(stats.find(absent), std::string::npos) << absent;
}

TEST(Console, MarksAmountsThatHardlyAnybodyHas) {
    const std::string red = tool::Set_red("").substr(0, tool::Set_red("").find('>') + 1);
    const auto isRed = [&](const char* code, int amount) {
        return command_userInfo::Get_resources({{code, amount}}).find(red) != std::string::npos;
    };
    for (const auto& [code, most] : {std::pair("GE", 50000), {"DI", 10000}, {"SU", 100}}) {
        EXPECT_FALSE(isRed(code, most)) << code;
        EXPECT_TRUE(isRed(code, most + 1)) << code;
    }
}

TEST(Console, ReadsNoLineInABuildWithoutIt) { EXPECT_EQ(Command::Run("invincible").await_resume(), ""); }
