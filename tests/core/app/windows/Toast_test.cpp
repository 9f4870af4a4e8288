/*
 * Checks the short toasts and the busy overlay by what the player notices: what is shown and which
 * window gets a touch. The tests enter the lobby, call Toast or Waiting directly and let frames
 * pass. Both depend on the state of the game: a battle keeps toasts and the overlay away, and a
 * message that ends the game keeps the overlay away.
 */
#include "app/windows/Toast.h"

#include <gtest/gtest.h>

#include "app/state/Title.h"
#include "app/tool/tool.h"
#include "app/tool/v.h"
#include "app/windows/Dialog_notice.h"
#include "app/windows/Dialog_system.h"
#include "app/windows/Waiting.h"
#include "platform/ui/Fade.h"
#include "platform/ui/Image.h"
#include "platform/ui/ScreenRoot.h"
#include "platform/ui/TouchRouter.h"
#include "start/GameRun.h"

using namespace orvanthal;

namespace {

// A touch usually lands on a child such as a button, so the path of the topmost node is compared
// with the beginning of the window's path. If nothing lies at the place, the answer is false.
bool takesTouchesAt(const engine::Node& window, engine::Vec2 place) {
    const engine::Node* touched = engine::TouchRouter::TopmostAt(place);
    return touched && touched->Path().starts_with(window.Path());
}

}  // namespace

TEST(Toasts, ReplaceEachOtherAndThenGetOutOfTheWay) {
    GameRun run;
    ASSERT_TRUE(run.EnterLobby());
    Toast::Show("No", "negative");
    Toast::Show("Yes", "positive");
    run.Pass(1);
    EXPECT_EQ(v::trDialogs().ChildCount(), 1);
    // Toasts stay out of the record of opened windows, so they are no window for the back key to
    // close.
    EXPECT_EQ(states::openedWindows.Count(), 0);
    const engine::Node& button = Toast::ob->Get("layout/btn");
    // The colour is that of the second toast, so nothing of the first one's look is left.
    EXPECT_EQ(Toast::ob->Get<engine::Image>("layout/btn").GetColor(), tool::get("toast_positive"));

    tool::MakeScreen_dialog("dialog_notice", "");  // a window that opens later doesn't cover it
    run.Pass(GameRun::frame);
    const engine::Vec2 place = engine::ScreenRoot::PixelsOf(button).Center();
    EXPECT_TRUE(takesTouchesAt(*Toast::ob, place));
    // Together with the second and the frame before, a little over four seconds have passed. By
    // then a touch at the same place must go past the toast.
    run.Pass(3);
    EXPECT_FALSE(takesTouchesAt(*Toast::ob, place));
}

TEST(Toasts, KeepOffTheBattleAndTheTitle) {
    GameRun run;
    ASSERT_TRUE(run.EnterLobby());
    states::isIngamePlay = true;
    // The draft belongs to the battle, but it is the exception in which a toast may show. It is
    // told by its code in the record, so removing the code is enough to end the exception.
    states::openedWindows.Add("dialog_cardSelect");
    Toast::Show("In the card draft", "negative");
    EXPECT_TRUE(run.Shows("toast"));
    states::openedWindows.Remove("dialog_cardSelect");
    Toast::Show("In the battle", "negative");
    // No frame has passed since the toast of the draft was seen, so that one must be gone at once
    // as well.
    EXPECT_FALSE(run.Shows("toast"));

    states::isIngamePlay = false;
    Toast::Show("In the settings", "positive");
    // Going back to the title takes away a toast that is already up, and the next call shows that
    // no new one appears there.
    Title::Show_restart();
    EXPECT_FALSE(run.Shows("toast"));
    Toast::Show("On the title", "negative");
    EXPECT_FALSE(run.Shows("toast"));
}

TEST(BusyOverlay, TakesTouchesBeforeItIsSeenAndEndsWithTheFirstHide) {
    GameRun run;
    ASSERT_TRUE(run.EnterLobby());
    engine::Node& overlay = v::trUI().Get("waiting");
    for (const auto show : {Waiting::Show, Waiting::Show_trans}) {
        show();
        // A second Show on top of the first is not counted: the single Hide below has to end both.
        Waiting::Show();
        run.Pass(GameRun::frame);
        // The overlay takes touches from the first frame, while it is still fully transparent, so
        // a quick second tap can't reach a button below. A place near the corner shows that it
        // reaches beyond the middle of the screen.
        EXPECT_TRUE(takesTouchesAt(overlay, {10, 10}));
        EXPECT_EQ(overlay.Get<engine::Fade>().GetColor().a, 0);
        run.Pass(2);
        EXPECT_EQ(overlay.Get<engine::Fade>().GetColor().a, 1) << "nobody waits for long without a sign";
        Waiting::Hide();
        EXPECT_FALSE(takesTouchesAt(overlay, {10, 10}));
    }
    states::isIngamePlay = true;
    Waiting::Show();
    EXPECT_FALSE(takesTouchesAt(overlay, {10, 10})) << "the enemies walk on";
}

TEST(BusyOverlay, LeavesAMessageThatEndsTheGameWithinReach) {
    // After a failed save the game goes on, so waiting may begin again; the other messages must
    // stay within reach of a touch.
    const struct {
        const char* name;
        void (*show)();
        bool endsGame;
    } messages[] = {
        {"another device", [] { Dialog_notice::Show_back_single("Playing elsewhere", "", {}); }, true},
        {"error", [] { Dialog_system::Show_error(""); }, true},
        {"maintenance", Dialog_system::Show_breaktime, true},
        {"no line", Dialog_system::Show_needInternet, true},
        {"full device", Dialog_system::Show_saveError, false},
    };
    GameRun run;
    ASSERT_TRUE(run.EnterLobby());
    for (const auto& [name, show, endsGame] : messages) {
        SCOPED_TRACE(name);
        Waiting::Show();
        show();
        // Showing the message ends a wait that is under way, whether the message ends the game or
        // not.
        EXPECT_FALSE(Waiting::isWaiting);
        Waiting::Show();
        // A new wait is refused as long as a message that ends the game is up.
        EXPECT_EQ(Waiting::isWaiting, !endsGame);
        Waiting::Hide();
        // A message left standing would refuse the wait of the next round.
        v::trDialogs().DestroyChildren();
    }
}
