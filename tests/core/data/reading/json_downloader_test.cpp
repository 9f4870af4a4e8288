/*
 * Checks how the game's tables get from a host to the device and are parsed, with a test host
 * whose faults each test chooses. The fixture gives the data folder and the sheet address places
 * of their own before anything is fetched. Tests then run either the download alone or the whole
 * start, and read two tallies that empty when taken: the host's downloads and the player's error
 * codes. Copies saved by one start carry over to the next one in the same test, so the order of
 * the starts matters.
 */
#include "data/reading/json_downloader.h"

#include <gtest/gtest.h>

#include "TemporaryFolder.h"
#include "app/config/config_system.h"
#include "app/config/configs.h"
#include "app/tool/tool.h"
#include "data/TableHost.h"
#include "data/json.h"
#include "data/texts/json_notice.h"
#include "platform/device/Network.h"
#include "platform/files/Files.h"
#include "platform/loop/Loop.h"
#include "platform/time/Clock.h"

using namespace orvanthal;

namespace {

const std::string languageFile = "/" + tool::StrN(config_system::version_sheet) + "_language_test.json";
const std::string dataFile = "/" + tool::StrN(config_system::version_sheet) + "_data_test.json";
const std::string noticeFile = "/notice/notice_last.json";
const std::string data = R"({"config": [{"key": "tp_weight", "value": "2"}]})";

// A device that fetches its tables from a host with small files.
class DownloadTest : public testing::Test {
protected:
    using Fault = TableHost::Fault;

    DownloadTest() {
        engine::Files::SetDataFolder(folder.path);
        configs::URL_SHEET = host.Address();
        host.SetFile(languageFile, R"({"ui": [{"key": "1", "english": "Hello"}]})");
        host.SetFile(dataFile, data);
        host.SetFile(noticeFile, R"({"notice": []})");
    }

    // What the start of the game does, up to the parsing of the files.
    json_downloader::Texts Download() {
        json_downloader::Texts texts;
        // The coroutine reaches texts through this closure object, so the closure must stay alive
        // until Finish has run the task to its end.
        const auto run = [&]() -> engine::Task<> {
            texts = (co_await json_downloader::DownloadAsync()).second;
        };
        Finish(run());
        return texts;
    }

    ServerResult Start() {
        // Fail is what remains when the awaited call never hands back a value, so a start that
        // breaks off can't be taken for a success.
        ServerResult result = ServerResult::Fail;
        const auto run = [&]() -> engine::Task<> { result = co_await json::DownloadAndParse_Async(); };
        Finish(run());
        return result;
    }

    // The codes of the messages that the player got since the last call.
    static std::vector<std::string> TakeErrors() {
        std::vector<std::string> codes;
        for (const std::string& line : tool::messages) {
            const size_t code = line.find("ERROR CODE : ");
            // The marker has 13 characters, so "ERROR CODE : JDE" gives JDE. A message that ends
            // right after the marker gives an empty code, which still counts as one error; a
            // message without the marker is passed over.
            if (code != std::string::npos) codes.push_back(line.substr(code + 13));
        }
        tool::messages.clear();
        return codes;
    }

    TemporaryFolder folder;
    TableHost host;
    float skippedEachFrame = 0;  // seconds, so that nobody has to sit through a time limit

private:
    // Steps the loop until the task is done, at most 10000 frames of 0.02 s, which is 200 s of
    // frame time, so a task that hangs fails the test instead of blocking it. The assertion only
    // leaves this method; the caller goes on.
    void Finish(engine::Task<> task) const {
        for (int i = 0; i < 10000 && !task.IsDone(); ++i) {
            engine::Clock::Advance(skippedEachFrame);
            engine::Loop::Step(0.02f);
        }
        ASSERT_TRUE(task.IsDone());
    }
};

using Codes = std::vector<std::string>;

}  // namespace

TEST_F(DownloadTest, ASecondStartDownloadsNothing) {
    const json_downloader::Texts first = Download();
    EXPECT_EQ(first.size(), 3u);
    EXPECT_EQ(first.begin()->first, "language");
    EXPECT_EQ(host.TakeDownloads(), 3);
    EXPECT_EQ(Download(), first);
    EXPECT_EQ(host.TakeDownloads(), 0);

    host.SetFile(dataFile, R"({"config": []})");
    EXPECT_EQ(Download().At("data"), R"({"config": []})");
    EXPECT_EQ(host.TakeDownloads(), 1);
}

