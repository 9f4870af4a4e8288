#include "account/Dialog_system.h"

#include <gtest/gtest.h>

#include "app/GameRun.h"
#include "app/v.h"
#include "platform/device/Device.h"
#include "platform/device/Network.h"
#include "platform/loop/Loop.h"
#include "platform/ui/Button.h"
#include "platform/ui/Text.h"
#include "player/store/userData.h"

using namespace orvanthal;

namespace {

class SystemMessage : public testing::Test {
protected:
    void SetUp() override { ASSERT_TRUE(run.UntilShown("dialog_agreement")); }

    static int Count() {
        int count = 0;
        for (const engine::Node* dialog : v::trDialogs().Children())
            count += dialog->Name() == "dialog_system";
        return count;
    }
    static std::string Text() {
        return v::trDialogs().Children().back()->Get<engine::Text>("layout/t_desc").GetText();
    }

    GameRun run;
};

}  // namespace

TEST_F(SystemMessage, HasOneWindow) {
    for (int i = 0; i < 3; ++i) Dialog_system::Show_needInternet();
    EXPECT_EQ(Count(), 1);
    Dialog_system::Show_error("");
    Dialog_system::Show_error("");
    EXPECT_EQ(Count(), 2);
    EXPECT_FALSE(Text().find("CODE") != std::string::npos);
    Dialog_system::Show_error("FGD");
    EXPECT_EQ(Count(), 3);
    EXPECT_TRUE(Text().ends_with("\nERROR CODE : FGD")) << Text();
    for (int i = 0; i < 3; ++i) Dialog_system::Show_breaktime();
    EXPECT_EQ(Count(), 4);
    // The line is still down: its message comes to the front again.
    Dialog_system::Show_needInternet();
    EXPECT_EQ(Count(), 4);
    EXPECT_NE(Text().find("internet"), std::string::npos) << Text();
}

TEST_F(SystemMessage, TellsHowLongAnAccountIsBlocked) {
    userData::Set_openid("a-17");
    const auto message = [](const char* permanent, const char* from) {
        Dialog_system::Show_blockAccount(permanent, from, "172800");
        std::string text = engine::Scene::Get("dialog_system").Get<engine::Text>("layout/t_desc").GetText();
        engine::Scene::Get("dialog_system").Destroy();
        return text;
    };
    const std::string forGood = message("Y", "");
    EXPECT_NE(forGood.find("a-17"), std::string::npos) << forGood;
    EXPECT_NE(forGood.find("for good"), std::string::npos) << forGood;
    const std::string twoDays = message("N", "2027-01-31T23:59:00-09:00");
    EXPECT_NE(twoDays.find("February 1, 2027"), std::string::npos) << twoDays;
    EXPECT_NE(twoDays.find("February 3, 2027"), std::string::npos) << twoDays;
}

TEST_F(SystemMessage, TellsOfAFailureAlsoWhenTheLineIsBackAtOnce) {
    engine::Network::SetCut(true);
    Dialog_system::Show_error("");
    engine::Network::SetCut(false);
    run.Pass(2);
    ASSERT_EQ(Count(), 1);
    EXPECT_NE(Text().find("internet"), std::string::npos) << Text();
}

TEST_F(SystemMessage, LetsPlayGoOnOnlyAfterAFailedSave) {
    Dialog_system::Show_error("");
    Dialog_system::Show_saveError();
    Dialog_system::Press_ok();
    EXPECT_EQ(Count(), 1);
    EXPECT_FALSE(engine::Loop::IsQuitting());
    Dialog_system::Press_ok();
    EXPECT_TRUE(engine::Loop::IsQuitting());
}
