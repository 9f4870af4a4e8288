#include <gtest/gtest.h>

#include "platform/ui/Arrival.h"
#include "platform/ui/Image.h"
#include "platform/ui/InputField.h"
#include "platform/ui/Mask.h"
#include "platform/ui/PointerArea.h"
#include "platform/ui/Screen.h"
#include "platform/ui/ScrollView.h"
#include "platform/ui/TouchRouter.h"

using namespace engine;
using screen::add;
using screen::addButton;
using screen::drag;
using screen::tap;
using screen::touch;

namespace {

std::vector<std::string> presses;
std::function<void()> note(std::string name) {
    return [name] { presses.push_back(name); };
}
std::vector<std::string> taken() { return std::exchange(presses, {}); }
using List = std::vector<std::string>;

}  // namespace

TEST(Touch, GoesToTheTopmostAndNeverThroughIt) {
    Node& canvas = screen::root();
    addButton(canvas, "backdrop", {0, 0}, {1080, 1920}, note("backdrop"));
    Node& panel = add(canvas, "panel", {0, 0}, {800, 800});
    panel.Add<Image>();
    Button& ok = addButton(panel, "ok", {0, 0}, {300, 100}, note("ok"));
    add(ok.GetNode(), "icon", {0, 0}, {50, 50}).Add<Image>();
    add(panel, "decoration", {0, 0}, {800, 800}).Add<Image>().SetTakesTouch(false);
    Node& cover = add(panel, "cover", {200, 300}, {100, 100});
    cover.Add<Image>();
    addButton(panel, "covered", {200, 300}, {100, 100}, note("covered")).GetNode().SetAsFirst();

    tap({0, 0});  // on the icon of the button
    EXPECT_EQ(taken(), List{"ok"});
    tap({0, 300});  // on the panel
    tap({200, 300});
    EXPECT_EQ(taken(), List{});
    cover.SetActive(false);
    tap({200, 300});
    tap({0, 700});
    EXPECT_EQ(taken(), (List{"covered", "backdrop"}));

    ok.SetInteractable(false);
    tap({0, 0});
    EXPECT_EQ(taken(), List{});
    EXPECT_EQ(TouchRouter::TopmostAt({540, 960})->Name(), "icon");
}

TEST(Touch, GoesOnToWhatSomethingMakesWayFor) {
    addButton(screen::root(), "below", {0, 0}, {1080, 1920}, note("below"));
    Button& veil = addButton(screen::root(), "veil", {0, 0}, {1080, 1920}, note("veil"));
    veil.GetNode().Add<PointerArea>().makesWay = [&](Vec2 pixels) {
        const bool isMeantForBelow = pixels.y > 960;
        veil.GetNode().SetActive(!isMeantForBelow);
        return isMeantForBelow;
    };
    tap({0, -300});
    tap({0, 300});
    EXPECT_EQ(taken(), (List{"veil", "below"}));
}

TEST(Touch, PressesOnlyWhereItBegan) {
    addButton(screen::root(), "a", {0, 0}, {200, 100}, note("a"));
    addButton(screen::root(), "b", {0, 200}, {200, 100}, note("b"));
    drag({0, 0}, {0, 200});
    EXPECT_EQ(taken(), List{});
    drag({0, 0}, {60, 20});
    EXPECT_EQ(taken(), List{"a"});

    screen::step(30);
    touch(Input::Phase::Down, {98, 48});  // on its edge, which gives under the finger
    screen::step(30);
    EXPECT_LT(screen::root().Get("a").Scale().x, 0.95f);
    touch(Input::Phase::Up, {98, 48});
    EXPECT_EQ(taken(), List{"a"});

    touch(Input::Phase::Down, {0, 0});
    add(screen::root(), "busy", {0, 0}, {1080, 1920}).Add<Image>();
    touch(Input::Phase::Up, {0, 0});
    EXPECT_EQ(taken(), List{}) << "something came between the finger and the button";
}

TEST(Touch, PressesNothingWhenThePlayerTurnsToAnotherWindow) {
    Button& button = addButton(screen::root(), "a", {0, 0}, {200, 100}, note("a"));
    int ups = 0;
    button.GetNode().Add<PointerArea>().onUp = [&](Vec2) { ++ups; };
    touch(Input::Phase::Down, {0, 0});
    Input::FeedAbsence();
    screen::step();
    EXPECT_EQ(ups, 1);
    EXPECT_TRUE(Input::Find(0)->HasLeft());
    touch(Input::Phase::Moved, {10, 0});  // still held, as the player comes back
    touch(Input::Phase::Up, {10, 0});
    EXPECT_EQ(taken(), List{});
    tap({0, 0});
    EXPECT_EQ(taken(), List{"a"});
}