TEST_F(DownloadTest, AHostThatIsOffStopsTheStartAndTheNextOneIsClean) {
    for (const std::string& file : {languageFile, dataFile, noticeFile}) host.SetFault(file, Fault::Off);
    EXPECT_EQ(Start(), ServerResult::Error);
    // The parentheses keep the commas inside the braces from splitting the macro's arguments. Two
    // of the three messages carry no code.
    EXPECT_EQ(TakeErrors(), (Codes{"", "", "JDE"}));
    for (const std::string& file : {languageFile, dataFile, noticeFile}) host.SetFault(file, Fault::None);
    EXPECT_EQ(Start(), ServerResult::Success);
    EXPECT_EQ(json::strUI(1), "Hello");
    EXPECT_EQ(TakeErrors(), Codes{});
}

TEST_F(DownloadTest, OnlyTheNoticesMayBeMissing) {
    host.SetFault(noticeFile, Fault::Off);
    EXPECT_EQ(Start(), ServerResult::Success);
    EXPECT_EQ(TakeErrors(), Codes{});
}

TEST_F(DownloadTest, ASlipInTheNoticesKeepsNobodyFromPlaying) {
    host.SetFile(noticeFile, R"({"notice": [{"id": "1"},)");
    EXPECT_EQ(Start(), ServerResult::Success);
    EXPECT_EQ(TakeErrors(), Codes{});
    // Two rows with the same id are accepted here, while the ui table further down fails on a
    // repeated key.
    EXPECT_TRUE(json::ParsingJson(
        "notice", R"({"notice": [{"id": "1", "date": "2025.3.7"}, {"id": "1", "date": "2025.3.7"}]})"));
    EXPECT_TRUE(json_notice::hasKey(1));
}

TEST_F(DownloadTest, MissingTextsAreAnError) {
    host.SetFault(languageFile, Fault::CutShort);
    EXPECT_EQ(Start(), ServerResult::Error);
    EXPECT_EQ(TakeErrors(), Codes{""});
    EXPECT_FALSE(std::filesystem::exists(json_downloader::GetSaveFilePath("language")));
}

TEST_F(DownloadTest, HalfAFileIsFetchedAgainAndNeverKept) {
    host.SetFault(dataFile, Fault::HalfFile);
    EXPECT_EQ(Start(), ServerResult::Error);
    EXPECT_EQ(TakeErrors(), Codes{"JDE"});
    EXPECT_EQ(host.TakeDownloads(), 4);
    EXPECT_FALSE(std::filesystem::exists(json_downloader::GetSaveFilePath("data")));

    host.SetFault(dataFile, Fault::None);
    EXPECT_EQ(Download().At("data"), data);
}

TEST_F(DownloadTest, AnEmptyFileIsAnErrorAndLeavesTheCopyAlone) {
    Download();
    host.SetFile(dataFile, "");
    EXPECT_EQ(Start(), ServerResult::Error);
    EXPECT_EQ(TakeErrors(), Codes{"JDE"});

    // With the old text back on the host no download is needed, which shows that the empty answer
    // didn't overwrite the copy of the first start.
    host.SetFile(dataFile, data);
    host.TakeDownloads();
    EXPECT_EQ(Start(), ServerResult::Success);
    EXPECT_EQ(host.TakeDownloads(), 0);
}

TEST_F(DownloadTest, ACopyThatIsEmptyGoneOrUnreadableIsFetchedAgain) {
    const json_downloader::Texts first = Download();
    host.TakeDownloads();
    engine::Files::Write(json_downloader::GetSaveFilePath("language"), "");
    std::filesystem::remove(json_downloader::GetSaveFilePath("data"));
    // The file has to be removed first, since a directory can't be created under the name of an
    // existing file.
    std::filesystem::remove(json_downloader::GetSaveFilePath("notice"));
    std::filesystem::create_directory(json_downloader::GetSaveFilePath("notice"));
    EXPECT_EQ(Download(), first);
    EXPECT_EQ(host.TakeDownloads(), 3);
}

