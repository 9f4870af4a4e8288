#include "app/states.h"

#include <gtest/gtest.h>

#include <fstream>

#include "app/GameRun.h"
#include "data/json.h"
#include "platform/hosted/Hosted.h"
#include "platform/json/Json.h"
#include "platform/ui/Text.h"

using namespace orvanthal;

namespace {

std::string systemMessage() {
    return engine::Scene::Get("dialog_system/layout/t_desc").Get<engine::Text>().GetText();
}

}  // namespace

TEST(Boot, ABrokenTableEndsInAMessageAndNotInASplashThatStandsStill) {
    TemporaryFolder host;
    std::filesystem::copy(engine::Hosted::Folder(), host.path, std::filesystem::copy_options::recursive);
    const auto file = host.path / "7560_data.json";
    engine::Json data = engine::Json::parse(std::ifstream(file));
    data["tutorial"].push_back(data["tutorial"][0]);
    std::ofstream(file) << data;
    engine::Hosted::SetFolder(host.path);

    GameRun run;
    ASSERT_TRUE(run.UntilShown("dialog_system"));
    EXPECT_NE(systemMessage().find("ERROR CODE : JSN"), std::string::npos) << systemMessage();
    EXPECT_FALSE(run.Shows("splash"));
}

TEST(Statuses, AnUnknownWayToSignInIsExplained) {
    GameRun run;
    ASSERT_TRUE(run.UntilShown("dialog_agreement"));
    states::Set_signInStatus(SignInStatus::Unknown);
    EXPECT_EQ(states::signInStatus(), SignInStatus::Unknown);
    EXPECT_NE(systemMessage().find("FL01"), std::string::npos);
    EXPECT_EQ(systemMessage().find("##"), std::string::npos);
    EXPECT_NE(systemMessage().find("\n" + json::strUI(869)), std::string::npos);
}