TEST(Touch, TheSecondOfTwoQuickTapsIsNotForTheWindowThatTheFirstOpened) {
    constexpr Vec2 place{0, 0};
    addButton(screen::root(), "buy", place, {200, 100}, [] {
        Node& window = add(screen::root(), "window", {0, 0}, {1080, 1920});
        addButton(window, "yes", place, {200, 100}, note("yes"));
        Arrival::Begin(window);
    });
    for (const int frames : {8, 11, 17}) {  // between the taps
        tap(place);
        screen::step(frames);
        tap(place);
        EXPECT_EQ(taken(), List{}) << frames;
        for (int hasty = 0; hasty < 10; ++hasty, screen::step(6)) tap(place);
        EXPECT_EQ(taken(), List{}) << "a hammering finger";
        screen::step(10);
        tap(place);
        tap(place);
        EXPECT_EQ(taken(), (List{"yes", "yes"})) << "as quick as any other, once it stands";
        screen::root().Get("window").Destroy();
    }
}

TEST(Touch, TheSecondTapThatClosesAWindowPressesNothingBelow) {
    constexpr Vec2 place{0, 100};
    addButton(screen::root(), "buy", place, {200, 100}, note("buy"));
    addButton(screen::root(), "menu", {0, -500}, {200, 100}, note("menu"));
    for (const int frames : {2, 8, 14}) {  // between the taps
        Node& window = add(screen::root(), "window", {0, 0}, {1080, 1920});
        addButton(window, "close", place, {200, 100}, [&] { window.Destroy(); });
        Arrival::Begin(window);
        screen::step(30);
        for (int hasty = 0; hasty < 4; ++hasty, screen::step(frames)) tap(place);
        EXPECT_EQ(taken(), List{}) << frames;
        tap({0, -500});
        EXPECT_EQ(taken(), List{"menu"}) << "elsewhere it was meant";
        screen::step(20);
        tap(place);
        EXPECT_EQ(taken(), List{"buy"}) << frames;
    }
}

TEST(Touch, AHandlerMayDestroyItsWindowAndOthers) {
    Node& window = add(screen::root(), "window", {0, 0}, {500, 500});
    Node& second = add(screen::root(), "second", {0, 600}, {100, 100});
    Button& close = addButton(window, "close", {0, 0}, {200, 100}, [&] {
        presses.push_back("first");
        window.Destroy();
        second.Destroy();
    });
    close.OnPress([] { throw std::runtime_error("a broken listener"); });
    close.OnPress(note("last"));
    tap({0, 0});
    EXPECT_EQ(taken(), (List{"first", "last"}));
    EXPECT_EQ(Scene::Find("window"), nullptr);
    tap({0, 0});
    EXPECT_EQ(taken(), List{});
}

TEST(Touch, AButtonReturnsToTheSizeThatItsListenerGaveIt) {
    Button& card = addButton(screen::root(), "card", {0, 0}, {200, 100}, {});
    card.RemoveListeners();
    card.OnPress([&] { card.GetNode().SetScale(1.5f); });
    touch(Input::Phase::Down, {0, 0});
    screen::step(30);
    EXPECT_NEAR(card.GetNode().Scale().x, 0.93, 0.01);
    touch(Input::Phase::Up, {0, 0});
    screen::step(60);
    EXPECT_EQ(card.GetNode().Scale(), (Vec2{1.5f, 1.5f}));
}

TEST(Touch, CopiesOfAButtonHaveNoListeners) {
    Button& row = addButton(screen::root(), "row", {0, 0}, {200, 100}, note("row"));
    Node& copy = row.GetNode().CloneInto(screen::root());
    copy.SetPosition({0, 300});
    tap({0, 300});
    EXPECT_EQ(taken(), List{});
}

TEST(Touch, MovingOnAListScrollsItAndPressesNothing) {
    Node& list = add(screen::root(), "list", {0, 0}, {400, 600});
    Node& viewport = add(list, "viewport", {0, 0}, {400, 600});
    Node& content = add(viewport, "content", {0, -200}, {400, 1000});
    auto& scroll = list.Add<ScrollView>();
    addButton(content, "cell", {0, 400}, {400, 200}, note("cell"));
    int ups = 0;
    content.Find("cell")->Add<PointerArea>().onUp = [&](Vec2) { ++ups; };
    screen::step();

    drag({0, 200}, {0, 290});
    EXPECT_EQ(taken(), List{});
    EXPECT_EQ(ups, 1);
    EXPECT_GT(scroll.Offset().y, 50);
    screen::step(300);
    scroll.ScrollToStart();
    drag({0, 200}, {150, 200});  // the list doesn't move that way
    EXPECT_EQ(taken(), List{"cell"});
    EXPECT_EQ(scroll.Offset().y, 0);

    scroll.SetOffset({0, 350});
    tap({0, 400});  // the cell is there, but cut off
    EXPECT_EQ(taken(), List{});
}