TEST_F(DownloadTest, TheOldCopyNeverPassesForTablesThatFoundNoRoom) {
    Download();
    const std::string newer = R"({"config": [{"key": "tp_weight", "value": "25"}]})";
    host.SetFile(dataFile, newer);
    // Where the new copy would be written first: there is room for all but this file.
    const std::filesystem::path place = json_downloader::GetSaveFilePath("data").string() + ".new";
    // A directory under that name keeps a file from being written there, so the download has the
    // new text but can't store it.
    std::filesystem::create_directory(place);
    EXPECT_EQ(Download().At("data"), newer);
    // This works only while the directory is empty, so nothing may have been put into it.
    std::filesystem::remove(place);
    EXPECT_EQ(Download().At("data"), newer);
    host.TakeDownloads();
    EXPECT_EQ(Download().At("data"), newer);
    EXPECT_EQ(host.TakeDownloads(), 0) << "now it is kept";
}

TEST_F(DownloadTest, ASlowHostMayTakeItsTime) {
    host.SetFault(dataFile, Fault::Trickle);
    EXPECT_EQ(Download().At("data"), data);
    EXPECT_EQ(host.TakeDownloads(), 3);
}

TEST_F(DownloadTest, ASilentHostIsGivenUpAndTheNextStartIsClean) {
    for (const std::string& file : {languageFile, dataFile, noticeFile}) host.SetFault(file, Fault::Silent);
    // Each frame moves the clock on by a quarter of a second, so the 22 seconds expected below
    // pass in about 88 frames.
    skippedEachFrame = 0.25f;
    const double start = engine::Clock::RealNow();
    EXPECT_EQ(Start(), ServerResult::Error);
    EXPECT_EQ(TakeErrors(), (Codes{"", "", "JDE"}));
    EXPECT_GT(engine::Clock::RealNow() - start, 5 + 3 * 5 + 2);  // the size, three attempts, two pauses

    for (const std::string& file : {languageFile, dataFile, noticeFile}) host.SetFault(file, Fault::None);
    skippedEachFrame = 0;
    EXPECT_EQ(Start(), ServerResult::Success);
}

TEST_F(DownloadTest, ABrokenCopyIsReplaced) {
    Download();
    host.TakeDownloads();
    engine::Files::Write(json_downloader::GetSaveFilePath("data"), "{\"config\": [{");
    EXPECT_EQ(Start(), ServerResult::Success);
    EXPECT_EQ(host.TakeDownloads(), 1);
    EXPECT_EQ(TakeErrors(), Codes{});
}

TEST_F(DownloadTest, AFileWithABrokenTableIsFetchedAnewNextTime) {
    host.SetFile(languageFile, R"({"ui": [{"key": "1"}, {"key": "1", "english": "Hello"}]})");
    EXPECT_EQ(Start(), ServerResult::Fail);  // ended by an error
    // This text is as long as the first, so a kept copy of the first couldn't be told from it by
    // size. The rows differ only in their keys: 1 twice fails, 2 and 3 pass, even though one row
    // still has no english text.
    host.SetFile(languageFile, R"({"ui": [{"key": "2"}, {"key": "3", "english": "Hello"}]})");
    EXPECT_EQ(Start(), ServerResult::Success);
    EXPECT_EQ(json::strUI(3), "Hello");
}

TEST_F(DownloadTest, AStalledRequestIsGivenUpAndTheDownloadBeginsAnew) {
    host.SetFault(dataFile, Fault::StallOnce);
    host.SetFault(languageFile, Fault::NoSize);
    EXPECT_EQ(Download().size(), 3u);
    EXPECT_EQ(host.TakeDownloads(), 4);
}

TEST_F(DownloadTest, WithoutANetworkThePlayerIsToldSo) {
    engine::Network::SetCut(true);
    EXPECT_EQ(Start(), ServerResult::Error);
    // A single message, where a host that is off gives three.
    EXPECT_EQ(TakeErrors(), Codes{"JDE"});
}
