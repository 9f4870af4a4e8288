/*
 * Opens and closes windows through the Window class and checks its answers, the record of opened
 * codes and the order of the nodes. A Window outlives its openings: Open brings a new one and
 * Close ends it, while the object can be used again. The last test is about texts, which take the
 * font of the language unless a fontFixer keeps their own.
 */
#include "app/windows/Window.h"

#include <gtest/gtest.h>

#include "app/tool/tool.h"
#include "app/tool/v.h"
#include "app/widgets/fontFixer.h"
#include "start/GameRun.h"

using namespace orvanthal;

TEST(Windows, OpenOnceAndCanBeClosedByTheirOwnButton) {
    GameRun run;
    ASSERT_TRUE(run.UntilShown("dialog_agreement"));
    states::openedWindows.Clear();
    Window first{"dialog_notice", "FIRST"};
    Window second{"dialog_system", "SECOND"};
    EXPECT_TRUE(first.Open());
    // Opening a window that is already open does nothing but answer false.
    EXPECT_FALSE(first.Open());
    EXPECT_TRUE(second.Open());
    EXPECT_EQ(states::openedWindows.Last(), "SECOND");

    // The handler closes the window its own button belongs to, so closing must not pull the button
    // away while the handler still runs. The second Close finds nothing open and must do no harm.
    second.Button("layout/btns/btn_ok").OnPress([&] {
        second.Close();
        EXPECT_FALSE(second.IsOpen());
        second.Close();
    });
    second.Button("layout/btns/btn_ok").Press();
    EXPECT_EQ(states::openedWindows.Last(), "FIRST");
    EXPECT_TRUE(second.Open()) << "it can come again in the same frame";
    // The new opening must be the front one, even if the closed one has not been cleared away yet.
    EXPECT_EQ(v::trDialogs().Children().back(), &second.Root());
}

TEST(Windows, CloseByTheirCrossAndTheirShadeAndTellOneOpeningFromTheNext) {
    GameRun run;
    ASSERT_TRUE(run.UntilShown("dialog_agreement"));
    // Static, so that the lambda given to Open can use it without capturing anything.
    static Window window{"dialog_nickname", "WINDOW"};
    engine::Ref<engine::Node> before;
    for (const char* button : {"btn_close", "layout/btns/btn_close"}) {
        window.Open([] { window.Close(); });
        // In the second round the window is open again, yet the reference to the first opening is
        // empty: it doesn't pass over to the new one. Code that waits can tell by this that its
        // own opening is over.
        EXPECT_FALSE(before);
        before = window.Opening();
        EXPECT_TRUE(before);
        window.Button(button).Press();
        EXPECT_FALSE(window.IsOpen()) << button;
    }
}

TEST(Windows, TextsTakeTheFontOfTheLanguageUnlessTheyHaveTheirOwn) {
    GameRun run;
    ASSERT_TRUE(run.UntilShown("dialog_agreement"));
    engine::Node& node = v::trUI().AddChild("own");
    auto& own = node.Add<engine::Text>();
    node.Add<fontFixer>();
    own.SetFont(engine::Font::Get("thai"));
    // Both calls would give an ordinary text the font of the language, so the text's own font has
    // to survive each of them.
    tool::SetFontAll();
    tool::SetLabel(own, "1");
    EXPECT_EQ(own.GetFont()->Name(), "thai");
}
