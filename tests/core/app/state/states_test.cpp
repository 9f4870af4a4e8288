#include "app/state/states.h"

#include <gtest/gtest.h>

#include <cmath>
#include <fstream>

#include "app/config/config_system.h"
#include "app/tool/tool.h"
#include "app/tool/v.h"
#include "data/json.h"
#include "platform/device/Network.h"
#include "platform/documents/DocumentServer.h"
#include "platform/hosted/Hosted.h"
#include "platform/json/Json.h"
#include "platform/ui/Image.h"
#include "platform/ui/Text.h"
#include "start/GameRun.h"

using namespace orvanthal;

namespace {

std::string systemMessage() {
    return engine::Scene::Get("dialog_system/layout/t_desc").Get<engine::Text>().GetText();
}

}  // namespace

TEST(Boot, FillsTheBarInTenthsAndEndsOnTheTitle) {
    GameRun run;
    std::vector<int> tenths;
    ASSERT_TRUE(run.Until([&] {
        if (engine::Node* bar = engine::Scene::Find("splash/progress/bar")) {
            const int now = static_cast<int>(std::lround(bar->Get<engine::Image>().Fill() * 10));
            if (tenths.empty() || tenths.back() != now) tenths.push_back(now);
        }
        return run.Shows("window/title");
    }));
    // The last two come in the frame that takes the splash away.
    EXPECT_EQ(tenths, (std::vector{0, 1, 2, 3, 4, 5, 6, 7, 8}));
    EXPECT_EQ(engine::Scene::Find("splash"), nullptr);
    EXPECT_TRUE(states::openedWindows.Contains("TITLE"));
}

TEST(Boot, ABrokenTableEndsInAMessageAndNotInASplashThatStandsStill) {
    TemporaryFolder host;
    std::filesystem::copy(engine::Hosted::Folder(), host.path, std::filesystem::copy_options::recursive);
    const auto file = host.path / (tool::StrN(config_system::version_sheet) + "_data.json");
    engine::Json data = engine::Json::parse(std::ifstream(file));
    data["tutorial"].push_back(data["tutorial"][0]);
    std::ofstream(file) << data;
    engine::Hosted::SetFolder(host.path);

    GameRun run;
    ASSERT_TRUE(run.UntilShown("dialog_system"));
    EXPECT_NE(systemMessage().find("ERROR CODE : JSN"), std::string::npos) << systemMessage();
    EXPECT_FALSE(run.Shows("splash"));
}

TEST(Boot, GoesNoFurtherWithoutItsConfiguration) {
    GameRun run;
    engine::DocumentServer::Write({engine::DocumentWrite::Kind::Delete, {"config", "live"}, {}}).Detach();
    ASSERT_TRUE(run.UntilShown("dialog_system"));
    run.Pass(3);
    engine::Node& onTop = *v::trDialogs().Children().back();
    EXPECT_TRUE(onTop.Get<engine::Text>("layout/t_desc").GetText().ends_with("ERROR CODE : FRCL"));
    EXPECT_FALSE(run.Shows("splash"));
    EXPECT_FALSE(run.Shows("window/title"));
}

TEST(Statuses, AnUnknownWayToSignInIsExplained) {
    GameRun run;
    ASSERT_TRUE(run.UntilShown("dialog_agreement"));
    states::Set_signInStatus(SignInStatus::Unknown);
    EXPECT_EQ(states::signInStatus(), SignInStatus::Unknown);
    EXPECT_NE(systemMessage().find("FL01"), std::string::npos);
    EXPECT_EQ(systemMessage().find("##"), std::string::npos);
    EXPECT_NE(systemMessage().find("\n" + json::strUI(text::signInFirst)), std::string::npos);
}

TEST(Reachability, IsMissedInOneWindowHoweverLong) {
    GameRun run;
    ASSERT_TRUE(run.EnterLobby());
    engine::Network::SetCut(true);
    run.Pass(5);
    EXPECT_FALSE(tool::is_online());
    EXPECT_TRUE(run.Shows("dialog_system"));
    EXPECT_EQ(v::trDialogs().ChildCount(), 1);
}