TEST(ScrollView, ReturnsFromBeyondItsEnds) {
    Node& list = add(screen::root(), "list", {0, 0}, {400, 600});
    Node& viewport = add(list, "viewport", {0, 0}, {400, 600});
    Node& content = add(viewport, "content", {0, -200}, {400, 1000});
    auto& scroll = list.Add<ScrollView>();
    screen::step();
    touch(Input::Phase::Down, {0, 200});
    for (int i = 1; i < 9; ++i) touch(Input::Phase::Moved, {0, 200 - i * 50.0f});
    EXPECT_LT(scroll.Offset().y, -50);
    EXPECT_GT(scroll.Offset().y, -250) << "harder to pull beyond the end";
    touch(Input::Phase::Up, {0, -200});
    screen::step(120);
    EXPECT_EQ(scroll.Offset().y, 0);

    drag({0, -280}, {0, 280}, 4);  // a throw
    screen::step(300);
    EXPECT_NEAR(scroll.Offset().y, 400, 0.1);

    content.SetSize({400, 300});  // fewer cells than there is room for
    screen::step(120);
    EXPECT_NEAR(scroll.Offset().y, 0, 0.1);
}

TEST(ScrollView, ShowsANodeWithTheShortestWay) {
    Node& list = add(screen::root(), "list", {0, 0}, {400, 600});
    Node& content = add(add(list, "viewport", {0, 0}, {400, 600}), "content", {0, -700}, {400, 2000});
    auto& scroll = list.Add<ScrollView>();
    Node& cell = add(content, "cell", {0, 0}, {400, 100});  // 950 to 1050 from the top
    scroll.Show(cell);
    EXPECT_NEAR(scroll.Offset().y, 450, 0.1);
    scroll.SetOffset({0, 1400});
    scroll.Show(cell);
    EXPECT_NEAR(scroll.Offset().y, 950, 0.1);
    scroll.SetOffset({0, 700});
    scroll.Show(cell);
    EXPECT_NEAR(scroll.Offset().y, 700, 0.1);
}

TEST(InputField, TakesWholeLettersUpToItsLimit) {
    Node& node = add(screen::root(), "input", {0, 0}, {400, 100});
    auto& field = node.Add<InputField>();
    field.SetLimit(4);
    std::string ended = "nothing";
    int changes = 0;
    field.onChanged = [&](const std::string&) { ++changes; };
    field.onEndEdit = [&](const std::string& text) { ended = text; };
    Input::FeedText("lost");
    screen::step();
    EXPECT_EQ(field.GetText(), "") << "nobody is typing yet";

    tap({0, 0});
    EXPECT_TRUE(field.IsFocused());
    Input::FeedText("가é\n😀");
    Input::FeedErase();
    Input::FeedText("ไทย");
    screen::step(3);
    EXPECT_EQ(field.GetText(), "가éไท");
    Input::FeedReturn();
    screen::step();
    EXPECT_EQ(ended, "가éไท");
    EXPECT_FALSE(field.IsFocused());
    EXPECT_EQ(changes, 3);

    tap({0, 0});
    tap({0, 500});
    EXPECT_FALSE(field.IsFocused());
}

TEST(InputField, TakesOverWhatIsComposedWhenTheEditEnds) {
    Node& node = add(screen::root(), "input", {0, 0}, {400, 100});
    const auto& shown = add(node, "t", {0, 0}, {400, 100}).Add<Text>();
    auto& field = node.Add<InputField>();
    field.SetLimit(2);
    std::string ended;
    field.onEndEdit = [&](const std::string& text) { ended = text; };
    tap({0, 0});
    Input::FeedText("한");
    Input::FeedComposed("그");
    screen::step();
    EXPECT_EQ(shown.GetText(), "한그");
    EXPECT_EQ(field.GetText(), "한");
    Input::FeedComposed("글");
    screen::step();
    tap({0, 500});
    EXPECT_EQ(ended, "한글");

    tap({0, 0});
    EXPECT_EQ(shown.GetText(), "한글") << "it is composed no longer";
    Input::FeedComposed("ㅎ");
    screen::step();
    EXPECT_EQ(shown.GetText(), "한글") << "the field is full";
    tap({0, 500});
    EXPECT_EQ(ended, "한글");

    field.SetText("");
    tap({0, 0});
    Input::FeedComposed("한");
    screen::step();
    node.SetActive(false);  // its window closes
    node.SetActive(true);
    EXPECT_EQ(shown.GetText(), "");
    tap({0, 0});
    EXPECT_EQ(field.GetText(), "");
}

TEST(Input, LosesNoTapHoweverShort) {
    addButton(screen::root(), "a", {0, 0}, {200, 100}, note("a"));
    for (int i = 0; i < 3; ++i) {
        Input::FeedTouch(0, Input::Phase::Down, {540, 960});
        Input::FeedTouch(0, Input::Phase::Up, {540, 960});
    }
    Input::FeedBack();
    screen::step();
    EXPECT_TRUE(Input::IsBackPressed());
    screen::step(6);
    EXPECT_FALSE(Input::IsBackPressed());
    EXPECT_EQ(taken(), (List{"a", "a", "a"}));
}
