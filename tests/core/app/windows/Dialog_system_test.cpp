/*
 * Puts up the system messages in a running game and checks how many windows there are, which one
 * is in front, what it says and whether its button ends the game. Messages are children of
 * v::trDialogs() named dialog_system, where the last child is the front one; Count and Text rely
 * on that. One test starts the game on a device that can't store anything. The last one shows the
 * first windows in each language and measures whether their texts fit.
 */
#include "app/windows/Dialog_system.h"

#include <gtest/gtest.h>

#include "DeviceLanguages.h"
#include "app/tool/v.h"
#include "app/windows/Dialog_notice.h"
#include "platform/device/Network.h"
#include "platform/loop/Loop.h"
#include "platform/resources/Resources.h"
#include "platform/ui/Button.h"
#include "platform/ui/ScreenRoot.h"
#include "platform/ui/Text.h"
#include "player/store/userData.h"
#include "start/GameRun.h"

using namespace orvanthal;

namespace {

class SystemMessage : public testing::Test {
protected:
    void SetUp() override { ASSERT_TRUE(run.UntilShown("dialog_agreement")); }

    // Counts by name, since the agreement dialog and notices are children of the same parent.
    static int Count() {
        int count = 0;
        for (const engine::Node* dialog : v::trDialogs().Children())
            count += dialog->Name() == "dialog_system";
        return count;
    }
    // Reads whatever window is in front, so the caller has to be sure that it is a system message.
    static std::string Text() {
        return v::trDialogs().Children().back()->Get<engine::Text>("layout/t_desc").GetText();
    }

    GameRun run;
};

}  // namespace

TEST_F(SystemMessage, HasOneWindow) {
    // The same message asked for three times is one window, while a different message, or an error
    // with another code, gets its own: 1 for the line, 2 with the plain error, 3 with FGD, 4 with
    // the maintenance.
    for (int i = 0; i < 3; ++i) Dialog_system::Show_needInternet();
    EXPECT_EQ(Count(), 1);
    Dialog_system::Show_error("");
    Dialog_system::Show_error("");
    EXPECT_EQ(Count(), 2);
    // Without a code the line that would name it is left out altogether.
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

TEST_F(SystemMessage, StaysInFrontOfWhatOpensLater) {
    Dialog_system::Show_error("FGD");
    Dialog_notice::Show_back_single("Late", "news", {});
    // The notice opened last, so for the message to be the last child again it has to get past it
    // within this tenth of a second.
    run.Pass(0.1f);
    EXPECT_TRUE(Text().ends_with("FGD")) << Text();
}

TEST_F(SystemMessage, TellsHowLongAnAccountIsBlocked) {
    userData::Set_openid("a-17");
    const auto message = [](const char* permanent, const char* from) {
        Dialog_system::Show_blockAccount(permanent, from, "172800");
        std::string text = engine::Scene::Get("dialog_system").Get<engine::Text>("layout/t_desc").GetText();
        // The window must go before the next call, or Scene::Get could find the old text.
        engine::Scene::Get("dialog_system").Destroy();
        return text;
    };
    const std::string forGood = message("Y", "");
    EXPECT_NE(forGood.find("a-17"), std::string::npos) << forGood;
    EXPECT_NE(forGood.find("for good"), std::string::npos) << forGood;
    // 23:59 on January 31 at nine hours behind UTC is 08:59 on February 1 in UTC, and 172800
    // seconds are two days, which leads to February 3. A date copied straight from the string
    // would say January 31.
    const std::string twoDays = message("N", "2027-01-31T23:59:00-09:00");
    EXPECT_NE(twoDays.find("February 1, 2027"), std::string::npos) << twoDays;
    EXPECT_NE(twoDays.find("February 3, 2027"), std::string::npos) << twoDays;
}

TEST_F(SystemMessage, TellsOfAFailureAlsoWhenTheLineIsBackAtOnce) {
    // The line is cut just for the call itself, and no frame runs in between. Two seconds later
    // the message must still be there and still speak of the internet.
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
    // Press_ok answers the front message. That is the failed save, which merely closes and leaves
    // the error below it; the second press reaches the error and ends the game.
    Dialog_system::Press_ok();
    EXPECT_EQ(Count(), 1);
    EXPECT_FALSE(engine::Loop::IsQuitting());
    Dialog_system::Press_ok();
    EXPECT_TRUE(engine::Loop::IsQuitting());
}

// A folder where the game's file shall be can't be opened by anybody: as if all belonged to another user.
TEST(SystemMessageAtStart, TellsThatTheDeviceKeepsNothing) {
    // Declared before the run, so that the folder is removed after the game has ended.
    const TemporaryFolder device;
    std::filesystem::create_directory(device.path / "lock");
    const GameRun run(device.path);
    ASSERT_TRUE(run.UntilShown("dialog_system"));
    EXPECT_FALSE(run.Shows("splash"));
    Dialog_system::Press_ok();
    EXPECT_TRUE(engine::Loop::IsQuitting());
}

class FirstWords : public testing::TestWithParam<DeviceLanguage> {};

// The consent and the longest messages, on the narrowest screen.
TEST_P(FirstWords, FitTheirWindows) {
    // The language has to be set before the game starts, as the agreement is already up when the
    // run is ready.
    GetParam().Set();
    GameRun run(720, 1680);
    ASSERT_TRUE(run.UntilShown("dialog_agreement"));
    // The consent needs no call, because it is the window the game has just stopped at. The other
    // entries each open one window on top.
    const std::pair<std::string, void (*)()> windows[] = {
        {"consent", [] {}},
        {"maintenance", Dialog_system::Show_breaktime},
        {"save", Dialog_system::Show_saveError},
        {"storage", Dialog_system::Show_storageError},
        {"twice", Dialog_system::Show_alreadyOpen},
        {"guest", [] { Dialog_system::UntilNewGame("PqW8mHc2Vt5LrZ0xYgNkD3sJ7uBa").Detach(); }},
        {"provider", [] { states::Set_signInStatus(SignInStatus::Unknown); }}};
    for (const auto& [name, show] : windows) {
        show();
        run.Pass(0.5f);
        engine::Node& window = *v::trDialogs().Children().back();
        const engine::Rect panel = engine::ScreenRoot::PixelsOf(window.Get("layout"));
        // The part of the panel on the screen equals the whole panel only if nothing sticks out on
        // any side.
        EXPECT_EQ((engine::Rect{{0, 0}, engine::Display::Size()}.Intersection(panel)), panel) << name;
        for (const engine::Text* text : window.FindAllBelow<engine::Text>()) {
            // Texts that are switched off are not seen, so they may be empty or too long.
            if (!text->IsRunning()) continue;
            EXPECT_FALSE(text->GetText().empty()) << text->Path();
            EXPECT_TRUE(text->Fits()) << name << " cuts off " << text->GetText();
        }
        GameRun::TakePicture("words_" + name + "_" + GetParam().code);
        // Makes room, so that the last child in the next round is the next window.
        window.Destroy();
    }
}

INSTANTIATE_TEST_SUITE_P(All, FirstWords, allLanguages(), languageCode);
