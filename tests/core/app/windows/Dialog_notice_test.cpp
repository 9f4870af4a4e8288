/*
 * Presses the buttons of the notice in a running game and checks what is left on the screen and in
 * states::openedWindows, the record of window codes. The fixture first brings the game to the
 * agreement dialog. Then Ask puts up an ordinary question, Press presses a button by its path and
 * Shown reads the title. The questions and the fatal notices share one window, so a Show has to
 * deal with what stands there already.
 */
#include "app/windows/Dialog_notice.h"

#include <gtest/gtest.h>

#include "app/tool/tool.h"
#include "app/tool/v.h"
#include "platform/ui/Button.h"
#include "platform/ui/Text.h"
#include "start/GameRun.h"

using namespace orvanthal;

namespace {

class Notices : public testing::Test {
protected:
    void SetUp() override {
        ASSERT_TRUE(run.UntilShown("dialog_agreement"));
        // The start of the game may have recorded windows of its own, and the tests count from
        // zero.
        states::openedWindows.Clear();
    }
    static void Ask(const std::string& title, const std::string& code, Dialog_notice::Action press = [] {}) {
        Dialog_notice::Show(title, "Really?", std::move(press), nullptr, true, "Yes", true, "left", code);
    }
    void Press(const char* button) {
        engine::Scene::Get("dialog_notice").Get<engine::Button>(button).Press();
        // A frame goes by, so that a closing notice is gone before the caller looks.
        run.Pass(GameRun::frame);
    }
    static std::string Shown() {
        return engine::Scene::Get("dialog_notice/layout/t_title").Get<engine::Text>().GetText();
    }

    GameRun run;
};

}  // namespace

TEST_F(Notices, AFatalOneStaysUntilItsButtonEndsTheGame) {
    bool hasQuit = false;
    Ask("Buy", "submit_buy");
    Dialog_notice::Show_back_single("Banned", "See you", [&] { hasQuit = true; });
    EXPECT_FALSE(states::openedWindows.Contains("submit_buy")) << "the back key would close the fatal notice";

    // While a fatal notice stands, neither a question nor another fatal notice may take its place,
    // so the title remains the first one's.
    Ask("Quit", "DIALOG_QUIT");
    Dialog_notice::Show_back_single("Another", "", [] {});
    EXPECT_EQ(Shown(), "Banned");
    run.Back();
    Dialog_notice::Hide();
    EXPECT_TRUE(run.Shows("dialog_notice"));
    Press("layout/btns/btn_ok");
    EXPECT_TRUE(hasQuit);
    EXPECT_TRUE(run.Shows("dialog_notice")) << "nothing may go on behind it";
}

TEST_F(Notices, ASecondQuestionLeavesNothingOfTheFirstBehind) {
    Ask("First", "submit_removeUnit");
    Ask("Second", "submit_giveup");
    EXPECT_EQ(Shown(), "Second");
    // The code of the first question must leave the record together with its text; otherwise two
    // would be counted here and one would remain after the cancel.
    EXPECT_EQ(states::openedWindows.Count(), 1);
    Press("layout/btns/btn_cancel");
    EXPECT_FALSE(run.Shows("dialog_notice"));
    EXPECT_EQ(states::openedWindows.Count(), 0);
}

TEST_F(Notices, TheNextOneOfAButtonStays) {
    // The action opens the next notice while the press on the first is still being handled, so the
    // hiding that belongs to the first must not hit the second.
    Ask("Delete", "submit_withdrawal", [] { Ask("Deleted", "withdrawal_complete"); });
    Press("layout/btns/btn_ok");
    EXPECT_EQ(Shown(), "Deleted");
    Press("layout/btns/btn_ok");
    EXPECT_FALSE(run.Shows("dialog_notice"));
}

TEST_F(Notices, TheLatestLiesOnTop) {
    Ask("First", "submit_removeUnit");
    tool::MakeScreen_dialog("dialog_nickname", "DIALOG_NICKNAME");
    Dialog_notice::Show_back_single("Banned", "See you", [] {});
    // The last child lies on top. A notice that merely kept the place of the first question would
    // lie below dialog_nickname.
    EXPECT_EQ(v::trDialogs().Children().back(), Dialog_notice::ob.Get());
}

TEST_F(Notices, ButtonsShowAndCloseAsTheCallerAsks) {
    int presses = 0;
    const Dialog_notice::Action count = [&] { ++presses; };
    // A button without an action closes the notice even if isWillHide is false, as in the first
    // row; one with an action closes it only if isWillHide is true. No ok action hides btn_ok, and
    // isCancel false hides btn_cancel.
    const struct {
        Dialog_notice::Action ok, cancel;
        bool isCancel, isWillHide;
        const char *button, *hidden;
        int presses;
        bool closes;
    } cases[] = {{nullptr, nullptr, true, false, "btn_cancel", "btn_ok", 0, true},
                 {count, nullptr, false, false, "btn_ok", "btn_cancel", 1, false},
                 {count, nullptr, false, true, "btn_ok", "btn_cancel", 1, true},
                 {nullptr, count, true, false, "btn_cancel", "btn_ok", 1, false},
                 {nullptr, count, true, true, "btn_cancel", "btn_ok", 1, true}};
    for (const auto& each : cases) {
        SCOPED_TRACE(&each - cases);
        presses = 0;
        Dialog_notice::Show("", "", each.ok, each.cancel, each.isCancel, "Yes", each.isWillHide, "left", "");
        EXPECT_FALSE(run.Shows(std::string("dialog_notice/layout/btns/") + each.hidden));
        Press((std::string("layout/btns/") + each.button).c_str());
        EXPECT_EQ(presses, each.presses);
        // Shown and closes must be opposites, hence NE.
        EXPECT_NE(run.Shows("dialog_notice"), each.closes);
    }
}
